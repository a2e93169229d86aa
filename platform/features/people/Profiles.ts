import { membersOf, textOf } from '../../../src/core/outsideData';
import type { Agenda } from '../../../src/data/records/agenda';
import type { Exhibitor, Sponsor } from '../../../src/data/records/exhibitors';
import type { Person, SharedDetail } from '../../../src/data/records/people';
import { asShared } from '../../../src/subjects/people/asShared';
import type { Account, DirectoryEntry } from '../../EventContent';
import type { Memory } from '../../Memory';
import type { GivenAnswer } from './contactSettings';

type Details = Account['details'];

/** What attendees have changed about themselves, and what the others are told of them because of it. */
export class Profiles {
  private readonly changes: Map<string, Partial<Details>>;
  /** To the profile questions, by contact id and survey. */
  private readonly answers: Map<string, GivenAnswer[]>;

  constructor(
    private readonly accounts: Account[],
    memory: Memory,
  ) {
    this.changes = memory.keep('profiles', { changes: new Map<string, Partial<Details>>() }).changes;
    this.answers = memory.keep('profileAnswers', { answers: new Map<string, GivenAnswer[]>() }).answers;
  }

  changesOf({ details }: Account) {
    return this.changes.get(details.Id) ?? {};
  }

  detailsOf(account: Account): Details {
    return { ...account.details, ...this.changesOf(account) };
  }

  change(account: Account, change: Partial<Details>) {
    this.changes.set(account.details.Id, { ...this.changesOf(account), ...change });
  }

  answersOf = (contactId: string, surveyId: string) => this.answers.get(`${contactId} ${surveyId}`) ?? [];

  answer(contactId: string, surveyId: string, answers: GivenAnswer[]) {
    this.answers.set(`${contactId} ${surveyId}`, answers);
  }

  /** For where the others meet them, such as a video room. */
  nameShown(contactId: string) {
    const { FirstName, LastName } = this.sharedBy(contactId) ?? {};
    return `${FirstName ?? ''} ${LastName ?? ''}`.trim();
  }

  /** An entry of the list from which the app takes names and faces by contact id. */
  entryShown(entry: DirectoryEntry): DirectoryEntry {
    const shown = this.shown(entry.ContactId);
    if (!shown) return entry;
    const { Photo, bio, SocialMedia, ...card } = shown;
    return { ...entry, ...card, DisplayName: `${entry.FirstName} ${card.LastName}`.trim(), PhotoUri: Photo };
  }

  /** A record of the attendee directory. */
  attendeeShown(record: Person): Person {
    const shown = this.shown(record.Id);
    return shown ? { ...record, ...shown } : record;
  }

  /** The same for the meeting hub, which sorts by members of its own. */
  hubContactShown(record: Person) {
    const shown = this.shown(record.Id);
    if (!shown) return record;
    const { bio, ...card } = shown;
    const given = [...this.answers].flatMap(([key, answers]) => (key.startsWith(`${record.Id} `) ? answers : []));
    const ProfileAnswers = given.map(({ questionId, value }) => ({ QuestionId: questionId, Value: value }));
    const sorting = { SortLastName: card.LastName, SortOrganization: card.Organization };
    return { ...record, ...card, Bio: bio, ...sorting, ProfileAnswers };
  }

  /** An exhibitor or a sponsor. Of staff who have withdrawn their details only the id is left, by which they can be reached. */
  companyShown(company: Exhibitor | Sponsor) {
    const { FirstName, LastName, Position } = this.staffShown({ ...company, Id: company.ContactId ?? '' });
    const main = { FirstName: FirstName ?? null, LastName: LastName ?? null, Position: Position ?? null };
    if (!('Contacts' in company)) return { ...company, ...main };
    return { ...company, ...main, Contacts: company.Contacts?.map((person) => this.staffShown(person)) };
  }

  /** An item of the programme, with the companies that pay for it. */
  agendaItemShown(item: Agenda) {
    const { ExhibitorSponsors } = item;
    if (!ExhibitorSponsors?.length) return item;
    return { ...item, ExhibitorSponsors: ExhibitorSponsors.map((company) => this.companyShown(company)) };
  }

  private staffShown(person: Person & { Id: string }): Person & { Id: string } {
    const shared = this.sharedBy(person.Id);
    if (shared?.ConsentGiven === false) return { Id: person.Id };
    return { ...person, ...this.attendeeShown(person) };
  }

  /** An entry of somebody's own agenda. One that is a meeting of two attendees is named after the other. */
  ownEntryShown<Entry extends object>(entry: Entry): Entry {
    const { IsMeetingHubScheduledMeeting, MeetingDetails } = membersOf(entry);
    const partner = membersOf(MeetingDetails);
    const shown = IsMeetingHubScheduledMeeting ? this.shown(textOf(partner.ContactId)) : null;
    if (!shown) return entry;
    const Name = `${textOf(partner.FirstName)} ${shown.LastName}`.trim();
    return { ...entry, Name, MeetingDetails: { ...partner, ...shown, Name, Details: shown.Organization } };
  }

  /** Null for those who can't sign in: the organiser's record is all there is of them. */
  private shown(contactId: string | undefined) {
    const shared = this.sharedBy(contactId);
    if (!shared) return null;
    return {
      ...(shared.ConsentGiven === false && { Department: null }),
      LastName: shared.LastName ?? '',
      Position: shared.Position ?? '',
      Organization: shared.Organization ?? '',
      State: shared.State ?? null,
      Country: shared.Country ?? '',
      Photo: shared.Photo ?? null,
      SocialMedia: shared.SocialMedia ?? [],
      bio: shared.bio ?? null,
    };
  }

  private sharedBy(contactId: string | undefined): Person | null {
    const account = this.accounts.find(({ details }) => details.Id === contactId);
    if (!account) return null;
    const details = this.detailsOf(account);
    return asShared({ ...details, Photo: details.PhotoUri, bio: details.Bio });
  }
}

export const SHARED_DETAILS: SharedDetail[] = [
  'FullName',
  'Position',
  'Organization',
  'PrimaryAddress',
  'PrimaryEmail',
  'WorkPhone',
  'MobilePhone',
  'Photo',
  'SocialMedia',
];
