import type { InAppPurchase } from '../../../data/records/content';

/** What is on sale, how it is counted and what it comes to. */

/** Whether the row sells tickets at this moment. */
export function isOnSale(item: InAppPurchase, now: number) {
  const { FunctionId, HasNoCurrencyEnabled, EventTimeZoneVisibleFrom: from, EventTimeZoneVisibleTo: to } = item;
  return Boolean(FunctionId) && HasNoCurrencyEnabled !== true && !(from && now < from) && !(to && now > to);
}

/** Between none and the least that may be bought there is no step. */
export function countAfter(item: InAppPurchase, count: number, step: 1 | -1) {
  const least = item.MinimumTicketCount ?? 0;
  if (step < 0) return count > least ? count - 1 : 0;
  return count < (item.MaximumTicketCount ?? 0) ? Math.max(count + 1, least) : count;
}

/** The platform's payment statuses of fees that are still to be paid. */
const CHARGEABLE = [1, 256, 1024, 2048, 4096, 16_384, 131_072, 262_144];

interface Total {
  tickets: number;
  /** By currency code, in the order of the page. */
  amounts: Map<string, number>;
}

export function totalOf(choices: readonly { item: InAppPurchase; count: number }[]) {
  const total: Total = { tickets: 0, amounts: new Map() };
  for (const { item, count } of choices.filter(({ count }) => count > 0)) {
    const currency = item.CurrencyCode ?? '';
    const price = CHARGEABLE.includes(item.PaymentStatus ?? 0) ? (item.Amount ?? 0) : 0;
    total.tickets += count;
    total.amounts.set(currency, (total.amounts.get(currency) ?? 0) + count * price);
  }
  return total;
}

const AMOUNT = new Intl.NumberFormat('en-US', { minimumFractionDigits: 2, maximumFractionDigits: 2 });

/** "1,234.50 EUR", in every language. */
export const formatAmount = (amount: number, currency: string) => `${AMOUNT.format(amount)} ${currency}`.trim();

export const formatAmounts = ({ amounts }: Total) =>
  [...amounts].map(([currency, amount]) => formatAmount(amount, currency)).join(' + ');
