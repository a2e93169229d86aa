/*
 * Takes ticket orders over REST and serves the site that shows and settles them, both through one
 * BoxOffice. An order made by the first is found again by the second through its id and its
 * buyer's token.
 */
import type { Feature } from '../../Feature';
import { sitePage } from '../../sitePage';
import { BoxOffice } from './BoxOffice';
import { OrdersSection, Payment } from './orderViews';

const SITE = 'Payment';

/** Orders of tickets for functions, and the site on which they are paid. */
export const ticketsFeature: Feature<BoxOffice> = (event) => {
  const boxOffice = new BoxOffice(event);
  return {
    state: boxOffice,
    rest: {
      'GET Component/InAppPurchase': ({ account, parameters }) =>
        boxOffice.order(account, parameters.get('componentId') ?? '', parameters.get('inAppPurchases') ?? ''),
    },
    areas: {
      payment({ url, method }) {
        const { searchParams } = new URL(url);
        const order = boxOffice.find(searchParams.get('opdid'), searchParams.get('Token'));
        if (!order) return sitePage(SITE, <section>We know no such order of yours.</section>, 404);
        // This changes the order held by the box office, before rendering, so the reply already
        // thanks the buyer and the section shows it as paid.
        if (method === 'POST') order.status = 'paid';
        return sitePage(SITE, <Payment order={order} />);
      },
    },
    section: () => <OrdersSection boxOffice={boxOffice} />,
  };
};
