/*
 * Keeps the list of received cards and takes a card through scanning, completion and removal. A
 * scanned code is matched to a person, `processContact` stores the card, and the `tab` signal
 * leads to the list. Cards without an address are completed in the background: an effect finds
 * those whose connection is accepted, and `completing` asks for their details and updates the
 * store.
 */
import { effect, signal, untracked } from '@preact/signals';
import { getMessage } from '../../../../core/app';
import { scanCode } from '../../../../core/device/capture';
import { CatchUp } from '../../../../core/hub/CatchUp';
import * as MessageBox from '../../../../core/MessageBox';
import { carryOut } from '../../../../core/waiting/duties';
import type { ScanContact } from '../../../../data/records/people';
import { ScannedContacts } from '../../../../data/stores/stores';
import type { Card } from '../../../../navigation/cards/Card';
import { readAttendees } from '../../../../subjects/contacts/contacts';
import { ListModel } from '../../../../subjects/lists/ListModel';
import { getConnectionByContactId, isAccepted } from '../../../../subjects/meetingHub/MeetingHubHelper';
import { asShared } from '../../../../subjects/people/asShared';
import { findByCode, findHubContact } from '../scan/contactCode';
import { tellNotFound } from '../scan/scanMessages';
import { ExchangedCardPage } from './ExchangedCardPage';
import { completeCard, isCompleted, processContact, removeContact } from './ScanContactsHelper';
import { sharedDetails } from './unlockedDetails';

/** The cards that the attendee has got from others. */
export class ExchangedCardsModel extends ListModel<ScanContact> {
  readonly tab = signal('contacts');
  private readonly completing = new CatchUp(() => this.completeCards());

  constructor(card: Card) {
    super(card, ScannedContacts);
    this.endings.push(
      // Whoever holds out their code on another tab isn't told when it is scanned.
      carryOut({ while: () => this.tab.value !== 'contacts', run: () => () => this.catchUp() }),
      effect(() => {
        // Reading `unlockedCards` here ties the effect to the signals behind it, such as the
        // connections. What the completion itself reads is kept out by `untracked`, as it would
        // otherwise start the effect again too.
        if (this.unlockedCards().length > 0) untracked(() => this.completing.run());
      }),
      () => this.completing.stop(),
    );
  }

  override onTap(contact: ScanContact) {
    // The card is looked up when the page is drawn, not when the row is tapped, so details that
    // have arrived in between are shown.
    this.card.stack.push(() => (
      <ExchangedCardPage card={this.card} contact={this.store.latest(contact)} onRemove={() => this.remove(contact)} />
    ));
  }

  async scan() {
    const code = await scanCode({ actionPrompt: true });
    if (!code) return;
    const contact = await findScanned(code);
    if (!contact) return tellNotFound();
    // True stands for a new card only. Moving to 'contacts' sets off the catch-up from the
    // constructor, so the list needs no further call here; without a move, it has to be asked for.
    if (await processContact(contact)) this.tab.value = 'contacts';
    else this.catchUp(); // the other one may have scanned first
  }

  /** Scanned before the two were connected: the other one had yet to accept. */
  private unlockedCards() {
    // A card drops out once its `Email` is a text, even an empty one, and so isn't asked for
    // again.
    return this.store.records.filter((card) => !isCompleted(card) && isAccepted(getConnectionByContactId(card.Id)));
  }

  private async completeCards() {
    for (const card of this.unlockedCards()) {
      const details = await completeCard(card, sharedDetails(getConnectionByContactId(card.Id)));
      // A failure has been logged by then. The card stays as it was, and the loop goes on to the
      // next one.
      if (!details) continue;
      // `completeCard` has already written to the table; this brings the local copy in line.
      // Storing after each card keeps the finished ones if the loop is cut short.
      this.store.update(card.Id, details);
      await this.store.store();
    }
  }

  private async remove(contact: ScanContact) {
    const question = getMessage('RemoveContactConfirmation', 'Would you like to remove this contact?');
    if (!(await MessageBox.confirm(getMessage('Confirm', 'Confirm'), question))) return;
    // Noted before the deletion is awaited: if the attendee has left the page meanwhile, `back`
    // would close a different one.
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
  // Only the fields picked here enter the card. An `Email` in the record is not among them, so a
  // new card starts as not completed and gets its address through `completeCard`.
  const { FirstName, LastName, Position, Organization, State, Country, ...others } = asShared(found);
  const { Photo, SocialMedia, RegistrationTypeGroups } = others;
  const place = { Position, Organization, State, Country };
  return { Id: found.Id, FirstName, LastName, ...place, Photo, SocialMedia, RegistrationTypeGroups };
}
