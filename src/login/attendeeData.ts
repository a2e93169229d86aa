import { getAppConfiguration, knownComponents } from '../core/app';
import { getUserDetails } from '../core/Helper';
import { logFailure } from '../core/log';
import type { LoginResponse, MobileAppComponent, UserDetails } from '../core/records';
import { storeComponentData } from '../data/ComponentDataHelper';
import { setUserDetails } from '../data/configuration';
import { addSecureComponentData } from '../data/download';
import * as rest from '../data/rest';

/** What the platform keeps for one attendee beside the event's own data. */

/** An attendee who signed in before the organiser added a login-only component has no key for it yet. */
export async function checkForNewComponentsRequiringLogin(components: MobileAppComponent[]) {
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
  const { MobileAppComponents = [], UserDetails } = getAppConfiguration() ?? {};
  if (UserDetails?.SurveySubmissions) localStorage.setItem('surveySubmissions', UserDetails.SurveySubmissions);
  try {
    const reply = await rest.get<LoginResponse>('Component/GetContactSpecificComponentData');
    for (const { ComponentId, Name, Data } of reply.ComponentData ?? []) {
      const isConfigured = MobileAppComponents.some(({ Id }) => Id === ComponentId);
      if (isConfigured && Data !== null) await storeComponentData(`${Name}-${ComponentId}`, Data);
    }
  } catch (error) {
    logFailure('Loading the attendee’s own data', error);
  }
}
