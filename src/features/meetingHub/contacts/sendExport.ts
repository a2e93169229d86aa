/*
 * Asks the platform to mail the scanned contacts and tells the attendee of success, refusal or
 * failure.
 */
import { getMessage } from '../../../core/app';
import { getMyContactId } from '../../../core/attendee';
import * as MessageBox from '../../../core/MessageBox';
import { tellFailure, underBriefMask } from '../../../core/waiting/underMask';
import { processTrackingPoint } from '../../../data/collectors/TrackingPointsCollector';
import * as rest from '../../../data/rest';

/** Has the platform mail the attendee their contacts, and says how it went. */
export async function sendExport(componentId: string) {
  const report = { what: 'Exporting contacts', text: 'Unable to export scanned contacts' };
  const mail = { componentId, subject: '', message: '', toAddress: '', toName: '' };
  // An empty reply becomes an empty object, so that it goes on to count as a refusal below and
  // isn't taken for a failed request.
  const ask = async () =>
    (await rest.get<{ Successfull?: unknown } | null>('Component/ExportScannedContacts', mail)) ?? {};
  const reply = await underBriefMask(ask, report);
  if (!reply) return;
  // Recorded before the reply is judged, so a refused export counts as well.
  processTrackingPoint('ContactsExported', getMyContactId());
  // Nothing but a real `true` passes: a missing field or the text 'true' is told as a refusal.
  if (reply.Successfull !== true) return tellFailure(report, 'The platform has refused');
  MessageBox.alert(
    getMessage('ExportContacts', 'Export'),
    getMessage('ScannedContactsEmailConfirmation', 'Your contacts will be emailed to you.'),
  );
}
