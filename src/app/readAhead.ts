import { getComponentsOf } from '../core/event';
import { logFailure } from '../core/log';
import { insist } from '../core/waiting/insist';
import { whenAtRest } from '../core/waiting/whenAtRest';
import { getAttendeeList } from '../data/attendeeList';
import { agendaCard, attendeesCard, contactsCard, exhibitorsCard, libraryCard, meetingsCard, wallCard } from './cards';
import { forumPage, sessionPage } from './pages';

/** Cards whose data takes long to read, in the order in which attendees ask for them. */
const LARGE_CARDS = [
  {
    type: 'Agenda',
    card: agendaCard,
    prepare: async () => (await import('../features/agenda/prepareAgenda')).prepareAgenda(),
  },
  // Most taps on the agenda lead there.
  { type: 'Agenda', card: sessionPage },
  { type: 'Agenda', card: forumPage, prepare: getAttendeeList }, // who writes there
  {
    type: 'Attendees',
    card: attendeesCard,
    prepare: async () => (await import('../features/people/directory/prepareDirectories')).prepareDirectories(),
  },
  {
    type: 'ScanContacts',
    card: contactsCard,
    prepare: async () => (await import('../features/meetingHub/contacts/prepareContacts')).prepareContacts(),
  },
  // Hundreds of meetings, which are on the device already.
  { type: 'Meetings', card: meetingsCard },
  {
    type: 'Exhibitors',
    card: exhibitorsCard,
    prepare: async () => (await import('../features/exhibitors/exhibitorStores')).readExhibitors(),
  },
  // Its posts are asked for at the tap, and nothing can ask before its script is there.
  { type: 'SocialWall', card: wallCard, prepare: getAttendeeList },
  {
    type: 'ResourceGallery',
    card: libraryCard,
    prepare: async () => (await import('../features/content/library/libraries')).readLibraries(),
  },
];

/** Does, whenever the attendee leaves the device alone, what the first tap on each of them would wait for. */
export async function readAhead() {
  for (const { type, card, prepare } of LARGE_CARDS) {
    if (getComponentsOf(type).length === 0) continue;
    try {
      await whenAtRest();
      await insist(card.preload);
      await whenAtRest();
      await prepare?.();
    } catch (error) {
      logFailure(`Reading ${type} ahead`, error);
    }
  }
}
