import { isNative } from '../../../core/app';
import { openWindow } from '../../../core/device/documents';
import type { Contact } from '../../../data/records/content';
import { Contacts } from '../../../data/stores/stores';
import type { Card } from '../../../navigation/cards/Card';
import { ListModel } from '../../../subjects/lists/ListModel';
import { openPicture, showDocument, showMap } from './openedPages';
import { takesTap } from './rowTaps';

/** Whom to ask and where to find things: rows that open documents, links, places and pictures. */
export class ContactsModel extends ListModel<Contact> {
  constructor(card: Card) {
    super(card, Contacts);
  }

  override onTap(contact: Contact) {
    const isCall = contact.Url?.startsWith('tel:'); // which needs no network, and may be urgent
    if (takesTap({ needsNetwork: !isCall })) this.openContact(contact);
  }

  private openContact(contact: Contact) {
    const address = contact.Url ?? '';
    switch (actionOf(contact)) {
      case 'Image':
        return openPicture(contact, this.card);
      case 'Document':
        return isNative() ? openWindow(address, true) : showDocument(contact, this.card);
      case 'Url':
      case 'MapLink':
        return openWindow(address);
      case 'Map':
        return showMap(contact, this.card);
    }
  }
}

const ACTIONS = ['Document', 'Url', 'MapLink', 'Map'] as const;

/** What a tap on the row does, if anything. */
export function actionOf({ Label, Type }: Contact) {
  return Label === 'Image' ? Label : ACTIONS.find((action) => action === Type);
}
