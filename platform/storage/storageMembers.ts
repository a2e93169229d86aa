/*
 * Turns the tokens of one `StorageTokens` into two sets of settings: one for a signed-in attendee,
 * and one for components, keyed by their type. Both functions only arrange what `tokens` answers
 * and keep no state. Where `READ` is passed, the entry asks for reading alone; where it is left
 * out, `StorageTokens` decides what the token allows. The two sets overlap in some tables, so a
 * table renamed in one has to be renamed in the other.
 */
import { CHECK_IN_JOB } from '../checkIn/CheckIns';
import type { StorageTokens } from './StorageTokens';
import { READ } from './sharedAccess';

/** Storage access that every signed-in attendee gets. */
export function attendeeStorage(tokens: StorageTokens) {
  // What `tokens.queue` answers is spread, so its members stand directly beside the others at that
  // level, and a later member of the same name would replace an earlier one. One table may appear
  // twice with different access: "lepq" is asked for with `READ` under one name and without it
  // under the next.
  return {
    TableStorageUri: tokens.tableUri,
    TableStorageUriKelmora: tokens.tableUri,
    AppCommunicationsSasToken: tokens.table('ac', READ),
    AppCommunicationContactsSasToken: tokens.table('acc', READ),
    SessionNotesSasToken: tokens.table('sn'),
    EventNotesSasToken: tokens.table('en'),
    MeetingNotesSasToken: tokens.table('mn'),
    FavoritesTableSasToken: tokens.table('fav'),
    GamificationSasToken: tokens.table('gr'),
    LiveFeedSasToken: tokens.table('lf', READ),
    LiveQuestionSasToken: tokens.table('lq'),
    LiveQuestionRatingSasToken: tokens.table('lqv'),
    LiveSupportTicketSasToken: tokens.table('lst'),
    LiveSupportContactQueueSasToken: tokens.table('lscq'),
    LiveSupportChatSasToken: tokens.table('gc'),
    ScanContactsSasToken: tokens.table('sc'),
    FunctionConversationTableName: tokens.nameOf('conversations'),
    FunctionConversationSasToken: tokens.table('conversations'),
    StayOnlineConfiguration: tokens.writableTable('online'),
    MeetingHubNotesConfiguration: tokens.namedTable('hubnotes'),
    AudienceReactionConfiguration: tokens.namedTable('reactions'),
    BroadcastConfiguration: tokens.tableBySession('broadcasts'),
    BroadcastAttendeeConfiguration: tokens.tableBySession('bca'),
    BreakoutRoomBroadcastConfiguration: tokens.namedTable('roombroadcasts', READ),
    LivePollSettings: {
      LivePollQuestionConfiguration: tokens.namedTable('pollquestions', READ),
      LivePollAnswerConfiguration: tokens.namedTable('pollanswers', READ),
      LivePollResponseConfiguration: tokens.writableTable('pollresponses'),
    },
    ExhibitionTableStorageConfiguration: {
      ExhibitionFaqSasToken: tokens.table('faq'),
      ExhibitionFaqRankingToken: tokens.table('faqr'),
      ExhibitionMeetingSasToken: tokens.table('vmem'),
      ExhibitionRepresentativeSasToken: tokens.table('vmer'),
      ExhibitionPresentationAttendeeSasToken: tokens.table('vmep', READ),
      ExhibitionPresentationParticipantSasToken: tokens.table('vepp'),
      ExhibitionPresentationQuestionSasToken: tokens.table('lepq', READ),
      ExhibitionPresentationQuestionWriteSasToken: tokens.table('lepq'),
      ...tokens.queue('ExhibitionPresentation', 'exhibition-presentations'),
    },
    KelmoraAppServiceSettings: {
      CheckInAttendeeJobType: CHECK_IN_JOB,
      ...tokens.queue('ExpressBackgroundJob', 'background-jobs'),
      ...tokens.queue('ExhibitionMeeting', 'exhibition-meetings'),
    },
    ...tokens.queue('Notifications', 'notifications'),
    ...tokens.queue('TrackingPoints', 'tracking-points'),
    ...tokens.queue('Quenvo', 'viewings'),
    ...tokens.queue('FunctionConversation', 'function-conversations'),
  };
}

/** Storage access that a component's own record carries, by the component's type. */
export function componentStorage(tokens: StorageTokens): Record<string, Record<string, string>> {
  // Component records start their member names in lower case, unlike the attendee's settings,
  // where the same address is `TableStorageUri`.
  const tableStorageUri = tokens.tableUri;
  // Made once because two component types carry it. They share this one object, so a change to it
  // through one entry would show in the other. Both blob addresses are the same.
  const socialWall = {
    tableStorageUri,
    blobStorageUri: tokens.blobUri,
    cdnBlobStorageUri: tokens.blobUri,
    socialWallBlobSasToken: tokens.container('swb'),
    socialWallPostSasToken: tokens.table('swp'),
    socialWallModeratePostSasToken: tokens.table('swm'),
    socialWallCommentSasToken: tokens.table('swc'),
    socialWallModerateCommentSasToken: tokens.table('swcm'),
    socialWallLikeSasToken: tokens.table('swl'),
    socialWallTagSasToken: tokens.table('swt'),
    socialWallLeaderBoardSasToken: tokens.table('swlb', READ),
  };
  // The keys have to match the component types exactly; a type without an entry gives undefined,
  // though the return type doesn't say so. "gr" is asked for with `READ` here, but without it in
  // `attendeeStorage`.
  return {
    SocialWall: socialWall,
    SocialLeaderBoard: socialWall,
    Gamification: {
      tableStorageUri,
      gamificationSasToken: tokens.table('gr', READ),
      gamificationRankingSasToken: tokens.table('grl', READ),
      gamificationRedemptionSasToken: tokens.table('gpr', READ),
      gamificationLeaderBoardSasToken: tokens.table('swlb', READ),
    },
    ScanContacts: { tableStorageUri, scanContactsSasToken: tokens.table('sc') },
  };
}
