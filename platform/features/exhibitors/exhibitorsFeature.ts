/*
 * Gives the attendee's app its tokens for the exhibition tables and queues, and has the portal hub
 * relay two kinds of presentation message. It keeps no state and handles no requests.
 */
import type { Feature } from '../../Feature';
import { PORTAL_HUB } from '../../hub/Hub';
import { READ } from '../../storage/sharedAccess';

/**
 * The table 'lepq' is handed out under two names, once with READ and once without, so the app uses
 * separate tokens for fetching questions and for asking them.
 */
export const exhibitorsFeature: Feature = ({ hub, tokens }) => ({
  hubs: {
    [PORTAL_HUB]: {
      ...hub.relaying('exhibitionPresentationParticipantUpdated'),
      ...hub.relayingOwn('presentationParticipantHandRaised'),
    },
  },
  attendeeStorage: {
    ExhibitionTableStorageConfiguration: {
      ExhibitionFaqSasToken: tokens.table('faq'),
      ExhibitionFaqRankingToken: tokens.table('faqr'),
      // One token for all stands, whose waiting attendees count each other: a room token in it is a `personalToken`.
      ExhibitionMeetingSasToken: tokens.table('vmem', 'rau'),
      ExhibitionRepresentativeSasToken: tokens.table('vmer'),
      ExhibitionPresentationAttendeeSasToken: tokens.table('vmep', READ),
      ExhibitionPresentationParticipantSasToken: tokens.table('vepp'),
      ExhibitionPresentationQuestionSasToken: tokens.table('lepq', READ),
      ExhibitionPresentationQuestionWriteSasToken: tokens.table('lepq'),
      ...tokens.queue('ExhibitionPresentation', 'exhibition-presentations'),
    },
    KelmoraAppServiceSettings: tokens.ownQueue('ExhibitionMeeting', 'exhibition-meetings'),
  },
});
