import { getMessage } from '../../../core/app';
import * as MessageBox from '../../../core/MessageBox';
import type { Notebook } from '../Notebook';

/** What pages have to know about the notes of one kind. Modules such as `SessionNotesHelper` tell it. */
export interface NotesKind {
  notebook: Notebook;
  mayTakeNotes(): boolean;
  signInText(): string;
  /** Has the notes mailed, where that is offered. */
  sendExport?(): unknown;
}

/** Answers `mayTakeNotes`, and tells whoever may not. */
export function checkMayTakeNotes({ mayTakeNotes, signInText }: Pick<NotesKind, 'mayTakeNotes' | 'signInText'>) {
  if (!mayTakeNotes()) MessageBox.alert(getMessage('Error', 'Error'), signInText());
  return mayTakeNotes();
}

/** Sends what waits, and brings the device's copy up to date. */
export async function loadNotesOf({ mayTakeNotes, notebook }: Pick<NotesKind, 'mayTakeNotes' | 'notebook'>) {
  if (!mayTakeNotes()) return;
  await notebook.start();
  await notebook.renew();
}
