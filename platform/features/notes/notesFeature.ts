import type { Feature } from '../../Feature';

export const notesFeature: Feature = ({ tokens }) => ({
  attendeeStorage: { SessionNotesSasToken: tokens.table('sn'), EventNotesSasToken: tokens.table('en') },
});
