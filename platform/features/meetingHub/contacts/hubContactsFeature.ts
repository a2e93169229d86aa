/*
 * Answers the advanced search with the ids of matching contacts, and leaves a mail with one's
 * accepted connections in the mails of the notes feature. Both draw on contacts(), which is worked
 * out anew for each request and not kept from the start.
 */
import type { MeetingHubContact } from '../../../../src/data/records/meetings';
import type { Feature } from '../../../Feature';
import { READ } from '../../../storage/sharedAccess';
import { notesFeature } from '../../notes/notesFeature';
import { readJson } from '../../people/contactSettings';
import { meetingHubFeature } from '../meetingHubFeature';
import { findContacts } from './findContacts';

/** The meeting hub's list of people: who is found in it, and the mail with one's own contacts. */
export const hubContactsFeature: Feature = (event) => {
  const { content, publication, tokens } = event;
  const { MobileAppComponents } = content.configuration;

  /** As the others may see them: nobody is found by what they keep to themselves. */
  const contacts = () =>
    MobileAppComponents.filter(({ ComponentDataField }) => ComponentDataField === 'MeetingHubContacts').flatMap(
      ({ Id }) => publication.withPeopleShown('MeetingHubContacts', content.componentData[Id]) as MeetingHubContact[],
    );

  function connectedWith(contactId: string) {
    const connected = event.stateOf(meetingHubFeature).connections.of(contactId);
    const ids = connected.filter(({ connectionStatus }) => connectionStatus === 'Accepted');
    // One may be on either side of a connection, so both ids go in and one's own is taken out
    // below. People who are connected but not in the hub's list are left out there as well.
    const others = new Set(ids.flatMap(({ fromContactId, toContactId }) => [fromContactId, toContactId]));
    return contacts().filter(({ Id }) => Id !== contactId && others.has(Id));
  }

  return {
    attendeeStorage: { ScanContactsSasToken: tokens.ownTable('sc', READ) },
    componentStorage: {
      ScanContacts: { tableStorageUri: tokens.tableUri, scanContactsSasToken: tokens.pairTable('sc') },
    },
    rest: {
      'GET Component/GetContactIdsByAdvancedSearch': ({ parameters }) => ({
        contactIds: findContacts(contacts(), readJson(parameters, 'json')).map(({ Id }) => Id),
      }),
      'GET Component/ExportScannedContacts'({ account }) {
        // The filter drops what is missing: without an organisation the text is "Nurse" and not
        // "Nurse, ".
        const notes = connectedWith(account.details.Id).map(({ FirstName, LastName, Position, Organization }) => ({
          about: `${FirstName} ${LastName}`.trim(),
          text: [Position, Organization].filter(Boolean).join(', '),
        }));
        // With no accepted connections the mail is still added, with an empty list of notes.
        event.stateOf(notesFeature).mails.push({ kind: 'Contacts', to: account.email, subject: 'Contacts', notes });
        return { Successfull: true };
      },
    },
  };
};
