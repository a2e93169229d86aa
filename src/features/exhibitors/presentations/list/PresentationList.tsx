/*
 * Lists the presentations that have not ended, each joined with the name and logo of its
 * exhibitor. The data comes from shared signals, which are kept fresh only while the card is
 * shown: the presentations are reread and the seats counted for as long. Computed signals turn
 * them into the groups that the list draws. Joining pushes a waiting page onto the card's stack.
 */
import { computed, type ReadonlySignal, signal } from '@preact/signals';
import { useCallback, useEffect, useMemo } from 'preact/hooks';
import { getMessage } from '../../../../core/app';
import { loggedIn } from '../../../../core/attendee';
import { whenBackOnline } from '../../../../core/offline/connection';
import { carryOut, computedAlike } from '../../../../core/waiting/duties';
import { repeat } from '../../../../core/waiting/repeat';
import { presentations } from '../../../../data/programme/presentations';
import type { Exhibitor } from '../../../../data/records/exhibitors';
import { arrange } from '../../../../data/stores/arrange';
import { ExhibitorLivePresentations } from '../../../../data/stores/stores';
import type { Card } from '../../../../navigation/cards/Card';
import { offlineText } from '../../../../subjects/lists/ListCard';
import { List } from '../../../../ui/list/List';
import { hasEnded, type ListedPresentation } from '../ListedPresentation';
import { areKnown, refreshPresentations } from '../livePresentations';
import { followSeats } from '../seats';
import { WaitingPage } from '../visit/WaitingPage';
import { PresentationRow } from './PresentationRow';

interface Props {
  card: Card;
  label: string;
  /** Null until they are known. */
  exhibitors: ReadonlySignal<readonly Exhibitor[] | null>;
  /** Whose presentations are listed; null for everybody's. */
  test?: ReadonlySignal<((exhibitor: Exhibitor) => boolean) | null>;
}

/**
 * One signal for all lists without a filter: a new one at each render would make useMemo build the
 * source again.
 */
const EVERYBODY = signal(null);
/** The connection tells of changes; this makes up for what was neither heard nor read. */
const REREAD_MS = 60_000;

export function PresentationList({ card, label, exhibitors, test = EVERYBODY }: Props) {
  const source = useMemo(() => sourceOf(exhibitors, test), [exhibitors, test]);
  // Tied to the card being shown rather than to the list being mounted.
  useEffect(() => carryOut({ while: () => card.shown.value, run: open }), [card]);
  const row = useCallback(
    ({ item }: { item: ListedPresentation }) => (
      <PresentationRow
        item={item}
        card={card}
        onJoin={() => card.stack.push(() => <WaitingPage joined={item} card={card} />)}
      />
    ),
    [card],
  );
  // Both have to be there. With only one of them the list is empty too, and would wrongly say that
  // there are no presentations.
  const isKnown = areKnown.value && exhibitors.value !== null;
  return <List source={source} row={row} label={label} emptyText={emptyText(isKnown, test.value !== null)} />;
}

/** Whoever looks at the list sees it as it is now. Seats are counted only then. */
function open() {
  // All of these have to be ended: a forgotten one would go on reading, or keep the seats counted
  // with nobody looking.
  const endings = [
    repeat('Reading the presentations', REREAD_MS, refreshPresentations),
    whenBackOnline(refreshPresentations),
    followSeats(),
  ];
  return () => {
    for (const end of endings) end();
  };
}

function sourceOf(exhibitors: Props['exhibitors'], test: NonNullable<Props['test']>) {
  // Apart from the join below, because this part depends on the clock. An end that equals the
  // present moment counts as over.
  const current = computedAlike(() => presentations.value.filter((presentation) => !hasEnded(presentation)));
  const listed = computed(() => {
    // While the exhibitors are null this is undefined, which gives an empty map and so an empty
    // list.
    const passing = exhibitors.value?.filter(test.value ?? (() => true));
    const byId = new Map(passing?.map((exhibitor) => [exhibitor.Id, exhibitor]));
    return current.value.flatMap((presentation): ListedPresentation[] => {
      const exhibitor = byId.get(presentation.ExhibitionId);
      // An exhibitor who is unknown or filtered out takes their presentations along.
      if (!exhibitor) return [];
      return [{ ...presentation, Organization: exhibitor.Organization, CompanyLogoUri: exhibitor.Photo }];
    });
  });
  return {
    groups: computed(() => arrange(listed.value, ExhibitorLivePresentations)),
    question: test,
    keyOf: ({ Id }: ListedPresentation) => Id,
  };
}

/**
 * The order decides: whoever is logged out is told so first, and a filter is blamed only once
 * everything is known.
 */
function emptyText(isKnown: boolean, isFiltered: boolean) {
  if (!loggedIn()) return getMessage('LogInForPresentations', 'Log in to join the live presentations.');
  if (!isKnown) return offlineText() ?? getMessage('Loading', 'Loading');
  if (isFiltered) return 'No matching records found';
  return getMessage('NoLivePresentations', 'No live presentations at the moment.');
}
