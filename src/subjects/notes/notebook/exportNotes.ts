/*
 * Has the platform mail a notebook to its owner, under a mask and with a message about the
 * outcome. What waits on the device is sent first, and the export fails if that does not succeed,
 * since the mail is made from what the platform holds.
 */
import { getMessage } from '../../../core/app';
import { getUserDetails } from '../../../core/attendee';
import * as MessageBox from '../../../core/MessageBox';
import { tellFailure, underMask } from '../../../core/waiting/underMask';
import * as rest from '../../../data/rest';
import { escapeHtml } from '../../../ui/Markup';
import type { Notebook } from '../Notebook';

interface Export {
  notebook: Notebook;
  action: `Component/Export${string}`;
  componentId?: string;
  /** "{0}" stands for the attendee's address. */
  confirmation: string;
  failure: string;
}

/**
 * Shared by the exports of all kinds of notes: while one runs, another is turned away with false.
 */
let isExporting = false;

/** Has the platform mail the notes to the attendee, and says how it went. Answers whether the platform replied. */
export async function exportNotes(job: Export) {
  if (isExporting) return false;
  isExporting = true;
  const report = { what: 'Exporting notes', text: job.failure };
  const reply = await underMask(() => ask(job), report);
  isExporting = false;
  if (!reply) return false;

  if (reply.Successfull === true) {
    const address = escapeHtml(getUserDetails()?.Email ?? '');
    // A function as the replacement puts the address in literally; in a plain string, a "$&" would
    // be expanded.
    MessageBox.alert(
      getMessage('Success', 'Success'),
      job.confirmation.replace('{0}', () => address),
    );
  } else {
    tellFailure(report, 'The platform has refused');
  }
  return true;
}

/**
 * An empty reply becomes an object, so that it counts as a refusal and not as no reply.
 */
async function ask({ notebook, action, componentId }: Export) {
  if (!(await notebook.sendWaiting())) throw new Error('The mail would lack what still waits on the device');
  const mail = { subject: getMessage('Notes', 'Notes'), message: '', toAddress: '', toName: '', componentId };
  return (await rest.get<{ Successfull?: unknown } | null>(action, mail)) ?? {};
}
