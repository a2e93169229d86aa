/*
 * Hands an event's apps the address and keys of the game's tables: reading keys for the component,
 * and for the attendee one made with the default rights.
 */
import type { Feature } from '../../Feature';
import { READ } from '../../storage/sharedAccess';

export const gamificationFeature: Feature = ({ tokens }) => ({
  attendeeStorage: { GamificationSasToken: tokens.table('gr') },
  componentStorage: {
    Gamification: {
      tableStorageUri: tokens.tableUri,
      gamificationSasToken: tokens.table('gr', READ),
      gamificationRankingSasToken: tokens.table('grl', READ),
      gamificationRedemptionSasToken: tokens.table('gpr', READ),
      gamificationLeaderBoardSasToken: tokens.table('swlb', READ),
    },
  },
});
