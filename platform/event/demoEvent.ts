/*
 * Assembles the whole event for a given moment. The calendar is made from that moment first and
 * the agenda from the calendar; both are then handed to the lists and accounts that need them, so
 * that these share one set of times and sessions. Component data is collected under readable names
 * and rekeyed at the end to the ids that the configuration uses. Documents and pictures are passed
 * on as functions and drawn on request.
 */
import type { Account, CreateEvent } from '../EventContent';
import { branchRecords, exhibitorRecords, sponsorRecords } from './companies/records';
import { type ComponentName, componentIdOf, components } from './components';
import { EventCalendar } from './EventCalendar';
import { MESSAGES } from './messages';
import { contactRecords } from './pages/contacts';
import { drawDocument } from './pages/documents';
import { writeDocument } from './pages/dynamicDocuments';
import { DELEGATE_PAGE, EXHIBITOR_PAGE, informationRecords, PRACTICAL_PAGE, venuePage } from './pages/information';
import { leafHunt } from './pages/leafHunt';
import { libraryRecords } from './pages/library';
import { alertRecords, newsRecords } from './pages/messagesToAll';
import { CONFERENCE_SURVEY, SESSION_SURVEY } from './pages/surveys';
import { ticketRecords } from './pages/tickets';
import { ACCOUNT_HOLDERS, accountOf } from './people/accounts';
import { attendeesOf } from './people/attendees';
import { directories } from './people/directory';
import { MyAgendaWriter } from './people/myAgenda';
import { speakerRecords } from './people/speakerRecords';
import { drawPicture } from './pictures/drawPicture';
import { adverts, preferences } from './preferences';
import { type AgendaItem, agendaOf } from './programme/agenda';
import { sessionLists } from './programme/sessionLists';

const USUAL_ATTENDEES = 80;

/** Kerb & Canopy: three days in Copenhagen about streets and trees, the second of which is today. */
export const demoEvent: CreateEvent = ({ origin, now, attendees = USUAL_ATTENDEES, sessions, ...sizes }) => {
  const calendar = new EventCalendar(now);
  const agenda = agendaOf(origin, calendar, sessions);
  // The number is a total: a test asks for 5000 and expects exactly 5000 contacts, although the
  // account holders are passed in beside it.
  const people = directories(origin, attendeesOf(Object.values(ACCOUNT_HOLDERS), attendees));
  return {
    appCode: 'CANOPY',
    eventSlug: 'kerb-canopy',
    slug: 'app',
    configuration: {
      MobileAppPreferences: preferences(origin, calendar),
      MobileAppComponents: components(calendar),
      UserDetails: null,
      MobileAppAds: adverts(origin),
      SurveyConfigurations: [SESSION_SURVEY, CONFERENCE_SURVEY],
      WebApiUri: origin,
      TenantAlias: 'demo',
      Messages: MESSAGES,
      LiveHostFeedStreamName: 'host-welcome',
      ServerVersion: 1,
    },
    componentData: componentData(origin, calendar, agenda, people, sizes),
    attendees: people.contacts,
    dynamicDocument: writeDocument,
    accounts: accounts(origin, calendar, agenda),
    document: drawDocument,
    picture: (path) => drawPicture(path, `Copenhagen, ${calendar.dates}, ${calendar.year}`),
  };
};

/**
 * When `exhibitors` is undefined, branchRecords() falls back to 0 and adds nothing. Given 300, it
 * adds only what the regular stands lack of 300, as far as its cities suffice.
 */
function componentData(
  origin: string,
  calendar: EventCalendar,
  agenda: AgendaItem[],
  people: ReturnType<typeof directories>,
  { documents, exhibitors }: { documents?: number; exhibitors?: number },
) {
  const { now } = calendar;
  // Typed by ComponentName, so that a list under a misspelt name fails to compile, while
  // components without data here can be left out.
  const data: Partial<Record<ComponentName, unknown>> = {
    programme: agenda,
    speakers: speakerRecords(origin, agenda),
    attendees: people.browsed,
    wall: people.taggable,
    meet: people.meetingHub,
    exhibition: [...exhibitorRecords(origin), ...branchRecords(origin, exhibitors)],
    partners: sponsorRecords(origin),
    news: newsRecords(origin, now),
    notices: alertRecords(now),
    leafHunt: leafHunt(origin, now),
    ...sessionLists(agenda),
    library: libraryRecords(origin, calendar, agenda, documents),
    tickets: ticketRecords(origin, calendar),
    venue: informationRecords(venuePage(origin)),
    practical: informationRecords(PRACTICAL_PAGE),
    delegateGuide: informationRecords(DELEGATE_PAGE),
    standGuide: informationRecords(EXHIBITOR_PAGE),
    help: contactRecords(origin),
  };
  // Replaces each name by its component's id: `news` becomes idOf('component news'), the Id that
  // components() gives that record.
  return Object.fromEntries(
    Object.entries(data).map(([name, records]) => [componentIdOf(name as ComponentName), records]),
  );
}

function accounts(origin: string, calendar: EventCalendar, agenda: AgendaItem[]): Account[] {
  const writer = new MyAgendaWriter(origin, calendar, agenda);
  const { ida, mateo, greta, noor } = ACCOUNT_HOLDERS;
  // The name has to equal the `data` of the `myAgenda` entry in ENTRIES. An empty list still makes
  // an entry, so the last two accounts have an agenda with nothing in it rather than none.
  const myAgenda = (data: unknown[]) => [{ componentId: componentIdOf('myAgenda'), name: 'MyAgendas', data }];
  return [
    accountOf(ida, origin, agenda, myAgenda(writer.fullProgramme())),
    accountOf(mateo, origin, agenda, myAgenda(writer.shortProgramme('ida'))),
    accountOf(greta, origin, agenda, myAgenda([])),
    accountOf(noor, origin, agenda, myAgenda([])),
  ];
}
