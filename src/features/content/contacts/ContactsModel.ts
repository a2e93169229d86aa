import { getMessage, isNative } from '../../../core/app';
import { openWindow } from '../../../core/device/documents';
import * as MessageBox from '../../../core/MessageBox';
import { isOnline } from '../../../core/offline/connection';
import { settings } from '../../../core/settings';
import type { Contact } from '../../../data/records/content';
import { Contacts } from '../../../data/stores/stores';
import type { Card } from '../../../navigation/cards/Card';
import { ListModel } from '../../../subjects/lists/ListModel';
import { showDocument, showPicture } from './openedPages';

/** The second tap of a double tap would open everything twice. */
const TAP_PAUSE_MS = 1000;
let lastTap = Number.NEGATIVE_INFINITY;

/** Whom to ask and where to find things: rows that open documents, links, places and pictures. */
export class ContactsModel extends ListModel<Contact> {
  constructor(card: Card) {
    super(card, Contacts);
  }

  override onTap(contact: Contact) {
    const now = performance.now();
    if (now - lastTap < TAP_PAUSE_MS) return;
    lastTap = now;
    const isCall = contact.Url?.startsWith('tel:'); // which needs no network, and may be urgent
    if (isCall || isOnline()) this.openContact(contact);
    else MessageBox.alert('', getMessage('YouNeedToBeOnlineToViewMoreInformation'));
  }

  private openContact(contact: Contact) {
    const address = contact.Url ?? '';
    switch (actionOf(contact)) {
      case 'Image':
        return isNative() ? openWindow(contact.CdnUri ?? '') : showPicture(contact, this.card);
      case 'Document':
        return isNative() ? openWindow(address, true) : showDocument(contact, this.card);
      case 'Url':
      case 'MapLink':
        return openWindow(address);
      case 'Map':
        return openWindow(`${settings.MapServiceUri}/search/?api=1&query=${encodeURIComponent(address)}`);
    }
  }
}

const ACTIONS = ['Document', 'Url', 'MapLink', 'Map'] as const;

/** What a tap on the row does, if anything. */
export function actionOf({ Label, Type }: Contact) {
  return Label === 'Image' ? Label : ACTIONS.find((action) => action === Type);
}
