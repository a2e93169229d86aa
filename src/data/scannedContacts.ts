import { getAppConfiguration } from '../core/app';
import { getMyContactId, getUserDetails } from '../core/attendee';
import { jsonOf, membersOf } from '../core/outsideData';
import { eventTable } from './cloud/eventTable';
import { where } from './cloud/values';
import { ScanContact } from './records/people';

/**
 * The cards that attendees have exchanged. Each of the two has a row in their own partition, under the other's contact
 * id: with the other's card, and with what they have noted about them.
 */

declare module '../core/records' {
  interface MobileAppComponent {
    tableStorageUri?: string;
    scanContactsSasToken?: string;
  }
  interface UserDetails {
    /** For reading one's own. */
    ScanContactsSasToken?: string;
  }
}

interface ScannedContactEntity {
  /** The card as JSON text. */
  Details: string;
  Notes: string;
  DateScanned: string;
}

/** All components of the kind share one table. */
const exchange = () =>
  getAppConfiguration()?.MobileAppComponents.find(({ scanContactsSasToken }) => scanContactsSasToken);

export const mayExchangeCards = () => Boolean(exchange());

/** For writing. Throws when the platform gives no access. */
export const scannedContactsTable = (token = exchange()?.scanContactsSasToken) =>
  eventTable<ScannedContactEntity>('sc', token, { TableStorageUri: exchange()?.tableStorageUri });

export const myScannedContacts = () => where`PartitionKey eq ${getMyContactId()}`;

/** Rows whose card can't be read are left out. */
export async function readScannedContacts(): Promise<ScanContact[]> {
  const table = scannedContactsTable(getUserDetails()?.ScanContactsSasToken);
  const rows = await table.all({ condition: myScannedContacts(), columns: ['Details'] });
  return rows.flatMap(({ RowKey, Details }) => {
    const card = jsonOf(Details);
    return card instanceof Object ? [{ ...cardFrom(card), Id: RowKey }] : [];
  });
}

/** Other attendees' devices write them: what is of another kind than it should be is left out. */
function cardFrom(card: object) {
  const members = membersOf(card);
  const known = Object.entries(ScanContact.example).map(([name, example]) => {
    const value = members[name];
    if (Array.isArray(example)) return [name, Array.isArray(value) ? value.map(textsOf) : null];
    return [name, typeof value === 'string' ? value : null];
  });
  return Object.fromEntries(known);
}

const textsOf = (record: unknown) =>
  Object.fromEntries(Object.entries(membersOf(record)).filter(([, value]) => typeof value === 'string'));
