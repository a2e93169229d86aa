import { getAppConfiguration, knownComponents } from '../core/app';
import { getUserDetails } from '../core/attendee';
import { logFailure } from '../core/log';
import type { LoginResponse, MobileAppComponent, UserDetails } from '../core/records';
import { remember } from '../core/remember';
import { setUserDetails } from '../data/configuration';
import { addSecureComponentData, storeOwnData } from '../data/download/download';
import * as rest from '../data/rest';

/** What the platform keeps for one attendee beside the event's own data. */

/** An attendee who signed in before the organiser added a login-only component has no key for it yet. */
export async function checkForNewComponentsRequiringLogin() {
  const components = getAppConfiguration()?.MobileAppComponents ?? [];
  const attendee = getUserDetails();
  if (!attendee || !components.some((component) => isClosedTo(attendee, component))) return;
  try {
    const reply = await rest.get<LoginResponse>('Component/FetchComponentKeys');
    if (!reply.UserDetails) return;
    await setUserDetails(reply.UserDetails);
    addSecureComponentData(reply);
    addContactSpecificComponentData();
  } catch (error) {
    logFailure('Fetching the keys of new components', error);
  }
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
