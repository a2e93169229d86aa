import { useEffect } from 'preact/hooks';
import { loggedIn } from '../../core/attendee';
import type { Place } from '../../navigation/Place';
import { followOnlineStatus, type PresenceKind } from './StayOnlineHelper';

/** For a page that shows dots: keeps them right while its place is on screen. */
export function usePresence(place: Place, kind: PresenceKind = 'contacts') {
  const isWanted = place.shown.value && loggedIn();
  useEffect(() => (isWanted ? followOnlineStatus(kind) : undefined), [isWanted, kind]);
}
