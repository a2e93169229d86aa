/*
 * Gives the app the storage addresses and access tokens for the wall and its leader board, and has
 * the hub relay two kinds of message. Both components get the same object.
 */
import type { Feature } from '../../Feature';
import { PORTAL_HUB } from '../../hub/Hub';
import { READ } from '../../storage/sharedAccess';

export const socialWallFeature: Feature = ({ hub, tokens }) => {
  // The leader board's table is the one for which `READ` is asked.
  const storage = {
    tableStorageUri: tokens.tableUri,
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
  return {
    hubs: { [PORTAL_HUB]: hub.relaying('eventStreamMessage', 'eventStreamTagMessage') },
    componentStorage: { SocialWall: storage, SocialLeaderBoard: storage },
  };
};
