/*
 * Keeps the list of arranged meetings in the event's memory and derives from it what the apps
 * read: diaries with meetings, free slots and lunches, and entries for the own agenda. The records
 * are built anew at each reading, so a changed meeting shows in the next one. Meetings are handed
 * out as the kept objects themselves, and callers change them in place. Access rests on the
 * company: groupOf decides whose meetings and diaries an account may reach.
 */
import { randomUUID } from 'node:crypto';
import { MINUTE_MS } from '../../../src/core/time/wallClock';
import type { Exhibitor } from '../../../src/data/records/exhibitors';
import type { Meeting } from '../../../src/data/records/meetings';
import type { Account, DirectoryEntry } from '../../EventContent';
import { EventCalendar } from '../../event/EventCalendar';
import { idOf } from '../../event/ids';
import type { RunningEvent } from '../../RunningEvent';
import { recordsOf } from '../../recordsOf';
import { Refusal } from '../../webServer';
import { type Arranged, isOn } from './Arranged';
import { firstMeetings } from './firstMeetings';
import { lunchesOf, overlap, type Slot, slotsOf, slotTimes } from './slots';

/** Whose diary a list of meetings comes from. */
type Owner = Pick<DirectoryEntry, 'ContactId' | 'DisplayName'>;

/** The meetings that the organiser arranges, and the diary that each attendee has of them. */
export class Diaries {
  /**
   * The list sits inside an object because remove and clearTheHour replace the array. The object
   * that the memory returned stays the same and always leads to the current list.
   */
  private readonly kept: { arranged: Arranged[] };
  /**
   * The first meetings and the slots of the diaries take their times from this one calendar, so
   * that they agree on the days.
   */
  private readonly calendar: EventCalendar;

  constructor(private readonly event: RunningEvent) {
    this.calendar = new EventCalendar(event.madeAt);
    this.kept = event.memory.keep('meetings', { arranged: firstMeetings(this.calendar) });
  }

  /**
   * Readonly covers the list only; the meetings in it can still be changed.
   */
  get arranged(): readonly Arranged[] {
    return this.kept.arranged;
  }

  get running() {
    return this.arranged.filter((meeting) => isOn(meeting));
  }

  /** Takes away what is on or begins soon: it would announce itself wherever its people are. */
  clearTheHour() {
    // Any overlap counts, whatever the status. At 10:00 this takes a meeting from 9:50 to 10:05 as
    // well as one that begins at 10:55, and leaves one that begins at 11:30.
    const hour = { start: Date.now(), end: Date.now() + 60 * MINUTE_MS };
    this.kept.arranged = this.kept.arranged.filter((meeting) => !overlap(meeting, hour));
  }

  /**
   * A null or unknown id ends in a 404, so callers needn't check the result.
   */
  find(id: string | null) {
    const meeting = this.kept.arranged.find((other) => other.id === id);
    if (!meeting) throw new Refusal(404, 'No such meeting.');
    return meeting;
  }

  /** Only the people of a meeting, and of their stand, change it. */
  findOwn(id: string | null, account: Account) {
    // The search comes first: an unknown id is answered with 404, and a meeting of other people
    // with 403.
    const meeting = this.find(id);
    const group = this.groupOf(account).map(({ ContactId }) => ContactId);
    if (!meeting.parties.some((party) => group.includes(party)))
      throw new Refusal(403, 'This is the meeting of others.');
    return meeting;
  }

  /**
   * The given fields come last and win over the defaults, so a caller may set its own id, status
   * or type. Nothing here compares the times with other meetings.
   */
  arrange(meeting: Pick<Arranged, 'parties' | 'start' | 'end'> & Partial<Arranged>) {
    const arranged: Arranged = { id: randomUUID(), status: 'Confirmed', type: 'Mutual Request', ...meeting };
    this.kept.arranged.push(arranged);
    return arranged;
  }

  remove({ id }: Arranged) {
    this.kept.arranged = this.kept.arranged.filter((other) => other.id !== id);
  }

  /** Those who come from the same company look after one another's meetings. */
  groupOf({ details }: Account) {
    // The group is drawn from all attendees, not only from those with an account, and includes the
    // account's own entry.
    return this.event.content.attendees.filter(({ Organization }) => Organization === details.Organization);
  }

  /** A whole stand's, for somebody who looks after it, or that of one member of the group. */
  diaryFor(account: Account, memberId: string | null) {
    const { Id, Exhibitor } = account.details;
    const group = this.groupOf(account);
    const isOwn = !memberId || memberId === Id;
    // Without a member id, or with their own, exhibitors get the diaries of the whole group and
    // others just their own. Another member's id selects that one diary, provided that the member
    // belongs to the group.
    const owners = group.filter(({ ContactId }) => ContactId === (isOwn ? Id : memberId) || (isOwn && Exhibitor));
    if (owners.length === 0) throw new Refusal(403, 'This is the diary of somebody else.');
    // The hours of the slots follow the role of the account that asks, for each owner in the list.
    return owners.flatMap((owner) => this.diaryOf(owner, Boolean(Exhibitor)));
  }

  /** What stands in the own agenda, beside the entries that it has already. */
  agendaEntries(account: Account, held: readonly { MeetingDetails?: { Id?: string } }[]) {
    const { Id, Exhibitor } = account.details;
    // Ids that the agenda holds already are skipped, or a meeting that is also planned there would
    // appear twice.
    const known = held.map(({ MeetingDetails }) => MeetingDetails?.Id);
    const own = this.kept.arranged.filter(
      ({ id, status, parties }) => status === 'Confirmed' && parties.includes(Id) && !known.includes(id),
    );
    // Exhibitors get no meetings in their agenda; they find them in the diary of the stand.
    return Exhibitor ? [] : own.map((meeting) => this.agendaEntry(meeting, Id));
  }

  private diaryOf(owner: Owner, isExhibitor: boolean): Meeting[] {
    // Requested meetings count too, so a slot is no longer free once somebody has asked for that
    // time. A lunch that a meeting touches disappears as a whole.
    const own = this.kept.arranged.filter(({ parties }) => parties.includes(owner.ContactId));
    const isFree = (slot: Slot) => !own.some((meeting) => overlap(meeting, slot));
    const hours = slotTimes[isExhibitor ? 'exhibitor' : 'delegate'];
    return [
      ...own.map((meeting) => this.meetingRecord(meeting, owner)),
      ...slotsOf(this.calendar, hours)
        .filter(isFree)
        .map((slot) => this.slotRecord(slot, owner, { Name: 'Free' })),
      ...lunchesOf(this.calendar)
        .filter(isFree)
        .map((slot) => this.slotRecord(slot, owner, { Name: 'Blocked', Blocked: true, GapName: 'Lunch' })),
    ];
  }

  private slotRecord(slot: Slot, { ContactId, DisplayName }: Owner, more: Partial<Meeting>): Meeting {
    // The id is made from the person and the start, so that the same slot keeps its id from one
    // reading to the next.
    const Id = idOf(`slot ${ContactId} ${slot.start}`);
    const times = this.calendar.span(slot.start, slot.end);
    // What is passed in more comes last and can replace any of these values.
    return { ...times, Id, MeetingScheduleTimeSlotId: Id, DiaryName: DisplayName, IsMeeting: false, ...more };
  }

  /**
   * Starts from a slot record, whose slot id it keeps, and then puts the meeting's own id and
   * details over it. The view is the owner's: with Ida as the asking party, RequestedMeeting is
   * true in her diary and false in the other one's, and Rating is the owner's own or null.
   */
  private meetingRecord(meeting: Arranged, owner: Owner): Meeting {
    const { id, parties, status, type, table, ratings, noShow = false, exhibitorNoShow = false } = meeting;
    return {
      ...this.slotRecord(meeting, owner, this.partyOf(meeting, owner.ContactId)),
      Id: id,
      MeetingId: id,
      IsMeeting: true,
      MeetingType: type,
      MeetingStatus: status,
      RequestedMeeting: parties[0] === owner.ContactId,
      PreScheduledMeeting: !table,
      TableName: table,
      NoShow: noShow,
      ExhibitorNoShow: exhibitorNoShow,
      Rating: ratings?.[owner.ContactId] ?? null,
    };
  }

  private agendaEntry(meeting: Arranged, contactId: string) {
    const { id, type, table = 'Video room' } = meeting;
    const party = this.partyOf(meeting, contactId);
    const times = this.calendar.span(meeting.start, meeting.end);
    return {
      ...times,
      Id: idOf(`my agenda ${id}`),
      AgendaType: 'Meeting',
      Name: party.Name,
      Location: table,
      Sort: 0,
      IsMeetingHubScheduledMeeting: false,
      MeetingDetails: { ...party, ...times, Id: id, MeetingId: id, MeetingType: type, DiaryName: '' },
    };
  }

  /** Whom they meet: a company, or a person as others may see them. */
  private partyOf({ parties }: Arranged, contactId: string) {
    // If no other party is found, the empty id leads to "Somebody" below.
    const ContactId = parties.find((party) => party !== contactId) ?? '';
    const entry = this.event.content.attendees.find((other) => other.ContactId === ContactId);
    if (!entry) return { ContactId, Name: 'Somebody', Exhibitor: false };
    // Names and photo are taken from the entry as publication shows it, not from the raw one;
    // without publication.people the entry is used as it is.
    const shown = this.event.publication.people?.entryShown(entry) ?? entry;
    const { FirstName, LastName, DisplayName, Organization, Country, PhotoUri } = shown;
    const stand = recordsOf<Exhibitor>(this.event.content, 'Exhibitors').find(({ Contacts }) =>
      Contacts?.some(({ Id }) => Id === ContactId),
    );
    const person = { ContactId, FirstName, LastName, Organization, Country, Exhibitor: Boolean(stand) };
    if (!stand) return { ...person, Name: DisplayName, Details: Organization, Photo: PhotoUri };
    // For a stand the company gives the name and the person moves to the details; for a visitor it
    // is the other way round.
    return { ...person, Name: stand.Organization, Details: DisplayName, Photo: stand.Photo, Stand: stand.BoothNumber };
  }
}
