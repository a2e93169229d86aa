import type { Feature } from '../Feature';
import { breakoutFeature } from './breakout/breakoutFeature';
import { broadcastsFeature } from './broadcasts/broadcastsFeature';
import { chatFeature } from './chat/chatFeature';
import { checkInFeature } from './checkIn/checkInFeature';
import { documentsFeature } from './documents/documentsFeature';
import { eventSiteFeature } from './eventSite/eventSiteFeature';
import { exhibitorsFeature } from './exhibitors/exhibitorsFeature';
import { functionsFeature } from './functions/functionsFeature';
import { gamificationFeature } from './gamification/gamificationFeature';
import { hostFeature } from './host/hostFeature';
import { hostFeedFeature } from './hostFeed/hostFeedFeature';
import { leaderBoardFeature } from './leaderBoard/leaderBoardFeature';
import { leadsFeature } from './leads/leadsFeature';
import { livePollingFeature } from './livePolling/livePollingFeature';
import { liveQuestionsFeature } from './liveQuestions/liveQuestionsFeature';
import { connectionsFeature } from './meetingHub/connectionsFeature';
import { hubContactsFeature } from './meetingHub/contacts/hubContactsFeature';
import { meetingHubFeature } from './meetingHub/meetingHubFeature';
import { meetingsFeature } from './meetings/meetingsFeature';
import { messagesFeature } from './messages/messagesFeature';
import { notesFeature } from './notes/notesFeature';
import { outsideServicesFeature } from './outsideServices/outsideServicesFeature';
import { peopleFeature } from './people/peopleFeature';
import { personalNewsFeature } from './personalNews/personalNewsFeature';
import { phonesFeature } from './phones/phonesFeature';
import { pollsFeature } from './polls/pollsFeature';
import { presentationsFeature } from './presentations/presentationsFeature';
import { programmeFeature } from './programme/programmeFeature';
import { roomsFeature } from './rooms/roomsFeature';
import { signInFeature } from './signIn/signInFeature';
import { socialFeedFeature } from './socialFeed/socialFeedFeature';
import { socialWallFeature } from './socialWall/socialWallFeature';
import { starsFeature } from './stars/starsFeature';
import { streamsFeature } from './streams/streamsFeature';
import { supportFeature } from './support/supportFeature';
import { surveysFeature } from './surveys/surveysFeature';
import { seatingFeature } from './tables/seatingFeature';
import { tablesFeature } from './tables/tablesFeature';
import { ticketsFeature } from './tickets/ticketsFeature';
import { trackingFeature } from './tracking/trackingFeature';

/** In the order of their sections on the organiser's page. */
export const ALL_FEATURES: Feature[] = [
  programmeFeature,
  hostFeature,
  hostFeedFeature,
  functionsFeature,
  broadcastsFeature,
  presentationsFeature,
  personalNewsFeature,
  phonesFeature,
  checkInFeature,
  roomsFeature,
  chatFeature,
  socialWallFeature,
  messagesFeature,
  trackingFeature,
  signInFeature,
  breakoutFeature,
  documentsFeature,
  eventSiteFeature,
  exhibitorsFeature,
  gamificationFeature,
  leaderBoardFeature,
  leadsFeature,
  livePollingFeature,
  liveQuestionsFeature,
  connectionsFeature,
  meetingHubFeature,
  hubContactsFeature,
  meetingsFeature,
  notesFeature,
  peopleFeature,
  outsideServicesFeature,
  pollsFeature,
  socialFeedFeature,
  starsFeature,
  streamsFeature,
  supportFeature,
  surveysFeature,
  seatingFeature,
  tablesFeature,
  ticketsFeature,
];
