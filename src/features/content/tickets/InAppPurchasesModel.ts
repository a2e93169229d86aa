import { batch, computed, signal } from '@preact/signals';
import { getMessage } from '../../../core/app';
import { getUserDetails } from '../../../core/attendee';
import * as MessageBox from '../../../core/MessageBox';
import { mayDiscard } from '../../../core/mayDiscard';
import { nowInSteps } from '../../../core/time/now';
import { followDraft } from '../../../data/drafts';
import type { InAppPurchase } from '../../../data/records/content';
import { InAppPurchases } from '../../../data/stores/stores';
import { confirmSecond, isUnanswered } from '../../../data/unanswered';
import type { Card } from '../../../navigation/cards/Card';
import { ListModel } from '../../../subjects/lists/ListModel';
import { openPicture } from '../contacts/openedPages';
import { takesTap } from '../contacts/rowTaps';
import { isEmail } from './guests';
import { checkOutToPayment, orderAt } from './InAppPurchasesHelper';
import { type InAppPurchaseSelection, type KeptChoice, TicketChoice } from './TicketChoice';
import { isOnSale, totalOf } from './tickets';

/** The ticket page: the organiser's rows, and what the attendee has chosen of those that sell. */
export class InAppPurchasesModel extends ListModel<InAppPurchase> {
  readonly rows = computed(() => this.store.groups.value.flatMap(({ items }) => items));
  private readonly onSale = computed(() => this.rows.value.filter((item) => isOnSale(item, nowInSteps())));
  readonly choices = signal<readonly TicketChoice[]>([]);
  readonly total = computed(() => totalOf(this.choices.value));
  /** The guest, counted from 0, whose address stopped the last order. */
  readonly invalidEmail = signal<{ choice: TicketChoice; guest: number } | null>(null);
  /** The mask doesn't hold keyboards back, and lifts before the platform's time is up. */
  readonly isOrdering = signal(false);
  private mayHaveOrdered = false;
  private wasLeftOrdering = false;
  private readonly draft: string;
  private isFollowed = false;

  constructor(card: Card) {
    super(card, InAppPurchases);
    this.draft = `tickets-${card.component.Id}`;
    // The same rows may be read again in the background, in the middle of somebody's choice.
    const offer = computed(() => JSON.stringify(this.onSale.value));
    this.endings.push(offer.subscribe(() => this.takeOffer()));
  }

  override onShow() {
    if (!this.wasLeftOrdering) this.startOver();
    return super.onShow();
  }

  /** An order that is still on its way may fail: what was chosen is there again then. */
  override onHide() {
    this.wasLeftOrdering = this.isOrdering.peek();
  }

  /** What was chosen when the app was killed can only be put back into its rows. */
  protected override async onOpened() {
    if (this.isFollowed) return;
    this.isFollowed = true;
    this.endings.push(followDraft(this.draft, { current: () => this.toKeep(), restore: (kept) => this.restore(kept) }));
    if (await isUnanswered(orderAt(this.card.component))) this.mayHaveOrdered = true;
  }

  override onTap(item: InAppPurchase) {
    if (takesTap() && item.Label === 'Image') openPicture(item, this.card);
  }

  async onSubmit() {
    this.invalidEmail.value = null;
    const selections = this.isOrdering.peek() ? [] : this.checkedSelections();
    if (selections.length === 0) return;
    this.isOrdering.value = true;
    try {
      if (!this.mayHaveOrdered || (await confirmSecond(secondText()))) await this.order(selections);
    } finally {
      this.isOrdering.value = false;
    }
  }

  /** Every visit starts over. What was chosen before it and couldn't be shown waits for the next. */
  readonly mayLeave = async () => {
    if (this.isOrdering.peek()) return true;
    const isWritten = this.choices.peek().some(({ count, hasTypedGuests }) => count > 0 && hasTypedGuests);
    const isLeaving = await mayDiscard(isWritten);
    if (isLeaving) this.startOver();
    return isLeaving;
  };

  /** By row. */
  private toKeep(): Record<string, KeptChoice> | null {
    const chosen = this.choices.value.filter(({ count }) => count > 0);
    return chosen.length > 0 ? Object.fromEntries(chosen.map((choice) => [choice.item.Id, choice.toKeep()])) : null;
  }

  private restore(kept: Record<string, KeptChoice>) {
    for (const choice of this.choices.peek()) {
      const before = kept[choice.item.Id];
      if (before && choice.count === 0) choice.restore(before);
    }
  }

  /** In the middle of somebody's choice the organiser may change a row, and a sale may begin or end. */
  private takeOffer() {
    const chosen = this.toKeep();
    batch(() => {
      this.startOver();
      if (chosen) this.restore(chosen);
    });
  }

  private startOver() {
    this.choices.value = this.onSale.peek().map((item) => new TicketChoice(item));
    this.invalidEmail.value = null;
  }

  /** None when the attendee has been shown what is missing. */
  private checkedSelections() {
    const chosen = this.choices.peek().filter(({ count }) => count > 0);
    const attendee = getUserDetails();
    if (!attendee) {
      const text = getMessage('PleaseLoginToBuyTickets', 'Please log in to buy tickets');
      if (chosen.length > 0) MessageBox.alert(getMessage('Error', 'Error'), text);
      return [];
    }
    for (const choice of chosen) {
      const wrong = choice.toSelection(attendee).Guests.find(({ Email }) => Email && !isEmail(Email));
      if (!wrong) continue;
      this.invalidEmail.value = { choice, guest: wrong.Order };
      return [];
    }
    return chosen.map((choice) => choice.toSelection(attendee));
  }

  private async order(selections: InAppPurchaseSelection[]) {
    const expectsPayment = [...this.total.peek().amounts.values()].some((amount) => amount > 0);
    const outcome = await checkOutToPayment(this.card.component, selections, { expectsPayment });
    if (outcome !== 'refused') this.mayHaveOrdered = outcome === 'unknown';
    if (outcome === 'ordered') this.startOver();
  }
}

const secondText = () =>
  getMessage('OrderMayHaveArrived', 'Your last order got no answer, but it may have arrived. Send this one anyway?');
