import { computed, signal, untracked } from '@preact/signals';
import { getUserDetails } from '../../core/attendee';
import { tellOwnDevices } from '../../core/hub/ownDevices';
import { logFailure } from '../../core/log';
import { isOnline } from '../../core/offline/connection';
import { carryOut } from '../../core/waiting/duties';
import { underBriefMask } from '../../core/waiting/underMask';
import { whenBackInApp } from '../../core/waiting/whenBackInApp';
import type { Meeting } from '../../data/records/meetings';
import { pullRefresh } from '../../data/stores/pullRefresh';
import type { Card } from '../../navigation/cards/Card';
import { ListModel } from '../../subjects/lists/ListModel';
import { currentGroup, Diary, diaryOf, isOwnView } from '../../subjects/meetings/diary';
import { loadNotes, showMeetingNotes } from '../../subjects/notes/MeetingNotesHelper';
import { MeetingPage } from './detail/MeetingPage';
import { type GroupMember, loadGroupMembers, tellUnknownGroup } from './groupMembers';
import { DiaryList } from './list/DiaryList';
import * as MeetingHelper from './MeetingHelper';
import { requestNewMeeting } from './requestNewMeeting';

declare module '../../core/records' {
  interface MobileAppComponent {
    /** Members of a group read each other's diaries. */
    ShowMeetingsForAllGroupMembers?: boolean;
    EnableMeetingRequests?: boolean;
    EnableStarRatings?: boolean;
  }
}

/** An open card of meetings. */
export class MeetingsModel extends ListModel<Meeting> {
  /** Empty where the attendee has only their own diary. */
  readonly members = signal<readonly GroupMember[]>([]);
  private isGroupKnown = false;
  private readonly otherMember = computed(() => {
    const canChoose = this.card.component.ShowMeetingsForAllGroupMembers;
    return canChoose && !isOwnView() ? currentGroup.value : null;
  });
  /** The one that is shown: the own, which the store is, or another member's. */
  readonly diary = computed(() => {
    const { Id } = this.card.component;
    const memberId = this.otherMember.value;
    return memberId === null ? diaryOf(Id) : untracked(() => new Diary(Id, memberId));
  });
  override readonly list = new DiaryList(computed(() => this.diary.value.records));

  constructor(card: Card) {
    super(card, diaryOf(card.component.Id));
    // As soon as there are days: the first row that is drawn is the next meeting's, not the morning's. Any later the
    // attendee may have chosen another day.
    const stopBeginning = carryOut({ while: () => this.list.day.days.value.length > 0, run: () => this.list.begin() });
    this.endings.push(
      stopBeginning,
      whenBackInApp(() => this.catchUp()),
      () => this.list.dispose(),
    );
  }

  /** Others' diaries are only to be read. */
  get isOwn() {
    return this.otherMember.value === null;
  }

  get isExhibitor() {
    return Boolean(getUserDetails()?.Exhibitor);
  }

  /** With its day and times as the attendee reads them. */
  find(id: string) {
    return this.list.find(id);
  }

  /** Opens the attendee's note on it, which keeps the record as the platform has it. */
  showNotes({ Id, MeetingId, Name }: Meeting) {
    const details = this.diary.peek().records.find((record) => record.Id === Id);
    showMeetingNotes(this.card, { kind: 'meeting', id: MeetingId ?? '', title: Name ?? '', details });
  }

  override onTap({ Id, IsMeeting }: Meeting) {
    const opened = this.find(Id);
    if (IsMeeting && opened) this.card.stack.push(() => <MeetingPage opened={opened} model={this} />);
  }

  /** After the attendee has chosen another member of the group. */
  async changeGroupOption() {
    if (isOnline()) await underBriefMask(this.onRefresh);
    this.list.begin();
  }

  toggleNoShow(meeting: Meeting, mark: MeetingHelper.NoShow) {
    const isOpen = this.holds(meeting, mark);
    return this.change(meeting, (diary) => MeetingHelper.toggleNoShow(diary, meeting, mark, isOpen));
  }

  rate(meeting: Meeting, stars: number) {
    return this.change(meeting, (diary) => MeetingHelper.updateRating(diary, meeting, stars));
  }

  accept(meeting: Meeting) {
    return this.answer(meeting, MeetingHelper.acceptMeeting);
  }

  decline(meeting: Meeting) {
    return this.answer(meeting, MeetingHelper.declineMeeting);
  }

  request(slot: Meeting) {
    requestNewMeeting({
      component: this.card.component,
      slotId: slot.MeetingScheduleTimeSlotId,
      onRequested: () => {
        tellOwnDevices();
        return MeetingHelper.whileBusy(slot, this.onRefresh());
      },
    });
  }

  override async onShow() {
    this.list.begin();
    await super.onShow();
  }

  protected override onOpened() {
    loadNotes();
  }

  protected override async renew() {
    if (await this.renewMembers()) await super.renew(this.diary.peek());
  }

  /** Answers false when nobody knows whose diaries there are. */
  private async renewMembers() {
    const { Id, ShowMeetingsForAllGroupMembers } = this.card.component;
    if (!ShowMeetingsForAllGroupMembers) return true;
    try {
      this.members.value = await loadGroupMembers(Id);
      this.isGroupKnown = true;
    } catch (failure) {
      if (this.isGroupKnown || !this.isAsked) logFailure('Renewing the group', failure);
      else tellUnknownGroup(failure);
    }
    return this.isGroupKnown;
  }

  protected override refresh() {
    const diary = this.diary.peek();
    diary.outdate(); // Should this fail, the next connection tries again.
    return pullRefresh(diary);
  }

  /** Whether that is still so: it may have been changed elsewhere while the attendee is being asked. */
  private holds(meeting: Meeting, member: keyof Meeting) {
    return () => this.find(meeting.Id)?.[member] === meeting[member];
  }

  private async answer(meeting: Meeting, answer: typeof MeetingHelper.acceptMeeting) {
    const isOpen = this.holds(meeting, 'MeetingStatus');
    if (await this.change(meeting, (diary) => answer(diary, meeting, isOpen))) await this.onRefresh();
  }

  /** Answers whether something has changed. */
  private async change({ Id }: Meeting, ask: (diary: Diary) => Promise<Partial<Meeting> | null>) {
    const diary = this.diary.peek(); // The attendee may turn to another one meanwhile.
    const changes = await ask(diary);
    if (changes) await diary.change(Id, changes);
    return changes !== null;
  }
}
