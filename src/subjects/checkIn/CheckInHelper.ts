import { activeComponentId, getMessage } from '../../core/app';
import { loggedIn } from '../../core/attendee';
import { getComponent } from '../../core/event';
import type { Place } from '../../navigation/Place';
import type { ToolEntry } from '../tools/ToolsList';
import { getAccessDataFromStore } from './AgendaAccess';
import { type CheckInItem, hasNoMethods, isCheckInMode, sessionHasEnded } from './CheckInItem';

/** The attendee's way into a session or a function, and out of it, for every page that shows one. */

declare module '../../navigation/pages' {
  interface NamedPages {
    checkInContainer: { item: CheckInItem };
  }
}

interface CheckInTool extends ToolEntry {
  open(place: Place): void;
}

/**
 * The tool with which the attendee checks in to an item or out of it, where the item offers one. Components that call
 * this while drawing follow the attendee in and out.
 */
export function getCheckinTool(item: CheckInItem): CheckInTool | null {
  if (!loggedIn() || !getCheckInContext()) return null;
  const isCheckIn = isCheckInMode(item);
  if (hasNoMethods(item, isCheckIn)) return null;
  if (sessionHasEnded(item) && getAccessDataFromStore(item.AgendaItemId)?.HasCheckedOut) return null;
  return {
    name: getCheckInToolHeading(isCheckIn) ?? '',
    iconCssClass: 'far fa-map-marker-check',
    container: 'checkInContainer',
    type: 'CheckIn',
    showIndicator: false,
    open: (place) => place.push('checkInContainer', { item }),
  };
}

export const getCheckInToolHeading = (isCheckIn: boolean) =>
  isCheckIn ? getMessage('CheckInDash', 'Check-In') : getMessage('CheckOutDash', 'Check-Out');

/** The types of component from which attendees check in, on whichever of their pages they are. */
const AGENDAS = ['Agenda', 'MyAgenda'];

/** The type of the open component, or null when attendees can't check in from it. */
function getCheckInContext() {
  const type = getComponent(activeComponentId.value ?? '')?.Type ?? '';
  return AGENDAS.includes(type) ? type : null;
}
