import type { EventContent } from '../../EventContent';
import { Refusal } from '../../webServer';

/** Whom the organiser plays in rooms and chats, unless somebody else is named. */
export const GUEST = 'Maren Holt';

export function guestOf({ attendees }: EventContent, name?: string | null) {
  const guest = attendees.find(({ DisplayName }) => DisplayName === (name || GUEST)) ?? attendees[0];
  if (!guest) throw new Refusal(404, 'The event has nobody to play a guest.');
  return guest;
}
