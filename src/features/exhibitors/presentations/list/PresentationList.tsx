import { computed, type ReadonlySignal, signal } from '@preact/signals';
import { useCallback, useEffect, useMemo } from 'preact/hooks';
import { getMessage } from '../../../../core/app';
import { loggedIn } from '../../../../core/attendee';
import { whenBackOnline } from '../../../../core/offline/connection';
import { carryOut } from '../../../../core/waiting/duties';
import { presentations } from '../../../../data/programme/presentations';
import type { Exhibitor } from '../../../../data/records/exhibitors';
import { arrange } from '../../../../data/stores/arrange';
import { ExhibitorLivePresentations } from '../../../../data/stores/stores';
import type { Card } from '../../../../navigation/cards/Card';
import { offlineText } from '../../../../subjects/lists/ListCard';
import { List } from '../../../../ui/list/List';
import type { ListedPresentation } from '../ListedPresentation';
import { areKnown, refreshPresentations } from '../livePresentations';
import { followSeats } from '../seats';
import { WaitingPage } from '../visit/WaitingPage';
import { PresentationRow } from './PresentationRow';

interface Props {
  card: Card;
  label: string;
  exhibitors: ReadonlySignal<readonly Exhibitor[]>;
  /** Whose presentations are listed; null for everybody's. */
  test?: ReadonlySignal<((exhibitor: Exhibitor) => boolean) | null>;
}

const EVERYBODY = signal(null);

export function PresentationList({ card, label, exhibitors, test = EVERYBODY }: Props) {
  const source = useMemo(() => sourceOf(exhibitors, test), [exhibitors, test]);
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
  return <List source={source} row={row} label={label} emptyText={emptyText()} />;
}

/** Whoever looks at the list sees it as it is now. Seats are counted only then. */
function open() {
  refreshPresentations();
  const endings = [whenBackOnline(refreshPresentations), followSeats()];
  return () => {
    for (const end of endings) end();
  };
}

function sourceOf(exhibitors: Props['exhibitors'], test: NonNullable<Props['test']>) {
  const listed = computed(() => {
    const passing = exhibitors.value.filter(test.value ?? (() => true));
    const byId = new Map(passing.map((exhibitor) => [exhibitor.Id, exhibitor]));
    return presentations.value.flatMap((presentation): ListedPresentation[] => {
      const exhibitor = byId.get(presentation.ExhibitionId);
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

function emptyText() {
  if (!loggedIn()) return getMessage('LogInForPresentations', 'Log in to join the live presentations.');
  if (!areKnown.value) return offlineText() ?? getMessage('Loading', 'Loading');
  return getMessage('NoLivePresentations', 'No live presentations at the moment.');
}
