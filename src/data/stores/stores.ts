/*
 * Declares, as data, where the app's lists come from and how they are ordered, grouped, paged and
 * searched. An entry's settings go through `entry`; the two lists without a source are plain
 * settings for a collection. Shared pieces such as `blob`, `byDay` and `byRank` are constants that
 * have to stand above their first use, since the module runs from top to bottom. One list also
 * does something when it is loaded: the messages remember how many there were, for the badge.
 */
import { recallCount, remember } from '../../core/remember';
import { getAgendaDate, getFormattedLocalDateString } from '../../core/time/EventDates';
import { Agenda } from '../records/agenda';
import { Contact, DynamicDocument, InAppPurchase, Information, ResourceGalleryDocument } from '../records/content';
import { Exhibitor, type ExhibitorLivePresentation, Sponsor, Stand } from '../records/exhibitors';
import { Gamification, GamificationBadge, GamificationPrize } from '../records/gamification';
import { LivePolling, LiveQuestion, SessionSurvey } from '../records/live';
import { Meeting, MeetingHubContact, MissedMeeting } from '../records/meetings';
import { MyAgenda } from '../records/myAgenda';
import { type Attendee, ScanContact, ScanLead, Speaker, ViewLead } from '../records/people';
import { Alert, Message, NewsItem } from '../records/social';
import { Table, TableAllocation, TableAllocationAttendee } from '../records/tables';
import { readScannedContacts } from '../scannedContacts';
import type { CollectionSettings } from './Collection';
import { initialOf, startDay } from './headings';
import { contactsBy, peopleBy } from './peopleBy';
import { entry } from './StoreEntry';

/**
 * Every list of records in the app. A card makes its own store, `new RecordStore(Informations, componentId)`,
 * or `new Collection(Stands)` where the records don't come from the platform as a list. A new list is a new entry here
 * and a row component.
 */

const blob = { from: 'blob' } as const;
/**
 * Only news and alerts take this one; the other blob lists share the plain `blob` above.
 */
const alwaysBlob = { from: 'blob', always: true } as const;
/**
 * One size for the long directories, which are also the lists that name `searched` fields. It
 * belongs to the list itself and is set apart from the `pageSize` inside a REST source.
 */
const DIRECTORY_PAGE = 50;

/* Programme */

const byDay = { heading: getAgendaDate, by: 'Date' } as const;

/**
 * The sort begins with the field the headings go by, so that a day's items lie together under one
 * heading. Times are four digits, as in 0930, so 0930 comes before 1015 also when compared as
 * text. Track and name settle what starts at the same moment.
 */
export const Agendas = entry({
  data: 'Agendas',
  record: Agenda,
  source: blob,
  sort: ['Date', 'StartTime', 'Track', 'Name'],
  group: byDay,
});

/**
 * `Sort` comes before the date here, so the items of one day need not lie together, and the list
 * has no day headings.
 */
export const MyAgendas = entry({
  data: 'MyAgendas',
  record: MyAgenda,
  source: { from: 'rest', action: 'Component/GetMyAgendas', timeout: 10_000, pageSize: 100 },
  sort: ['Sort', 'Date', 'StartTime', 'Name'],
});

/**
 * Nothing after the start time settles a tie: the order of two polls in one slot isn't laid down
 * here.
 */
export const LivePollings = entry({
  data: 'LivePollings',
  record: LivePolling,
  source: blob,
  sort: ['Date', 'StartTime'],
  group: byDay,
});

export const LiveQuestions = entry({
  data: 'LiveQuestions',
  record: LiveQuestion,
  source: blob,
  sort: ['Date', 'StartTime'],
  group: byDay,
});

export const SessionSurveys = entry({
  data: 'SessionSurveys',
  record: SessionSurvey,
  source: blob,
  sort: ['Date', 'StartTime'],
  group: byDay,
});

/* Meetings and tables */

export const Meetings = entry({
  data: 'Meetings',
  record: Meeting,
  source: { from: 'rest', action: 'Component/GetMeetings', pageSize: 1000 },
  sort: ['Date', 'StartTime'],
  group: byDay,
});

/**
 * A meeting without a type gets the empty heading instead of failing, and names order the list.
 */
export const MissedMeetings = entry({
  data: 'MissedMeetings',
  record: MissedMeeting,
  source: { from: 'rest', action: 'Component/GetMissedMeetings', pageSize: 500 },
  sort: ['Name'],
  group: { heading: ({ Type }) => Type ?? '', by: 'Type' },
});

/**
 * The spread stands before `pageSize` and `searched`, so what is written here wins should the
 * shared piece ever bring the same keys.
 */
export const MeetingHubContacts = entry({
  data: 'MeetingHubContacts',
  record: MeetingHubContact,
  source: blob,
  ...contactsBy.LastName,
  pageSize: DIRECTORY_PAGE,
  searched: ['FirstName', 'LastName', 'Department', 'Organization'],
});

export const TableAllocations = entry({
  data: 'TableAllocations',
  record: TableAllocation,
  source: { from: 'rest', action: 'Component/GetTableAllocations', pageSize: 100 },
  sort: ['Date', 'StartTime'],
  group: byDay,
});

export const TableAllocationAttendees = entry({
  record: TableAllocationAttendee,
  source: { from: 'rest', action: 'Component/GetTableAllocationAttendees', pageSize: 100 },
  sort: ['FirstName', 'LastName'],
});

/**
 * The heading is the same for every table, so the whole list is one group, and no `by` field is
 * named.
 */
export const Tables = entry({
  data: 'Tables',
  record: Table,
  source: { from: 'rest', action: 'Component/GetTables', pageSize: 100 },
  sort: ['Number', 'Name'],
  group: { heading: () => 'Available Seats' },
});

/* People */

export const Attendees = entry<Attendee>({
  data: 'Attendees',
  source: blob,
  ...peopleBy.LastName,
  pageSize: DIRECTORY_PAGE,
  searched: ['FirstName', 'LastName', 'Department', 'Organization'],
});

/** Who can be tagged on the wall. */
export const SocialWallAttendees = entry<Attendee>({
  data: 'Attendees',
  source: blob,
  sort: ['LastName', 'FirstName'],
  pageSize: DIRECTORY_PAGE,
  searched: ['FirstName', 'LastName', 'Organization'],
});

export const Speakers = entry({
  data: 'Speakers',
  record: Speaker,
  source: { from: 'blob', storedOnPhonesOnly: true },
  ...peopleBy.LastName,
  pageSize: DIRECTORY_PAGE,
  searched: ['FirstName', 'LastName', 'Organization'],
});

/** Cards that were exchanged. */
export const ScannedContacts = entry({
  data: 'ScannedContacts',
  record: ScanContact,
  source: { from: 'table', read: readScannedContacts },
  failure: 'UnableToFetchScannedContacts',
  sort: ['FirstName', 'LastName'],
});

/**
 * The time limit is six times that of `MyAgendas`, while a page is half as long.
 */
export const ScanLeads = entry({
  record: ScanLead,
  source: { from: 'rest', action: 'Component/ScanLeads', timeout: 60_000, pageSize: 50 },
  ...peopleBy.LastName,
});

/**
 * Online the leads lie under the day they were captured, such as "Tuesday, May 14". Offline the
 * other pair applies, with names in order under their type. Sort and group change together there.
 * `Date` is renamed in the heading so that it doesn't hide the global one.
 */
export const ViewLeads = entry({
  data: 'ViewLeads',
  record: ViewLead,
  source: { from: 'rest', action: 'Component/GetLeads', pageSize: 500 },
  sort: ['Date', 'Name'],
  group: { heading: ({ Date: captured }) => getFormattedLocalDateString(captured, 'dddd, MMM D'), by: 'Date' },
  offline: { sort: ['Name'], group: { heading: ({ Type }) => Type ?? '', by: 'Type' } },
});

/* Companies */

/** Ranks of one name and two looks are two ranks. Whoever shows the list draws their headings. */
const byRank = {
  // The heading is a key made of name, colours and weight: "Gold" in #000 on #fff and bold gives
  // "Gold,#000,#fff,true", and the same name without bold gives a second group. Missing looks
  // leave empty places between the commas. A company without a rank heading goes under the initial
  // of its sort name.
  heading: ({ RankHeading, SortOrganization, ...rank }: Exhibitor | Sponsor) =>
    RankHeading
      ? [RankHeading, rank.RankTextColor, rank.RankBackgroundColor, rank.RankIsBold].join()
      : initialOf(SortOrganization),
};

/**
 * Rank and its heading come first to keep a rank's companies together. Within one rank the sort
 * name decides, which also brings the initials in order where there is no rank heading.
 */
export const Exhibitors = entry({
  data: 'Exhibitors',
  record: Exhibitor,
  source: blob,
  sort: ['Rank', 'RankHeading', 'SortOrganization'],
  group: byRank,
  pageSize: DIRECTORY_PAGE,
  searched: ['FirstName', 'LastName', 'Organization'],
});

export const Sponsors = entry({
  data: 'Sponsors',
  record: Sponsor,
  source: blob,
  sort: ['Rank', 'RankHeading', 'SortOrganization'],
  group: byRank,
  pageSize: DIRECTORY_PAGE,
  searched: ['FirstName', 'LastName', 'Organization'],
});

export const Stands: CollectionSettings<Stand> = { record: Stand, sort: ['StandName', 'Name'] };

/**
 * The presentation is imported as a type only, so there is no class to give as `record`. Sorting
 * by the start keeps the days of the headings in order.
 */
export const ExhibitorLivePresentations: CollectionSettings<ExhibitorLivePresentation> = {
  sort: ['StartDateTimeUtc', 'Topic'],
  group: { heading: startDay },
};

/* News and content */

export const NewsItems = entry({
  data: 'NewsItems',
  record: NewsItem,
  source: alwaysBlob,
  sort: ['-PostedDateTime'],
});

export const Alerts = entry({ data: 'Alerts', record: Alert, source: alwaysBlob, sort: ['-Posted'] });

/**
 * `countSeenMessages` can be named before it is written because function declarations are hoisted.
 * As a `const` arrow below this entry it would fail when the module loads.
 */
export const Messages = entry({
  record: Message,
  source: { from: 'rest', action: 'Component/GetMessages', pageSize: 50 },
  sort: ['-Posted'],
  loaded: countSeenMessages,
});

/** The badge shows what comes beyond these, also when they are one conversation that was read alone. */
function countSeenMessages(messages: readonly Message[]) {
  // With 12 messages loaded and 3 recalled, "15" is remembered. The count is replaced and not
  // added to, so loading the same 12 again still gives "15" while the recalled count stays at 3.
  remember('messageCount', String(messages.length + recallCount('pushMessageCount')));
}

export const Contacts = entry({ data: 'Contacts', record: Contact, source: blob, sort: ['Order'] });
export const InAppPurchases = entry({ data: 'InAppPurchases', record: InAppPurchase, source: blob, sort: ['Order'] });
export const Informations = entry({ data: 'Informations', record: Information, source: blob, sort: ['Order'] });

/**
 * The data's name differs from the constant's, so renaming one must leave the other alone. No sort
 * fields are named.
 */
export const ResourceGallery = entry({
  data: 'ResourceGalleryDocuments',
  record: ResourceGalleryDocument,
  source: blob,
});

export const DynamicDocuments = entry({
  record: DynamicDocument,
  source: { from: 'rest', action: 'Component/GetDynamicDocument', mayBeSingle: true },
  sort: ['Html'],
});

/* Gamification: one component's data holds all three lists */

export const Gamifications = entry({
  data: 'Gamifications',
  member: 'Goals',
  record: Gamification,
  source: blob,
  sort: ['GoalOrder', 'Name'],
});

/**
 * Shares its `data` name with the goals and the prizes; `member` alone tells the three apart.
 */
export const GamificationBadges = entry({
  data: 'Gamifications',
  member: 'Badges',
  record: GamificationBadge,
  source: blob,
  sort: ['BadgeOrder', 'Name'],
});

/**
 * The type comes before the number, so numbers only count within one type of prize.
 */
export const GamificationPrizes = entry({
  data: 'Gamifications',
  member: 'Prizes',
  record: GamificationPrize,
  source: blob,
  sort: ['PrizeType', 'PrizeNumber', 'Name'],
});
