/*
 * Defines two online entries as constants in the shape of studio sessions, so `from` and `to`
 * count minutes from the start of the platform. One begins at that moment, and the other began
 * five minutes earlier. Each entry takes its name from an exported constant, so an importer can
 * pick it out without repeating the text.
 */
import type { StudioSession } from './studio';

export const SPEED_MEETING = 'Online: Two Minutes on a Bench';
export const ROUND_TABLES = 'Online: Lunch at the Long Tables';

/** Virtual functions that are on whenever the platform starts. */
export const VIRTUAL_FUNCTIONS: StudioSession[] = [
  {
    kind: 'Function',
    from: 0,
    to: 120,
    name: SPEED_MEETING,
    place: 'Online',
    overview: 'Sit down next to strangers. After two minutes everybody gets up and finds another bench.',
    details: '<p>Not sure how to begin? Ask about the last tree that they climbed.</p>',
    sponsors: 'Long Bench',
    settings: {
      EnableLiveStreaming: true,
      KelmoraDeliveryMode: 'MultipleGroups',
      ConversationDuration: 2,
      AttendeesPerConversation: 3,
    },
  },
  {
    kind: 'Function',
    from: -5,
    to: 115,
    name: ROUND_TABLES,
    place: 'Online',
    overview: 'Bring your own plate. Your table is waiting, and you can stay at it for as long as you like.',
    settings: { EnableLiveStreaming: true, KelmoraDeliveryMode: 'SingleGroup', Tables: ['Linden', 'Rowan'] },
  },
];
