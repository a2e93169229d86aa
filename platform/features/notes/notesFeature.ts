/*
 * Gives the app its tokens for two tables of notes.
 */
import type { Feature } from '../../Feature';

export const notesFeature: Feature = ({ tokens }) => ({
  attendeeStorage: { SessionNotesSasToken: tokens.ownTable('sn'), EventNotesSasToken: tokens.ownTable('en') },
});
