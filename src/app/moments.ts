import { getMobileAppPreferences, getMyContactId } from '../core/Helper';
import { createConnection, on } from '../core/hub/VirtualAttendeeConnectionHelper';
import {
  audienceChanged,
  backPressed,
  componentDataStored,
  connectionRegained,
  eventCheckInConfirmed,
  eventOpened,
  hubConnected,
  pushReceived,
  sessionEnding,
  signedIn,
  signedInWithPassword,
  signInCompleted,
} from '../core/moments';
import { processTrackingPoint } from '../data/collectors/TrackingPointsCollector';
import { updateAgendaDetails } from '../data/programme/agendaUpdates';
import { deleteDeviceRegistration, registerDevice } from '../login/phone/push';
import { addTrackingCode } from '../navigation/analytics/AnalyticsHelper';
import { returnAfterSignIn, tabpanel } from '../navigation/Main';
import { addBadges } from '../navigation/MenuHelper';
import { onBackKeyDown } from '../navigation/phone/backKey';
import { processNotification } from '../navigation/phone/notifications';

/** What happens at each moment of the app's life, in this order. */
export function fillMoments() {
  signedIn.fill([
    createConnection,
    async () => (await import('../subjects/checkIn/scans/confirmations')).followCheckIns(),
    async () => (await import('../subjects/stars/followStars')).followStars(),
  ]);
  hubConnected.fill([async () => (await import('../subjects/stars/FavoriteItemsHelper')).load()]);
  connectionRegained.fill([async () => (await import('../subjects/checkIn/scans/delivery')).syncOfflineCheckIns()]);
  on('sessionsUpdated', updateAgendaDetails);
  eventOpened.fill([() => addTrackingCode(getMobileAppPreferences()?.Analytics)]);
  signedInWithPassword.fill([() => processTrackingPoint('Sucessful sign on', getMyContactId())]);
  signInCompleted.fill([returnAfterSignIn]);
  componentDataStored.fill([
    (type) => (type === 'News' || type === 'Alerts') && !isBeingRead(type) && addBadges(),
    async (type) => type === 'Agenda' && (await import('../subjects/stars/programme')).refreshProgramme(),
  ]);

  audienceChanged.fill([registerDevice]);
  sessionEnding.fill([deleteDeviceRegistration]);
  pushReceived.fill([processNotification]);
  eventCheckInConfirmed.fill([
    async () => (await import('../features/eventCheckIn/AutoEventCheckInHelper')).onConfirmed(),
  ]);
  backPressed.fill([onBackKeyDown]);
}

const isBeingRead = (type: string) => tabpanel.peek()?.active.peek()?.component.Type === type;
