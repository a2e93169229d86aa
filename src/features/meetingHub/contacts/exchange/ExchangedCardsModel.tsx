import { signal } from '@preact/signals';
import { getMessage } from '../../../../core/app';
import { scanCode } from '../../../../core/device/capture';
import * as MessageBox from '../../../../core/MessageBox';
import type { ScanContact } from '../../../../data/records/people';
import { ScannedContacts } from '../../../../data/stores/stores';
import type { Card } from '../../../../navigation/cards/Card';
import { readAttendees } from '../../../../subjects/contacts/contacts';
import { ListModel } from '../../../../subjects/lists/ListModel';
import { asShared } from '../../../../subjects/people/asShared';
import { findByCode, findHubContact } from '../scan/contactCode';
import { tellNotFound } from '../scan/scanMessages';
import { ExchangedCardPage } from './ExchangedCardPage';
import { processContact, removeContact } from './ScanContactsHelper';

/** The cards that the attendee has got from others. */
export class ExchangedCardsModel extends ListModel<ScanContact> {
  readonly tab = signal('contacts');

  constructor(card: Card) {
    super(card, ScannedContacts);
  }

  override onTap(contact: ScanContact) {
    this.card.stack.push(() => (
      <ExchangedCardPage card={this.card} contact={contact} onRemove={() => this.remove(contact)} />
    ));
  }

  async scan() {
    const code = await scanCode({ actionPrompt: true });
    if (!code) return;
    const contact = await findScanned(code);
    if (!contact) return tellNotFound();
    if (!(await processContact(contact))) return;
    this.tab.value = 'contacts';
    await this.renew();
  }

  private async remove(contact: ScanContact) {
    const question = getMessage('RemoveContactConfirmation', 'Would you like to remove this contact?');
    if (!(await MessageBox.confirm(getMessage('Confirm', 'Confirm'), question))) return;
    const page = this.card.stack.top;
    if (!(await removeContact(contact))) return;
    if (this.card.stack.top === page) this.card.stack.back();
    await this.renew();
  }
}

/** The meeting hub knows the numbers on the badges; an event without one has its list of attendees. */
async function findScanned(code: string): Promise<ScanContact | undefined> {
  const known = await findHubContact(code);
  const contacts = known ? [known] : await readAttendees();
  const found = findByCode(code, contacts);
  if (!found) return;
  const { FirstName, LastName, Position, Organization, State, Country, ...others } = asShared(found);
  const { Photo, SocialMedia, RegistrationTypeGroups } = others;
  const place = { Position, Organization, State, Country };
  return { Id: found.Id, FirstName, LastName, ...place, Photo, SocialMedia, RegistrationTypeGroups };
}
