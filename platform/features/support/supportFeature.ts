/*
 * Gives attendees tokens for the tables `lst` and `lscq`.
 */
import type { Feature } from '../../Feature';

export const supportFeature: Feature = ({ tokens }) => ({
  attendeeStorage: {
    LiveSupportTicketSasToken: tokens.table('lst'),
    LiveSupportContactQueueSasToken: tokens.table('lscq'),
  },
});
