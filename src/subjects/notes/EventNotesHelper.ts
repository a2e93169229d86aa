/*
 * Sets up the notebook for notes about the event as a whole, and their export by mail. One token
 * from the attendee's details both opens the table and decides whether notes may be taken.
 */
import { getMessage } from '../../core/app';
import { getUserDetails } from '../../core/attendee';
import { eventTable } from '../../data/cloud/eventTable';
import { Notebook } from './Notebook';
import { exportNotes } from './notebook/exportNotes';

/** As many notes as the attendee likes, about the event as a whole. */

declare module '../../core/records' {
  interface UserDetails {
    EventNotesSasToken?: string;
  }
}

export const notebook = new Notebook({
  outbox: 'unsentEventNotes',
  data: 'EventNotes',
  // The notebook calls this at each read and write, so it uses the token of that moment.
  table: () => eventTable('en', getUserDetails()?.EventNotesSasToken),
  isDated: true,
});

export const mayTakeNotes = () => Boolean(getUserDetails()?.EventNotesSasToken);

export const sendExport = (componentId: string) =>
  exportNotes({
    notebook,
    action: 'Component/ExportEventNotes',
    componentId,
    confirmation: getMessage('EventNotesEmailConfirmation', 'Your event notes will be emailed to {0}'),
    failure: 'Unable to export event notes',
  });
