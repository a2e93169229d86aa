/*
 * Holds the wording and the message boxes for a scanned code, from nobody found to a connection
 * made. A name is set between separate messages in a fixed order, so each wording has to fit
 * around it.
 */
import { getMessage } from '../../../../core/app';
import * as MessageBox from '../../../../core/MessageBox';
import type { Person } from '../../../../data/records/people';
import { nameOf } from '../../../../subjects/people/appearance';
import { isolate } from '../../../../ui/Markup';

/** What is said about somebody whose code was scanned. */

export const tellNotFound = () =>
  MessageBox.alert(getMessage('ScanningFailed', 'Scanning failed'), getMessage('ContactNotFound', 'Contact not found'));

/**
 * Only the text, because the caller chooses the box and its title.
 */
export const alreadyKnownText = (contact: Person) =>
  `${isolate(nameOf(contact))} ${getMessage('AlreadyInContacts', 'is already in your contacts')}`;

/**
 * With the texts given here and the name Ada it reads "Would you like to add Ada to your
 * Connections".
 */
export const confirmAdding = (contact: Person) =>
  MessageBox.confirm(
    getMessage('Confirm', 'Confirm'),
    [
      getMessage('WouldYouLikeToAdd', 'Would you like to add'),
      isolate(nameOf(contact)),
      getMessage('ToYourConnections', 'to your Connections'),
    ].join(' '),
  );

export const tellAdded = (contact: Person) =>
  MessageBox.alert(
    '',
    `${isolate(nameOf(contact))} ${getMessage('IsAddedToYourConnections', 'is added to your connections')}`,
  );
