/*
 * Takes an attendee through choosing a table in a real browser, from the card of functions to the
 * confirmed seat, with fetch replaced by a table of answers. A test changes answers between two
 * steps to let the platform's data move on behind the app's back, and reads from asked what the
 * app has requested. The connection to other devices is mocked as well, so that a test can send
 * its message at a chosen moment. The last two tests leave the pages out and use RequestedList
 * directly.
 */
import '../../../resources/styles.css';
import { render } from 'preact';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { page } from 'vitest/browser';
import { setAppConfiguration } from '../../core/app';
import type { MobileAppConfiguration } from '../../core/records';
import { Tables } from '../../data/stores/stores';
import { Card } from '../../navigation/cards/Card';
import { LayersView } from '../../ui/layers/LayersView';
import { Pages } from '../../ui/pages/Pages';
import { RequestedList } from './RequestedList';
import { TableAllocationsCard } from './TableAllocationsCard';

/** The attendee's other device tells that it has changed something. */
let hearOfChange: (told: object) => unknown;
vi.mock('../../core/hub/VirtualAttendeeConnectionHelper', () => ({
  follow({ on }: { on?: { favoriteItemsUpdated(told: object): unknown } }) {
    // Whoever follows last with handlers is the one that hearOfChange reaches, so a card opened
    // later in a test takes over from the first.
    if (on) hearOfChange = on.favoriteItemsUpdated;
    return () => {};
  },
  send: async () => {},
  whenConnected() {},
}));

const component = { Id: 'tables', Type: 'TableAllocation', Heading: 'Tables', ShowGuestNames: true };
const guest = { Id: 'ida', FirstName: 'Ida' };
const dinner = {
  Id: 'dinner',
  FunctionRegistrationId: 'dinner',
  Name: 'Dinner',
  AllowTableSelection: true,
  Guests: [guest],
};
const free = { Id: 'free', Name: 'Linden', Available: 1, Guests: [] };

/** What the platform answers, by action. Null stands for no answer that can be used. */
let answers: Record<string, object | null>;
/**
 * The last part of each requested path, in order, noted before the answer is sent and so also for
 * requests that fail.
 */
let asked: string[];

beforeEach(async () => {
  // Lists are also kept on the device, and a copy from the test before would show up in this one.
  localStorage.clear();
  setAppConfiguration({
    WebApiUri: location.origin,
    UserDetails: { Id: 'me', SessionId: 'session' },
    MobileAppComponents: [component],
  } as unknown as MobileAppConfiguration);
  asked = [];
  answers = {
    GetTableAllocations: [dinner],
    GetTables: [free],
    AllocateToTable: { ErrorMessage: null },
  };
  vi.stubGlobal('fetch', async (address: string) => {
    const { pathname, searchParams } = new URL(address);
    const action = pathname.split('/').pop() ?? '';
    asked.push(action);
    // Keeps a request on its way long enough for a test to do something in the meantime, such as
    // pressing again or sending a message from the other device.
    await new Promise((resolve) => setTimeout(resolve, 50));
    const answer = answers[action];
    const start = Number(searchParams.get('start'));
    // Lists are cut to the page that was asked for: start 100 and limit 100 give entries 100 to
    // 199. Without a limit the slice would be empty, since Number(null) is 0.
    const data = Array.isArray(answer) ? answer.slice(start, start + Number(searchParams.get('limit'))) : answer;
    return data ? Response.json({ data }) : new Response('<p>Welcome to our Wi-Fi', { status: 502 });
  });
  document.body.style.cssText = 'display: flex; flex-direction: column; height: 800px';
  openCard();
});

// A date set with vi.setSystemTime would otherwise stay in force for the tests that follow.
afterEach(() => void vi.useRealTimers());

/**
 * Can be called again within a test, once the answers have changed: the new card's id is the key
 * of Pages, so the old pages are replaced and not updated.
 */
function openCard() {
  const card = new Card({ id: crypto.randomUUID(), component }, TableAllocationsCard);
  card.shown.value = true;
  render(
    <>
      <Pages key={card.id} stack={card.stack} backLabel="Back" />
      <LayersView />
    </>,
    document.body,
  );
}

const press = (name: string | RegExp) => page.getByRole('button', { name }).click();
/**
 * Several pages of the stack can be in the document at once, and the last is the one on top.
 */
const goBack = () => page.getByRole('button', { name: 'Back' }).last().click();

/**
 * Goes from the function to its list of tables, to one table, and confirms. It returns without
 * waiting for the answer, so the change may still be on its way. The patterns begin with ^ so that
 * /^Linden/ finds the table in the list and not the button "Join Linden".
 */
async function join() {
  await press(/^Dinner/);
  await press(/^No table/);
  await press(/^Linden/);
  await press('Join Linden');
  await press('Yes');
}

it('sends one change, however often it is asked for while that is on its way', async () => {
  await join();
  const button = page.getByRole('button', { name: 'Join Linden' }).element();
  // A click on the element itself is delivered at once, where a locator's click would first wait
  // until the button can be pressed.
  if (button instanceof HTMLElement) button.click();
  await expect.element(page.getByRole('button', { name: 'Join Linden' })).not.toBeInTheDocument();
  await expect.poll(() => document.querySelector('dialog[open]')).toBeNull();
  expect(asked.filter((action) => action === 'AllocateToTable')).toHaveLength(1);
});

it('stays on the table when the seat has gone, and asks for the tables that are left', async () => {
  answers.AllocateToTable = { ErrorMessage: 'Full' };
  await join();
  await expect.element(page.getByText('The seats may have been taken')).toBeVisible();
  await press('OK');
  await expect.element(page.getByRole('button', { name: 'Join Linden' })).toBeVisible();
  // One request came from opening the list, the second follows the refusal.
  await expect.poll(() => asked.filter((action) => action === 'GetTables').length).toBe(2);
});

it('says that seats may be out of date until they have been read again', async () => {
  const before = answers.GetTableAllocations ?? null;
  const note = page.getByText('This page may be out of date');
  await press(/^Dinner/);
  // Taken away after the function has been read, so the change itself succeeds and only the
  // reading after it fails.
  answers.GetTableAllocations = null;
  await press(/^No table/);
  await press(/^Linden/);
  await press('Join Linden');
  await press('Yes');
  await expect.element(page.getByRole('button', { name: 'Join Linden' })).not.toBeInTheDocument();
  await expect.element(note).toBeVisible();
  answers.GetTableAllocations = before;
  await press('Refresh');
  await expect.element(note).not.toBeInTheDocument();
});

it('says so, too, when only the device’s own copy could be read', async () => {
  // Once the function is visible it has been read, and the next card has a copy to fall back on.
  await expect.element(page.getByRole('button', { name: /^Dinner/ })).toBeVisible();
  answers.GetTableAllocations = null;
  openCard();
  await press(/^Dinner/);
  await expect.element(page.getByText('This page may be out of date')).toBeVisible();
});

const invitation = { Id: 'asked', FirstName: 'Femke', FunctionRegistrationInvitedId: 'dinner', Status: 'Pending' };

/** Their answer is refused, and the platform doesn't say why. */
it.each([
  ['it was withdrawn', { TableInvitations: [{ ...invitation, Status: 'Canceled' }] }, 'has been withdrawn', false],
  ['it is gone', { TableInvitations: [] }, 'has been withdrawn', false],
  ['another device was faster', { TableInvitations: [{ ...invitation, Status: 'Accepted' }] }, 'already', false],
  ['the deadline has passed', { AllowTableSelection: false }, 'can’t be chosen', false],
  ['the table is full', {}, 'no longer available', true],
])('says why an invitation can’t be accepted when %s, and asks only about a note that is there', async (...given) => {
  // The change is laid over the invited function. Where it is empty the invitation is still
  // pending and the deadline open, which leaves the full table as the reason. In that case alone
  // the note can still be sent, so going back asks before it is lost.
  const [, change, reason, isAsked] = given;
  const invited = { ...dinner, TableInvitations: [invitation] };
  answers.GetTableAllocations = [invited];
  openCard();
  await press(/^Dinner/);
  await press(/^Femke/);
  await page.getByRole('textbox').fill('Gladly');
  answers.AcceptTableInvitation = { ErrorMessage: 'No' };
  // Set after the invitation was opened, so the app can learn of the change only by reading again
  // once its answer has been refused.
  answers.GetTableAllocations = [{ ...invited, ...change }];
  await press('Accept Invitation');
  await expect.element(page.getByRole('dialog')).toHaveTextContent(reason);
  await press('OK');
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument();
  await goBack();
  if (isAsked) await press('Leave');
  await expect.element(page.getByRole('heading', { name: 'Invitation', level: 1 })).not.toBeInTheDocument();
});

it('says why it can’t be accepted, too, when the other device tells of its answer in the same moment', async () => {
  answers.GetTableAllocations = [{ ...dinner, TableInvitations: [invitation] }];
  openCard();
  await press(/^Dinner/);
  await press(/^Femke/);
  answers.AcceptTableInvitation = { ErrorMessage: 'No' };
  answers.GetTableAllocations = [{ ...dinner, TableInvitations: [{ ...invitation, Status: 'Accepted' }] }];
  await press('Accept Invitation');
  // Waits for the request that comes after the refused answer. Until the answer itself has been
  // asked for, indexOf gives -1 and slice(-1) holds a single entry, so the wait can't end too
  // early.
  await vi.waitUntil(() => asked.slice(asked.indexOf('AcceptTableInvitation')).length > 1, { interval: 1 });
  // With 20 of the 50 milliseconds gone, the message arrives while the function is still being
  // read.
  await new Promise((resolve) => setTimeout(resolve, 20));
  hearOfChange({ ItemId: '' });
  await expect.element(page.getByRole('dialog')).toHaveTextContent('already');
  await press('OK');
});

it('offers no table after the deadline, and asks nothing about one', async () => {
  const deadline = Date.now() + 60_000;
  answers.GetTableAllocations = [{ ...dinner, EventTimeZoneAllowTableSelectionToDate: deadline }];
  openCard();
  await press(/^Dinner/);
  await press(/^No table/);
  await press(/^Linden/);
  await press('Join Linden');
  await expect.element(page.getByRole('button', { name: 'Yes' })).toBeVisible();
  // This moves the date from a minute before the deadline to a minute after it, but sets off no
  // timers. The visibilitychange event gives the app its occasion to look at the clock again.
  vi.setSystemTime(deadline + 60_000);
  document.dispatchEvent(new Event('visibilitychange'));
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument();
  await expect.element(page.getByRole('button', { name: 'Join Linden' })).not.toBeInTheDocument();
  await goBack();
  await expect.element(page.getByRole('button', { name: /^Linden/ })).not.toBeInTheDocument();
  expect(asked).not.toContain('AllocateToTable');
});

it('lets somebody’s guest see their seat, and change nothing', async () => {
  const seats = { Tables: [free], ChairAllocations: [{ Id: 'chair', TableId: free.Id, GuestId: guest.Id }] };
  answers.GetTableAllocations = [{ ...dinner, ...seats, GuestOf: true, FunctionGuestNamesMethod: 'MapToContact' }];
  openCard();
  await press(/^Dinner/);
  await expect.element(page.getByText('Linden')).toBeVisible();
  // Pages further down the stack are inert and would add their own buttons. On the page on top,
  // the one button left leads to the table and changes nothing.
  const buttons = document.querySelectorAll('.page:not([inert]) .page__content button');
  expect(Array.from(buttons, ({ textContent }) => textContent)).toEqual(['View My Table']);
});

it('goes back to the function when the seats were taken although no answer came', async () => {
  const seats = { Tables: [free], ChairAllocations: [{ Id: 'chair', TableId: free.Id, GuestId: guest.Id }] };
  await press(/^Dinner/);
  await press(/^No table/);
  // The request fails with a 502, yet the function read afterwards has a chair for the guest at
  // Linden. What counts is the seat found there, not the missing answer.
  answers.AllocateToTable = null;
  answers.GetTableAllocations = [{ ...dinner, ...seats }];
  await press(/^Linden/);
  await press('Join Linden');
  await press('Yes');
  await expect.element(page.getByRole('button', { name: 'Release my seats' })).toBeVisible();
  await expect.element(page.getByRole('button', { name: 'Join Linden' })).not.toBeInTheDocument();
  expect(document.querySelector('dialog[open]')).toBeNull();
});

it('takes a table on the plan that has come free since the list was read', async () => {
  const Shape = { X: 0, Y: 0, Width: 80, Height: 80, Geometry: 'M0 0H1V1H0Z' };
  answers.GetTablePlanData = { Tables: [{ TableId: 7, Text: 'Rowan', Available: 1, Shape }] };
  await press(/^Dinner/);
  await press(/^No table/);
  await expect.element(page.getByRole('button', { name: /^Linden/ })).toBeVisible();
  // Rowan is added only when the list is already on screen without it, so the plan's table 7 isn't
  // among the tables read so far and has to be asked for.
  answers.GetTables = [free, { Id: 7, Name: 'Rowan', Available: 1 }];
  await press('View Table Plan');
  await page.getByLabelText(/^Rowan \(/).click();
  await expect.element(page.getByRole('button', { name: 'Join Rowan' })).toBeVisible();
});

const timesAsked = (action: string) => asked.filter((other) => other === action).length;

// Both seeks begin while the first load is on its way. Three requests cover all 250 tables,
// including the search for 'none', which has to reach the end of the list before it can answer
// undefined; a page read twice would raise the count.
it('seeks a table on the pages of the list that are still to come, and discards none that is on its way', async () => {
  answers.GetTables = Array.from({ length: 250 }, (_, index) => ({ Id: `${index}` }));
  const { store } = new RequestedList(Tables, 'tables', {});
  const loading = store.load();
  expect(await Promise.all([store.seek('120'), store.seek('20')])).toEqual([{ Id: '120' }, { Id: '20' }]);
  await loading;
  expect(await store.seek('none')).toBeUndefined();
  expect(timesAsked('GetTables')).toBe(3);
});

// The first search fails, so the second asks again and succeeds. The third finds the same text
// already answered and sends nothing, which makes two requests for three searches.
it('searches for the same text again only after a failure', async () => {
  answers.GetTables = null;
  const list = new RequestedList(Tables, 'tables', {});
  for (const answer of [null, [free], [free]]) {
    answers.GetTables = answer;
    list.search('Linden');
    await expect.poll(() => list.store.isLoading).toBe(false);
  }
  expect(timesAsked('GetTables')).toBe(2);
});
