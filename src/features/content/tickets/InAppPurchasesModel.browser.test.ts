import { expect, it } from 'vitest';
import { setAppConfiguration } from '../../../core/app';
import type { MobileAppConfiguration } from '../../../core/records';
import type { InAppPurchase } from '../../../data/records/content';
import { Card } from '../../../navigation/cards/Card';
import { InAppPurchasesModel } from './InAppPurchasesModel';

it('keeps what is chosen while the organiser changes the page, until the attendee leaves it', async () => {
  setAppConfiguration({ MobileAppPreferences: {}, MobileAppComponents: [] } as unknown as MobileAppConfiguration);
  const component = { Id: 'tickets', Type: 'InAppPurchases', Heading: '' };
  const model = new InAppPurchasesModel(new Card({ id: 'tickets', component }, () => null));
  const seat = { Id: 'seat', FunctionId: 'dinner', MaximumTicketCount: 4, Order: 1 } as InAppPurchase;
  model.store.replace([seat]);
  model.choices.value[0]?.updateTicketCount(1);
  model.store.replace([{ ...seat, Amount: 20 }, { Id: 'text', Text: 'See you there', Order: 2 } as InAppPurchase]);
  expect(model.choices.value.map(({ item, count }) => [item.Amount, count])).toEqual([[20, 1]]);
  expect(await model.mayLeave()).toBe(true);
  expect(model.total.value.tickets).toBe(0);
  model.dispose();
});
