import { computed, type ReadonlySignal, signal } from '@preact/signals';
import { useCallback, useEffect, useMemo } from 'preact/hooks';
import { getMessage } from '../../../../core/app';
import { loggedIn } from '../../../../core/attendee';
import type { MobileAppComponent } from '../../../../core/records';
import { carryOut } from '../../../../core/waiting/duties';
import { presentations } from '../../../../data/programme/presentations';
import type { Exhibitor } from '../../../../data/records/exhibitors';
import { arrange } from '../../../../data/stores/arrange';
import { ExhibitorLivePresentations } from '../../../../data/stores/stores';
import type { Place } from '../../../../navigation/Place';
import { offlineText } from '../../../../subjects/lists/ListCard';
import { List } from '../../../../ui/list/List';
import { type ListedPresentation, withExhibitor } from '../ListedPresentation';
import { areKnown, refreshPresentations } from '../livePresentations';
import { followSeats } from '../seats';
import { WaitingPage } from '../visit/WaitingPage';
import { PresentationRow } from './PresentationRow';

interface Props {
  component: MobileAppComponent;
  place: Place;
  label: string;
  exhibitors: ReadonlySignal<readonly Exhibitor[]>;
  /** Whose presentations are listed; null for everybody's. */
  test?: ReadonlySignal<((exhibitor: Exhibitor) => boolean) | null>;
  /** Whether the attendee sees the list: only then are seats counted. */
  isShown(): boolean;
}

const EVERYBODY = signal(null);

export function PresentationList({ component, place, label, exhibitors, test = EVERYBODY, isShown }: Props) {
  const source = useMemo(() => sourceOf(exhibitors, test), [exhibitors, test]);
  useEffect(() => carryOut({ while: isShown, run: open }), []);
  const showsLogo = component.IncludePhoto === true;
  const row = useCallback(
    ({ item }: { item: ListedPresentation }) => (
      <PresentationRow
        item={item}
        showsLogo={showsLogo}
        onJoin={() => place.stack.push(() => <WaitingPage joined={item} showsLogo={showsLogo} place={place} />)}
      />
    ),
    [place, showsLogo],
  );
  return <List source={source} row={row} label={label} emptyText={emptyText()} />;
}

function open() {
  refreshPresentations();
  return followSeats();
}

function sourceOf(exhibitors: Props['exhibitors'], test: NonNullable<Props['test']>) {
  const listed = computed(() => {
    const passing = exhibitors.value.filter(test.value ?? (() => true));
    const byId = new Map(passing.map((exhibitor) => [exhibitor.Id, exhibitor]));
    return presentations.value.flatMap((presentation) => {
      const exhibitor = byId.get(presentation.ExhibitionId);
      return exhibitor ? [withExhibitor(presentation, exhibitor)] : [];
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
