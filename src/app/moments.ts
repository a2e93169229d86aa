import { getMobileAppPreferences, getMyContactId, loggedIn } from '../core/Helper';
import { createConnection } from '../core/hub/VirtualAttendeeConnectionHelper';
import {
  agendaListed,
  audienceChanged,
  backPressed,
  componentDataStored,
  connectionRegained,
  eventCheckInConfirmed,
  eventOpened,
  pushReceived,
  rewardPushed,
  sessionEnding,
  signedIn,
  signedInWithPassword,
  signInCompleted,
} from '../core/moments';
import { processTrackingPoint } from '../data/collectors/TrackingPointsCollector';
import { deleteDeviceRegistration, registerDevice } from '../login/phone/push';
import { addTrackingCode } from '../navigation/analytics/AnalyticsHelper';
import { returnAfterSignIn, tabpanel } from '../navigation/Main';
import { addBadges } from '../navigation/MenuHelper';
import { processNotification } from '../navigation/phone/notifications';
import { goBack } from '../ui/layers/layers';
import { sessionPage } from './pages';

/** What happens at each moment of the app's life, in this order. */
export function fillMoments() {
  signedIn.fill([
    createConnection,
    async () => (await import('../data/programme/programme')).followProgramme(),
    async () => (await import('../subjects/presence/StayOnlineHelper')).initialize(),
    async () => (await import('../subjects/ownCode/OwnCode')).fetchOwnCode(),
    async () => (await import('../subjects/checkIn/scans/confirmations')).followCheckIns(),
    async () => (await import('../subjects/stars/followStars')).followStars(),
    async () => (await import('../subjects/notes/followNotes')).followNotes(),
    async () => (await import('../features/invitations/RoomInvitationHelper')).connectSignalR(),
    async () => (await import('../subjects/surveys/submission/delivery')).syncOfflineSurveyResponses(),
  ]);
  // Whoever is signed in catches up with the live connection.
  connectionRegained.fill([async () => loggedIn() || (await import('../data/programme/programme')).catchUp()]);
  agendaListed.fill([
    async () => loggedIn() && (await import('../subjects/notes/SessionNotesHelper')).loadNotes(),
    // Most taps on such a list lead there.
    sessionPage.preload,
  ]);
  eventOpened.fill([() => addTrackingCode(getMobileAppPreferences()?.Analytics)]);
  signedInWithPassword.fill([() => processTrackingPoint('Sucessful sign on', getMyContactId())]);
  signInCompleted.fill([returnAfterSignIn]);
  componentDataStored.fill([(type) => (type === 'News' || type === 'Alerts') && !isBeingRead(type) && addBadges()]);

  audienceChanged.fill([registerDevice]);
  sessionEnding.fill([deleteDeviceRegistration]);
  pushReceived.fill([processNotification]);
  rewardPushed.fill([async (...push) => (await import('../subjects/rewards/announcements')).onRewardPushed(...push)]);
  eventCheckInConfirmed.fill([
    async () => (await import('../features/eventCheckIn/AutoEventCheckInHelper')).onConfirmed(),
  ]);
  backPressed.fill([() => goBack('phone')]);
}

const isBeingRead = (type: string) => tabpanel.peek()?.active.peek()?.component.Type === type;
