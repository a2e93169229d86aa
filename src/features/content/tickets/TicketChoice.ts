/*
 * Holds the attendee's choice for a single row: a count and, where names are recorded, the texts
 * of as many guests. Steps and typing change the signals, toKeep and restore carry the state over
 * to another TicketChoice of the same row, and toSelection turns it into what is ordered.
 */
import { batch, signal } from '@preact/signals';
import { getUserDetails } from '../../../core/attendee';
import type { InAppPurchase } from '../../../data/records/content';
import { firstTextsOf, type GuestField, type GuestTexts, toGuest } from './guests';
import { countAfter } from './tickets';

export type KeptChoice = ReturnType<TicketChoice['toKeep']>;

/** How many tickets of one kind the attendee wants, and for whom. */
export class TicketChoice {
  private readonly chosen = signal(0);
  /** One for each ticket, where the organiser asks for names. */
  readonly guests = signal<readonly GuestTexts[]>([]);
  /**
   * A plain field, so setting it redraws nothing. Removing tickets doesn't reset it.
   */
  hasTypedGuests = false;

  constructor(readonly item: InAppPurchase) {}

  get count() {
    return this.chosen.value;
  }

  /**
   * Tries the step without taking it; at a limit countAfter returns the same count.
   */
  canStep(step: 1 | -1) {
    return countAfter(this.item, this.count, step) !== this.count;
  }

  updateTicketCount(step: 1 | -1) {
    const count = countAfter(this.item, this.count, step);
    // Guests who are already there keep their texts, and new ones get their first texts. With a
    // least of 3, one step up from 0 makes three guests, and one step down from 3 drops them all.
    const textsOf = (guest: number) => this.guests.peek()[guest] ?? firstTextsOf(this.item, guest, getUserDetails());
    // Batched so that nobody sees a count that doesn't match the number of guests.
    batch(() => {
      this.chosen.value = count;
      if (this.item.RecordGuestNames) this.guests.value = Array.from({ length: count }, (_, guest) => textsOf(guest));
    });
  }

  type(guest: number, field: GuestField, text: string) {
    this.hasTypedGuests = true;
    // Makes a new array and a new object for the changed guest, since a signal given the same
    // array would notify nobody.
    this.guests.value = this.guests.peek().map((texts, at) => (at === guest ? { ...texts, [field]: text } : texts));
  }

  toKeep() {
    return { count: this.count, guests: this.guests.value, hasTypedGuests: this.hasTypedGuests };
  }

  restore({ count, guests, hasTypedGuests }: KeptChoice) {
    batch(() => {
      this.chosen.value = count;
      this.guests.value = guests;
      this.hasTypedGuests = hasTypedGuests;
    });
  }

  /**
   * Guests is empty where no names are recorded, and NumberOfTickets alone carries the count.
   */
  toSelection(attendee: GuestTexts) {
    const { FunctionId, FunctionFeeTypeId: FeeTypeId, PaymentStatus } = this.item;
    const Guests = this.guests.peek().map((texts, guest) => toGuest(texts, guest, attendee));
    return { FunctionId, FeeTypeId, PaymentStatus, NumberOfTickets: this.count, Guests };
  }
}

export type InAppPurchaseSelection = ReturnType<TicketChoice['toSelection']>;
