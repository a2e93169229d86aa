/*
 * Turns ticket selections sent as JSON into priced orders and finds them again for payment.
 * `order` parses the text, and `lineOf` matches each selection with an item on offer, letting
 * `isSold` judge time and count. Lines store the amount worked out at that moment, so a later
 * change of the offer leaves existing orders as they are.
 */
import { randomUUID } from 'node:crypto';
import type { InAppPurchase } from '../../../src/data/records/content';
import type { Account } from '../../EventContent';
import { TO_BE_PAID } from '../../event/pages/tickets';
import type { RunningEvent } from '../../RunningEvent';

export interface OrderLine {
  name: string;
  count: number;
  /** For all of the line's tickets. */
  amount: number;
  currency: string;
  guests: { name: string; email: string }[];
}

export interface Order {
  id: string;
  contactId: string;
  lines: OrderLine[];
  status: 'free' | 'to be paid' | 'paid';
}

/** Takes the attendees' orders. Prices and limits are the organiser's, whatever an app sends. */
export class BoxOffice {
  readonly orders: Order[];

  constructor(private readonly event: RunningEvent) {
    this.orders = event.memory.keep('tickets', { orders: [] as Order[] }).orders;
  }

  order({ details }: Account, componentId: string, selections: string) {
    const offer = this.event.content.componentData[componentId];
    // Component data that isn't a list counts as an empty offer, so every selection is refused.
    const wanted = parseList(selections).map((selection) => lineOf(selection, Array.isArray(offer) ? offer : []));
    const lines = wanted.filter((line) => line !== null);
    // Refused selections were dropped as null, so fewer lines than selections means that one
    // failed, and then the whole order does. Unreadable JSON ends here too, with no lines.
    if (lines.length === 0 || lines.length < wanted.length) return { ErrorMessage: 'These tickets are not on sale.' };

    const isFree = lines.every(({ amount }) => amount === 0);
    const id = randomUUID();
    this.orders.push({ id, contactId: details.Id, lines, status: isFree ? 'free' : 'to be paid' });
    // `find` takes this same id when the order is to be paid; a free order has nothing to pay and
    // gives null.
    return { ErrorMessage: null, OnlinePaymentDetailId: isFree ? null : id };
  }

  /** An order is shown to its buyer only. */
  find(id: string | null, token: string | null) {
    const order = this.orders.find((order) => order.id === id);
    // An unknown order and a wrong token both give undefined, so a caller can't tell them apart.
    return order && token && this.buyerOf(order)?.Token === token ? order : undefined;
  }

  buyerOf({ contactId }: Order) {
    return this.event.content.accounts.find(({ details }) => details.Id === contactId)?.details;
  }
}

type Members = Record<string, unknown>;

/**
 * Spreading turns an item such as null or 5 into an empty object, which can be destructured
 * without throwing.
 */
const listOf = (value: unknown): Members[] => (Array.isArray(value) ? value.map((item) => ({ ...item })) : []);

function parseList(json: string) {
  try {
    return listOf(JSON.parse(json));
  } catch {
    return [];
  }
}

function lineOf({ FunctionId, FeeTypeId, NumberOfTickets, Guests }: Members, offer: InAppPurchase[]): OrderLine | null {
  // Without the check for FunctionId, a selection lacking both ids could match an item that lacks
  // them too.
  const item = offer.find(
    (item) => FunctionId && item.FunctionId === FunctionId && item.FunctionFeeTypeId === FeeTypeId,
  );
  // A missing count becomes NaN, which `isSold` refuses as no integer.
  const count = Number(NumberOfTickets);
  if (!item || !isSold(item, count)) return null;
  return {
    name: `${item.FunctionName}, ${item.FunctionFeeTypeName}`,
    count,
    amount: item.PaymentStatus === TO_BE_PAID ? count * (item.Amount ?? 0) : 0,
    currency: item.CurrencyCode ?? '',
    guests: listOf(Guests).map(({ FirstName, LastName, Email }) => ({
      name: [FirstName, LastName].join(' ').trim(),
      email: String(Email ?? ''),
    })),
  };
}

function isSold(item: InAppPurchase, count: number) {
  const now = Date.now();
  // A missing start counts as long past, and a missing or zero end as now, so neither closes the
  // sale.
  const isOpen = now >= (item.EventTimeZoneVisibleFrom ?? 0) && now <= (item.EventTimeZoneVisibleTo || now);
  const least = item.MinimumTicketCount || 1;
  // The maximum is never below the minimum: with a minimum of 2 and no maximum, exactly 2 tickets
  // can be bought.
  return isOpen && Number.isInteger(count) && count >= least && count <= Math.max(item.MaximumTicketCount ?? 0, least);
}
