/*
 * Runs the ticket page's model in a real browser, mostly without its page: rows go in through the
 * store, and the choices, total and requests are read back. The last test also draws the layers,
 * because it has to press the buttons of the mask and the message boxes. The configuration is
 * global, so each test sets it anew through openTickets before it makes a model.
 */
import { h, render } from 'preact';
import { expect, it, onTestFinished, vi } from 'vitest';
import { page } from 'vitest/browser';
import { setAppConfiguration } from '../../../core/app';
import type { MobileAppConfiguration } from '../../../core/records';
import type { InAppPurchase } from '../../../data/records/content';
import { Card } from '../../../navigation/cards/Card';
import { browserShell } from '../../../shell/browserShell';
import { useShell } from '../../../shell/shell';
import { LayersView } from '../../../ui/layers/LayersView';
import { InAppPurchasesModel } from './InAppPurchasesModel';

/**
 * Without UserDetails nobody is logged in, which is enough to choose tickets but not to order
 * them. The model is disposed of when the test ends, so its subscriptions don't run on into the
 * next one.
 */
function openTickets(UserDetails: object | null = null) {
  const event = { MobileAppPreferences: {}, MobileAppComponents: [], WebApiUri: location.origin, UserDetails };
  setAppConfiguration(event as unknown as MobileAppConfiguration);
  const component = { Id: 'tickets', Type: 'InAppPurchases', Heading: '' };
  const model = new InAppPurchasesModel(new Card({ id: 'tickets', component }, () => null));
  onTestFinished(() => model.dispose());
  return model;
}

const seat = { Id: 'seat', FunctionId: 'dinner', MaximumTicketCount: 4, Order: 1 } as InAppPurchase;

it('keeps what is chosen while the organiser changes the page, until the attendee leaves it', async () => {
  const model = openTickets();
  model.store.replace([seat]);
  model.choices.value[0]?.updateTicketCount(1);
  // The changed Amount makes a new offer, so the choices are rebuilt and the count of 1 is put
  // back by row Id. The text row has no FunctionId and gets no choice.
  model.store.replace([{ ...seat, Amount: 20 }, { Id: 'text', Text: 'See you there', Order: 2 } as InAppPurchase]);
  expect(model.choices.value.map(({ item, count }) => [item.Amount, count])).toEqual([[20, 1]]);
  // A count without typed guests is no reason to ask, so this goes through and clears the choice.
  expect(await model.mayLeave()).toBe(true);
  expect(model.total.value.tickets).toBe(0);
});

it('begins and ends a sale in front of those who wait, and keeps what they have chosen of the others', () => {
  const model = openTickets();
  // The full minute ahead is the border: "late" begins exactly on it, and "early" ends one
  // millisecond before it.
  const soon = Math.ceil(Date.now() / 60_000) * 60_000;
  const late = { ...seat, Id: 'late', EventTimeZoneVisibleFrom: soon };
  model.store.replace([seat, late, { ...seat, Id: 'early', EventTimeZoneVisibleTo: soon - 1 }]);
  const onSale = () => model.choices.value.map(({ item, count }) => [item.Id, count]);
  model.choices.value[0]?.updateTicketCount(1);
  expect(onSale()).toEqual([
    ['seat', 1],
    ['early', 0],
  ]);
  const clock = vi.spyOn(Date, 'now').mockReturnValue(soon);
  onTestFinished(() => clock.mockRestore());
  // Changing what Date.now returns notifies no signal. The event has to make the model look at the
  // clock again, and the new offer is expected at once.
  document.dispatchEvent(new Event('visibilitychange'));
  expect(onSale()).toEqual([
    ['seat', 1],
    ['late', 0],
  ]);
});

it('lets go of an order that hangs, and asks before it sends another', async () => {
  useShell(browserShell);
  render(h(LayersView, {}), document.body);
  // Never answers; the promise settles only by rejecting when the request's signal is aborted.
  const ask = vi.fn((_address: string, { signal }: RequestInit) => {
    return new Promise<Response>((_, reject) => signal?.addEventListener('abort', reject));
  });
  vi.stubGlobal('fetch', ask);
  onTestFinished(() => void vi.unstubAllGlobals());
  // An attendee is needed here, or onSubmit would stop before it sends anything.
  const model = openTickets({ Id: 'ida' });
  model.store.replace([seat]);
  model.choices.value[0]?.updateTicketCount(1);
  // Other requests may pass through the same stub, so only those for the order are counted.
  const ordersSent = () => ask.mock.calls.filter(([address]) => address.includes('InAppPurchase')).length;

  model.onSubmit();
  await page.getByRole('button', { name: 'Cancel' }).click();
  await expect.element(page.getByText('may have arrived all the same')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();
  // The cancelled order counts as unanswered, so the model asks first. As the question is left
  // open, the count below stays at 1.
  model.onSubmit();
  await expect.element(page.getByText('Send this one anyway?')).toBeVisible();
  expect(ordersSent()).toBe(1);
});
