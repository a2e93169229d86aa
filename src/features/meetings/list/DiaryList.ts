/*
 * Derives what the diary list shows from one signal of meeting records. The records are first put
 * into the attendee's time, and the days, the diary names and the groups are computed from that
 * result. The chosen day and diary narrow the groups. An effect keeps the chosen diary among the
 * existing names until `dispose` ends it. `begin` makes the first choices and then scrolls, in
 * that order, because the place to scroll to depends on what is shown.
 */
import { batch, computed, effect, type ReadonlySignal, signal, untracked } from '@preact/signals';
import { getUserDetails } from '../../../core/attendee';
import { getServerInstant } from '../../../core/time/TimeProvider';
import { instantOf } from '../../../core/time/wallClock';
import type { Meeting } from '../../../data/records/meetings';
import { arrange } from '../../../data/stores/arrange';
import { Meetings } from '../../../data/stores/stores';
import { DayChoice } from '../../../subjects/selectors/DayChoice';
import { dayLabel, dayOf, daysOf } from '../../../subjects/selectors/days';
import { hasTabs } from '../../../subjects/selectors/Selector';
import { ListPosition } from '../../../ui/list/ListPosition';
import type { ListSource } from '../../../ui/list/lines';
import { inAttendeeTime } from './attendeeTime';

/** What the list shows: the meetings at the attendee's time, of one day or of all, and of one of a stand's diaries. */
export class DiaryList implements ListSource<Meeting> {
  readonly position = new ListPosition();
  readonly day: DayChoice;
  private readonly meetings: ReadonlySignal<readonly Meeting[]>;

  /** The names of the diaries, for exhibitors only: others have one. */
  readonly diaries = computed(() => (getUserDetails()?.Exhibitor ? diariesOf(this.meetings.value) : []));
  readonly chosenDiary = signal('');
  private readonly stopChoosing: () => void;

  readonly groups = computed(() => {
    const [day, diary] = [this.day.chosen.value, this.chosenDiary.value];
    // An empty day or diary lets every meeting through, so the two choices narrow the list
    // independently.
    const shown = this.meetings.value.filter(
      (meeting) => (!day || dayOf(meeting) === day) && (!diary || meeting.DiaryName === diary),
    );
    const heading = (meeting: Meeting) => dayLabel(dayOf(meeting));
    // With one day chosen its heading would say the same for all, so headings by date appear only
    // when no day is chosen.
    return arrange(shown, { sort: Meetings.sort, group: day ? undefined : { heading, by: 'Date' } });
  });

  readonly question = computed(() => `${this.day.chosen.value} ${this.chosenDiary.value}`);

  constructor(records: ReadonlySignal<readonly Meeting[]>) {
    this.meetings = computed(() => inAttendeeTime(records.value));
    this.day = new DayChoice(computed(() => daysOf(this.meetings.value)));
    // The effect runs at once and reads `meetings` through `diaries`, so it has to come after that
    // field is set. If 'B' is chosen and the names become 'A' and 'C', the choice moves to 'A';
    // with no names left it becomes empty.
    this.stopChoosing = effect(() => {
      const diaries = this.diaries.value;
      if (!diaries.includes(this.chosenDiary.value)) this.chosenDiary.value = diaries[0] ?? '';
    });
  }

  keyOf({ Id }: Meeting) {
    return Id;
  }

  opens({ IsMeeting }: Meeting) {
    return Boolean(IsMeeting);
  }

  find(id: string) {
    return this.meetings.value.find(({ Id }) => Id === id);
  }

  /** Begins at today and, where each diary has a tab, at the first of them. */
  begin() {
    // Batched, so that the groups are not worked out for the new day with the old diary.
    batch(() => {
      this.day.begin();
      if (hasTabs()) this.chosenDiary.value = this.diaries.peek()[0] ?? '';
    });
    // Reading the groups here must not make a calling effect run again whenever the list changes.
    untracked(() => this.scrollToNext());
  }

  dispose() {
    this.stopChoosing();
    this.day.dispose();
  }

  /** What is over stays above. */
  private scrollToNext() {
    const now = getServerInstant();
    const shown = this.groups.value.flatMap(({ items }) => items);
    // The end is compared, not the start: at 10:10 a meeting from 10:00 to 10:15 still counts as
    // the next one.
    const next = shown.find(({ EndDateTimeUtc }) => instantOf(EndDateTimeUtc) > now);
    if (next && next !== shown[0]) this.position.scrollTo(next.Id);
  }
}

/**
 * Sorted, without repeats or missing names: 'B', null, 'A', 'B' gives 'A', 'B'.
 */
const diariesOf = (meetings: readonly Meeting[]) =>
  [...new Set(meetings.map(({ DiaryName }) => DiaryName ?? ''))].filter(Boolean).sort();
