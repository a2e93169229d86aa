/*
 * Renders orders as HTML, for the buyer who pays and for a list of all orders. Both views share
 * the table of lines and the way totals are written. Nothing here changes an order: the payment
 * form only posts, and the next rendering follows the status it is given.
 */
import type { BoxOffice, Order, OrderLine } from './BoxOffice';

const money = (amount: number, currency: string) => `${amount.toFixed(2)} ${currency}`;

/**
 * Amounts are added per currency, as different currencies have no common sum. Lines of 50 EUR, 100
 * DKK and 30 EUR give '80.00 EUR + 100.00 DKK', in order of first appearance.
 */
function totalOf(lines: OrderLine[]) {
  const sums = new Map<string, number>();
  // Free lines are skipped, so they add no zero sum in their currency.
  for (const { amount, currency } of lines) if (amount) sums.set(currency, (sums.get(currency) ?? 0) + amount);
  return [...sums].map(([currency, amount]) => money(amount, currency)).join(' + ');
}

function OrderLines({ order }: { order: Order }) {
  return (
    <table style="margin-bottom: 1rem">
      {order.lines.map(({ name, count, amount, currency, guests }) => (
        <tr key={name}>
          <td>
            {`${count} × ${name}`}
            {guests.map(({ name, email }, position) => (
              <small key={position} style="display: block; color: #52606d">
                {[name, email].filter(Boolean).join(', ')}
              </small>
            ))}
          </td>
          <td style="text-align: right; vertical-align: top; white-space: nowrap">
            {amount ? money(amount, currency) : 'free'}
          </td>
        </tr>
      ))}
    </table>
  );
}

export function Payment({ order }: { order: Order }) {
  const isPaid = order.status === 'paid';
  return (
    <section>
      <h1>{isPaid ? 'Thank you' : 'Your order'}</h1>
      <OrderLines order={order} />
      {isPaid ? (
        <p>{`${totalOf(order.lines)} paid. You can close this window and go back to the app.`}</p>
      ) : (
        <form method="post">
          <p>This is a demonstration: no money moves.</p>
          <button type="submit">{`Pay ${totalOf(order.lines)}`}</button>
        </form>
      )}
      <p style="margin: 1rem 0 0">
        <small>{`Order ${order.id}`}</small>
      </p>
    </section>
  );
}

/**
 * Newest orders come first; `toReversed` makes a copy, so the box office's own list keeps its
 * order.
 */
export function OrdersSection({ boxOffice }: { boxOffice: BoxOffice }) {
  return (
    <section>
      <h2>Ticket orders</h2>
      {boxOffice.orders.length === 0 && <p>Nobody has ordered a ticket yet.</p>}
      {boxOffice.orders.toReversed().map((order) => (
        <details key={order.id} open>
          <summary>{`${boxOffice.buyerOf(order)?.Email}: ${totalOf(order.lines)} ${order.status}`}</summary>
          <OrderLines order={order} />
        </details>
      ))}
    </section>
  );
}
