import { getAppConfiguration } from '../core/app';
import { whenIdle } from '../core/whenIdle';
import { agendaCard, attendeesCard, libraryCard, wallCard } from './cards';

/** Cards whose data takes long to read, in the order in which attendees ask for them. */
const LARGE_CARDS = [
  {
    type: 'Agenda',
    card: agendaCard,
    prepare: async () => (await import('../features/agenda/prepareAgenda')).prepareAgenda(),
  },
  {
    type: 'Attendees',
    card: attendeesCard,
    prepare: async () => (await import('../features/people/directory/prepareDirectories')).prepareDirectories(),
  },
  // Its posts are asked for at the tap, and nothing can ask before its script is there.
  { type: 'SocialWall', card: wallCard },
  {
    type: 'ResourceGallery',
    card: libraryCard,
    prepare: async () => (await import('../features/content/library/libraries')).readLibraries(),
  },
];

/** Steps that do, whenever the device is idle, what the first tap on each of them would wait for. */
export const readAhead = LARGE_CARDS.map(({ type, card, prepare }) => async () => {
  if (!getAppConfiguration()?.MobileAppComponents.some(({ Type }) => Type === type)) return;
  await whenIdle();
  await card.preload();
  await whenIdle();
  await prepare?.();
});
