import { getAppConfiguration, knownComponents } from '../core/app';
import { getUserDetails } from '../core/attendee';
import { CatchUp } from '../core/hub/CatchUp';
import { ownDevices } from '../core/hub/ownDevices';
import { follow } from '../core/hub/VirtualAttendeeConnectionHelper';
import { logFailure } from '../core/log';
import type { LoginResponse, MobileAppComponent, UserDetails } from '../core/records';
import { remember } from '../core/remember';
import { whenClockIsSet } from '../core/time/whenClockIsSet';
import { attendees, setUserDetails } from '../data/configuration';
import { addSecureComponentData, storeOwnData } from '../data/download/download';
import * as rest from '../data/rest';

/** What the platform keeps for one attendee beside the event's own data. */

/** An attendee who signed in before the organiser added a login-only component has no key for it yet. */
export async function checkForNewComponentsRequiringLogin() {
  if (closedComponents().length === 0) return;
  await refreshAttendee().catch((error) => logFailure('Fetching the keys of new components', error));
}

/**
 * Takes over what the attendee has changed on other devices, and what the organiser now lets them see. Answers the
 * record as the platform has it.
 */
export async function refreshAttendee(): Promise<UserDetails> {
  const isInTurn = attendees.begin();
  const askedAt = Date.now();
  const reply = await rest.get<LoginResponse>('Component/FetchComponentKeys');
  if (!reply.UserDetails) throw new Error('A reply without the attendee');
  if (!isInTurn()) return refreshAttendee();
  const closed = closedComponents();
  await setUserDetails(reply.UserDetails, askedAt);
  if (closedComponents().length < closed.length) {
    addSecureComponentData(reply);
    addContactSpecificComponentData();
  }
  return reply.UserDetails;
}

const refreshing = new CatchUp(refreshAttendee);

/** From the sign-in on: at a start, whenever the attendee may have been elsewhere, and for the platform's time. */
export function followAttendee() {
  const refresh = () => refreshing.run();
  refreshing.runAtTheLatest();
  follow({ groupId: ownDevices(), on: { favoriteItemsUpdated: refresh }, catchUp: refresh });
  whenClockIsSet(refresh);
}

function closedComponents() {
  const attendee = getUserDetails();
  const components = getAppConfiguration()?.MobileAppComponents ?? [];
  return attendee ? components.filter((component) => isClosedTo(attendee, component)) : [];
}

function isClosedTo({ VisibleComponentIds }: UserDetails, { Id, Type, RequiresLogin }: MobileAppComponent) {
  return RequiresLogin && knownComponents().includes(Type) && !VisibleComponentIds?.includes(Id);
}

/** Brings the data that was made for this attendee, such as the attendee's own agenda. */
export async function addContactSpecificComponentData() {
  const { SurveySubmissions } = getUserDetails() ?? {};
  if (SurveySubmissions) remember('surveySubmissions', SurveySubmissions);
  try {
    await storeOwnData(await rest.get<LoginResponse>('Component/GetContactSpecificComponentData'));
  } catch (error) {
    logFailure('Loading the attendee’s own data', error);
  }
}
