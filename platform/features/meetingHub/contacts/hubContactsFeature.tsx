/*
 * Serves the search in the hub's contacts, the mail with one's own contacts and the desk's
 * scanning of badges. A scan goes one of two ways: connecting changes the shared connections and
 * tells the other one through the hub, while exchanging cards writes a row to the "sc" table. The
 * mail reads from either place, depending on the component that asks for it.
 */
import { jsonOf } from '../../../../src/core/outsideData';
import { where } from '../../../../src/data/cloud/values';
import type { MeetingHubContact } from '../../../../src/data/records/meetings';
import type { ScanContact } from '../../../../src/data/records/people';
import { goalIdOf } from '../../../event/pages/leafHunt';
import type { Feature } from '../../../Feature';
import { READ } from '../../../storage/sharedAccess';
import { Refusal } from '../../../webServer';
import { gamificationFeature } from '../../gamification/gamificationFeature';
import { notesFeature } from '../../notes/notesFeature';
import { readJson } from '../../people/contactSettings';
import { connectionsFeature } from '../connectionsFeature';
import { BadgesSection } from './BadgesSection';
import { findContacts } from './findContacts';

const HUB_DATA = 'MeetingHubContacts';

/** The meeting hub's list of people: who is found in it, badges that are scanned, and the mail with one's contacts. */
export const hubContactsFeature: Feature = (event) => {
  const { content, hub, publication, storage, tokens } = event;
  const { MobileAppComponents } = content.configuration;

  /** As the others may see them: nobody is found by what they keep to themselves. */
  const contacts = () =>
    MobileAppComponents.filter(({ ComponentDataField }) => ComponentDataField === HUB_DATA).flatMap(
      ({ Id }) => publication.withPeopleShown(HUB_DATA, content.componentData[Id]) as MeetingHubContact[],
    );

  function connectedWith(contactId: string) {
    const connected = event.stateOf(connectionsFeature).connections.of(contactId);
    const accepted = connected.filter(({ connectionStatus }) => connectionStatus === 'Accepted');
    const both = new Set(accepted.flatMap(({ fromContactId, toContactId }) => [fromContactId, toContactId]));
    // Goes through the hub's list and not the connections, so the list's order stays and connected
    // people who aren't in it are left out.
    return contacts().filter(({ Id }) => Id !== contactId && both.has(Id));
  }

  // Reads back what exchangeCards writes: the partition is the owner of the cards, and each row
  // holds one card as JSON. Details that can't be read become a card without a name, which leads
  // to an empty note and not to a failed mail.
  async function cardsOf(contactId: string) {
    const rows = await storage.rows('sc', where`PartitionKey eq ${contactId}`);
    return rows.map(({ Details }) => jsonOf<ScanContact>(Details) ?? { Id: '' });
  }

  /** What the app of the one who scans does. */
  function connectByScan(as: string, whose: string) {
    const scanned = { fromContactId: as, toContactId: whose, connectionStatus: 'Accepted', isAttendeeAppScan: true };
    // Comes before the message, which has to carry the record that update returns and not the one
    // put together here.
    const connection = event.stateOf(connectionsFeature).connections.update(scanned, as);
    const said = { Type: 'ConnectionAccepted', Data: JSON.stringify(connection) };
    hub.send(`meetingHubConnection_${whose}`, 'meetingHubConnectionMessage', said);
  }

  // The card of "as" ends up with "whose": the partition is the receiver and the row is the giver,
  // so a repeat between the same two has the same keys.
  async function exchangeCards(as: string, whose: string) {
    const card = contacts().find(({ Id }) => Id === as);
    if (!card) throw new Refusal(404, 'No such attendee.');
    // If infoOf finds nobody, both are undefined. They still replace the card's own Email and
    // Mobile, and JSON.stringify then leaves them out.
    const { email: Email, mobileNumber: Mobile } = event.stateOf(connectionsFeature).infoOf(as) ?? {};
    const row = { PartitionKey: whose, RowKey: as, Details: JSON.stringify({ ...card, Email, Mobile }), Notes: '' };
    await storage.putRow({ prefix: 'sc', row: { ...row, DateScanned: new Date().toISOString() } });
    // Waits for the row, so a write that fails brings no points.
    const goal = goalIdOf('ContactScanExchangeContactInformation');
    await event.stateOf(gamificationFeature).game.addPoints(goal, whose, as);
  }

  return {
    attendeeStorage: { ScanContactsSasToken: tokens.ownTable('sc', READ) },
    componentStorage: {
      ScanContacts: { tableStorageUri: tokens.tableUri, scanContactsSasToken: tokens.shared('sc', 'pair') },
    },
    rest: {
      'GET Component/GetContactIdsByAdvancedSearch': ({ parameters }) => ({
        contactIds: findContacts(contacts(), readJson(parameters, 'json')).map(({ Id }) => Id),
      }),
      async 'GET Component/ExportScannedContacts'({ account, parameters }) {
        const { Id } = account.details;
        // False without a componentId or with an unknown one, and then the cards are mailed.
        const isHub =
          MobileAppComponents.find((component) => component.Id === parameters.get('componentId'))
            ?.ComponentDataField === HUB_DATA;
        const people = isHub ? connectedWith(Id) : await cardsOf(Id);
        // Names are optional on a card: with no last name, "Ada" stays "Ada".
        const notes = people.map(({ FirstName, LastName, Position, Organization }) => ({
          about: [FirstName, LastName].filter(Boolean).join(' '),
          text: [Position, Organization].filter(Boolean).join(', '),
        }));
        event.stateOf(notesFeature).mails.push({ kind: 'Contacts', to: account.email, subject: 'Contacts', notes });
        return { Successfull: true };
      },
    },
    section: () => <BadgesSection content={content} />,
    forms: {
      scanBadge(form) {
        const [as, whose] = [form.get('as') ?? '', form.get('whose') ?? ''];
        // Whatever isn't "exchange" connects.
        return form.get('do') === 'exchange' ? exchangeCards(as, whose) : connectByScan(as, whose);
      },
    },
  };
};
