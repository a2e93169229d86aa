/*
 * Hands out the tokens with which the app keeps notes in its tables, and reads those tables back
 * when an attendee exports them. An export turns the attendee's rows into pairs of subject and
 * text and adds them to a kept list, which the organiser's section shows in place of a sent mail.
 * The three exports share one function and differ in table, kind and how a row gets its subject.
 */
import { jsonOf, membersOf, textOf } from '../../../src/core/outsideData';
import { where } from '../../../src/data/cloud/values';
import type { Exhibitor } from '../../../src/data/records/exhibitors';
import type { Feature } from '../../Feature';
import { recordsOf } from '../../recordsOf';
import type { SignedInAction } from '../../rest/actions';
import { programmeOf } from '../programme/programmeOf';
import { type Mail, MailedNotesSection } from './MailedNotesSection';

/** Letters for read, add and update: a note about something is emptied, never deleted. */
const WITHOUT_DELETE = 'rau';

type Row = Record<string, unknown>;

/** The tables of the attendees' notes, and the mails that export them. No mail leaves this machine. */
export const notesFeature: Feature<{ mails: Mail[] }> = ({ tokens, storage, memory, content }) => {
  const kept = memory.keep('notes', { mails: [] as Mail[] });

  // The outer call fixes table, kind and subject at set-up; the action it returns runs at each
  // request.
  const exporting =
    (prefix: string, kind: Mail['kind'], aboutOf: (row: Row) => string): SignedInAction =>
    async ({ account, parameters }) => {
      // The partition is the attendee's id, which keeps other people's notes out. Emptied notes
      // are still rows here, so the next step drops those without text.
      const rows = await storage.rows(prefix, where`PartitionKey eq ${account.details.Id}`);
      const notes = rows.filter(({ Notes }) => Notes).map((row) => ({ about: aboutOf(row), text: String(row.Notes) }));
      kept.mails.push({ kind, to: account.email, subject: parameters.get('subject') ?? '', notes });
      return { Successfull: true };
    };

  // A session note's row key is the agenda item's id. A note outlives its session, hence the
  // substitute name.
  const sessionOf = ({ RowKey }: Row) =>
    programmeOf(content).find(({ AgendaItemId }) => AgendaItemId === RowKey)?.Name ?? 'A session that was removed';
  // Tries an exhibitor with the row's id, then the name inside the row's Details, then a general
  // word. With || an empty name falls through as well, which ?? would let stand.
  const partyOf = ({ RowKey, Details }: Row) =>
    recordsOf<Exhibitor>(content, 'Exhibitors').find(({ Id }) => Id === RowKey)?.Organization ||
    textOf(membersOf(jsonOf(Details)).Name) ||
    'A meeting';
  // An event note is about no particular thing, so its time is its subject: its own Date, or else
  // the row's Timestamp.
  const timeOf = (row: Row) => new Date(String(row.Date ?? row.Timestamp)).toUTCString();

  return {
    state: kept,
    attendeeStorage: {
      SessionNotesSasToken: tokens.ownTable('sn', WITHOUT_DELETE),
      EventNotesSasToken: tokens.ownTable('en'),
      MeetingNotesSasToken: tokens.ownTable('mn', WITHOUT_DELETE),
      MeetingHubNotesConfiguration: {
        ...tokens.namedTable('hubnotes'),
        SasToken: tokens.ownTable('hubnotes', WITHOUT_DELETE),
      },
    },
    rest: {
      'GET Component/ExportSessionNotes': exporting('sn', 'Session notes', sessionOf),
      'GET Component/ExportEventNotes': exporting('en', 'Event notes', timeOf),
      'GET Component/ExportMeetingNotes': exporting('mn', 'Meeting notes', partyOf),
    },
    section: () => <MailedNotesSection mails={kept.mails} />,
  };
};
