/*
 * Ties the moments that other code reaches to the functions that answer them, so that neither side
 * has to import the other. Filling runs none of the handlers: each is a function, and what it asks
 * about the event or the attendee is read when its moment comes. Most features are imported inside
 * their handler, which keeps their scripts out of the start. One moment can lead to another:
 * opening an event starts the clock that reaches `minutesPassed`, which looks for published
 * changes and counts the badges again.
 */
import { getMyContactId, loggedIn } from '../core/attendee';
import { dropLaunchToken } from '../core/device/deepLinks';
import { getComponentsOf, getMeetingHub, getMobileAppPreferences } from '../core/event';
import { createConnection } from '../core/hub/VirtualAttendeeConnectionHelper';
import {
  agendaListed,
  atRest,
  audienceChanged,
  backPressed,
  componentDataStored,
  connectionRegained,
  eventChanged,
  eventCheckInConfirmed,
  eventOpened,
  launchTokenDropped,
  minutesPassed,
  paused,
  pushReceived,
  resumed,
  rewardPushed,
  sessionEnding,
  signedIn,
  signedInWithPassword,
  signInCompleted,
  updateFailed,
} from '../core/moments';
import { insist } from '../core/waiting/insist';
import { everyFewMinutes } from '../core/waiting/whenBehind';
import { whenIdle } from '../core/waiting/whenIdle';
import { processTrackingPoint } from '../data/collectors/TrackingPointsCollector';
import { keepEventLink, renewEventLink } from '../data/eventLink';
import { checkForNewComponentsRequiringLogin, followAttendee } from '../login/attendeeData';
import { followOpening } from '../login/opening/closing';
import { followSignInLink } from '../login/opening/signInLink';
import { deleteDeviceRegistration, registerDevice } from '../login/phone/push';
import { addTrackingCode } from '../navigation/analytics/AnalyticsHelper';
import { returnAfterSignIn } from '../navigation/Main';
import { addBadges } from '../navigation/MenuHelper';
import { processNotification } from '../navigation/phone/notifications';
import { connectionMessage } from '../subjects/meetingHub/connectionMessage';
import { followBackButton } from '../ui/layers/browserBack';
import { goBack } from '../ui/layers/layers';
import { forumPage, sessionPage } from './pages';
import { readAhead } from './readAhead';

/**
 * A function and not a promise, so that nothing loads before the first handler calls it. Later
 * calls get the same module, and with it the same state, since a script is evaluated once.
 */
const programme = () => insist(() => import('../data/programme/programme'));

/** What happens at each moment of the app's life, in this order. */
export function fillMoments() {
  // Where a condition stands before the import, a false answer ends the handler there and the
  // script isn't fetched. The condition has to stay inside the function: evaluated while filling,
  // it would ask about components before the sign-in. A script that is needed goes through
  // `insist`, as a failed download would otherwise cost the attendee that feature for the whole
  // session.
  signedIn.fill([
    dropLaunchToken,
    createConnection,
    followAttendee,
    async () => (await programme()).followProgramme(),
    async () => (await insist(() => import('../subjects/presence/StayOnlineHelper'))).initialize(),
    async () => (await insist(() => import('../subjects/ownCode/OwnCode'))).fetchOwnCode(),
    async () => (await insist(() => import('../subjects/checkIn/scans/confirmations'))).followCheckIns(),
    async () =>
      hasComponent('LiveSupport') &&
      (await insist(() => import('../features/support/followTicket'))).checkForLiveSupportTicket(),
    async () =>
      hasComponent('ScanLeads', 'ViewLeads') &&
      (await insist(() => import('../features/leads/followLeads'))).followLeads(),
    async () =>
      hasComponent('AttendeeAppConsent') &&
      (await insist(() => import('../features/people/settings/savedSettings'))).followSavedSettings(),
    async () => (await insist(() => import('../subjects/stars/followStars'))).followStars(),
    async () => (await insist(() => import('../subjects/notes/followNotes'))).followNotes(),
    async () =>
      getMeetingHub() && (await insist(() => import('../subjects/meetingHub/MeetingHubHelper'))).connectSignalR(),
    async () =>
      getMeetingHub() && (await insist(() => import('../features/meetingHub/call/hearCalls'))).connectSignalR(),
    async () =>
      getMeetingHub() &&
      (await insist(() => import('../features/meetingHub/scheduled/startNotice'))).followStartingMeetings(),
    async () =>
      getMeetingHub() && (await insist(() => import('../subjects/meetings/handleMyAgendas'))).followAgreedMeetings(),
    async () => (await insist(() => import('../features/invitations/RoomInvitationHelper'))).connectSignalR(),
    async () => (await insist(() => import('../subjects/meetings/followMeetings'))).followMeetings(),
    async () => (await insist(() => import('../subjects/hostFeed/LiveFeedHelper'))).connectSignalR(),
    async () =>
      (await insist(() => import('../features/exhibitors/presentations/livePresentations'))).followPresentations(),
    async () => (await insist(() => import('../subjects/surveys/submission/delivery'))).syncOfflineSurveyResponses(),
    async () => (await insist(() => import('../subjects/exhibitionMeetings/leftStands'))).startLeavingStands(),
    async () =>
      hasComponent('Agenda') &&
      (await insist(() => import('../features/agenda/item/acceptedTerms'))).followAcceptedTerms(),
    async () =>
      hasComponent('Gamification') &&
      (await insist(() => import('../subjects/rewards/triviaPoints'))).followTriviaPoints(),
    async () =>
      hasComponent('ScanContacts') &&
      (await insist(() => import('../features/meetingHub/contacts/exchange/sharedCards'))).sharedCards.start(),
  ]);
  // `launch` leaves the back button alone while a sign-in token stands in the address. This makes
  // up for it as soon as the token is gone.
  launchTokenDropped.fill([followBackButton]);
  // Reached without any sign-in too, so each handler must also work for a visitor who is not
  // signed in.
  connectionRegained.fill([
    // Without a network the attendee's own news aren't counted.
    addBadges,
    () => followSignInLink({ quietly: true }),
    // Whoever is signed in catches up with the live connection.
    async () => loggedIn() || (await programme()).catchUp(),
  ]);
  // The agenda can be listed many times. `preload` hands back the promise it already has, so only
  // the first listing fetches the two scripts, and a failed attempt is forgotten so that a later
  // one can try again.
  agendaListed.fill([
    async () => loggedIn() && (await import('../subjects/notes/SessionNotesHelper')).loadNotes(),
    // Most taps on such a list lead there.
    () => whenIdle().then(sessionPage.preload),
    () => whenIdle().then(forumPage.preload),
  ]);
  updateFailed.fill([async () => (await programme()).catchUp()]);
  // The second handler gets a flag with the moment and does nothing when it is false, so a change
  // that brings no new components asks nobody to sign in.
  eventChanged.fill([followOpening, (hasNewComponents) => hasNewComponents && checkForNewComponentsRequiringLogin()]);
  // The preferences are read only now, as they belong to the event that was opened. Without them
  // `addTrackingCode` gets undefined.
  eventOpened.fill([
    keepEventLink,
    () => addTrackingCode(getMobileAppPreferences()?.Analytics),
    () => everyFewMinutes(() => minutesPassed.reach()),
  ]);
  // `readAhead` waits for rest again before each script and each reading, so this moment only sets
  // it going.
  atRest.fill([readAhead]);
  signedInWithPassword.fill([() => processTrackingPoint('Sucessful sign on', getMyContactId())]);
  signInCompleted.fill([returnAfterSignIn, renewEventLink]);
  minutesPassed.fill([
    async () => {
      // If this rejects, the function ends here and `followOpening` is left out until the next
      // round.
      await (await programme()).lookForPublished();
      followOpening(); // not before: the organiser may have put the closing time off
    },
    addBadges,
  ]);
  // The badges are counted again for these two types alone: 'News' passes the test, while 'Agenda'
  // yields false and leaves them as they are.
  componentDataStored.fill([(type) => (type === 'News' || type === 'Alerts') && addBadges()]);

  audienceChanged.fill([registerDevice]);
  sessionEnding.fill([deleteDeviceRegistration]);
  pushReceived.fill([processNotification]);
  // Hands on whatever the moment brings, in the same order, so a change to its arguments concerns
  // only `onRewardPushed`.
  rewardPushed.fill([async (...push) => (await import('../subjects/rewards/announcements')).onRewardPushed(...push)]);
  eventCheckInConfirmed.fill([
    async () => (await import('../features/eventCheckIn/AutoEventCheckInHelper')).onConfirmed(),
  ]);
  connectionMessage.fill([
    async (...news) =>
      (await import('../features/meetingHub/person/connection/connectionNotice')).showConnectionMessage(...news),
    async (...news) => (await import('../features/meetingHub/scheduled/requestNotice')).onConnectionMessage(...news),
  ]);
  // Pausing and resuming import the same module, so `onResume` finds whatever state `onPause` left
  // in it.
  paused.fill([async () => (await import('../subjects/hostFeed/LiveFeedHelper')).onPause()]);
  resumed.fill([async () => (await import('../subjects/hostFeed/LiveFeedHelper')).onResume()]);
  // Wrapped, so that `goBack` gets 'phone' and nothing that the moment itself may pass.
  backPressed.fill([() => goBack('phone')]);
}

/** Most events have no help desk, and their attendees need no script for one. */
const hasComponent = (...types: string[]) => types.some((type) => getComponentsOf(type).length > 0);
