import '../../../resources/styles.css';
import { render } from 'preact';
import { beforeEach, expect, it, vi } from 'vitest';
import { page } from 'vitest/browser';
import { setAppConfiguration } from '../../core/app';
import type { MobileAppConfiguration } from '../../core/records';
import { Tables } from '../../data/stores/stores';
import { Card } from '../../navigation/cards/Card';
import { LayersView } from '../../ui/layers/LayersView';
import { Pages } from '../../ui/pages/Pages';
import { RequestedList } from './RequestedList';
import { TableAllocationsCard } from './TableAllocationsCard';

const component = { Id: 'tables', Type: 'TableAllocation', Heading: 'Tables', ShowGuestNames: true };
const guest = { Id: 'ida', FirstName: 'Ida' };
const free = { Id: 'free', Name: 'Linden', Available: 1, Guests: [] };

/** What the platform answers, by action. Null stands for no answer that can be used. */
let answers: Record<string, object | null>;
let asked: string[];

beforeEach(async () => {
  localStorage.clear();
  setAppConfiguration({
    WebApiUri: location.origin,
    UserDetails: { Id: 'me', SessionId: 'session' },
    MobileAppComponents: [component],
  } as unknown as MobileAppConfiguration);
  asked = [];
  answers = {
    GetTableAllocations: [
      { Id: 'dinner', FunctionRegistrationId: 'dinner', Name: 'Dinner', AllowTableSelection: true, Guests: [guest] },
    ],
    GetTables: [free],
    AllocateToTable: { ErrorMessage: null },
  };
  vi.stubGlobal('fetch', async (address: string) => {
    const { pathname, searchParams } = new URL(address);
    const action = pathname.split('/').pop() ?? '';
    asked.push(action);
    await new Promise((resolve) => setTimeout(resolve, 50));
    const answer = answers[action];
    const start = Number(searchParams.get('start'));
    const data = Array.isArray(answer) ? answer.slice(start, start + Number(searchParams.get('limit'))) : answer;
    return data ? Response.json({ data }) : new Response('<p>Welcome to our Wi-Fi', { status: 502 });
  });
  document.body.style.cssText = 'display: flex; flex-direction: column; height: 800px';
  const card = new Card({ id: crypto.randomUUID(), component }, TableAllocationsCard);
  card.shown.value = true;
  render(
    <>
      <Pages key={card.id} stack={card.stack} backLabel="Back" />
      <LayersView />
    </>,
    document.body,
  );
});

const press = (name: string | RegExp) => page.getByRole('button', { name }).click();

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
  await expect.poll(() => asked.filter((action) => action === 'GetTables').length).toBe(2);
});

it('says that seats may be out of date until they have been read again', async () => {
  const before = answers.GetTableAllocations ?? null;
  const note = page.getByText('This page may be out of date');
  await press(/^Dinner/);
  answers.GetTableAllocations = null;
  await press(/^No table/);
  await press(/^Linden/);
  await press('Join Linden');
  await press('Yes');
  await expect.element(note).toBeVisible();
  answers.GetTableAllocations = before;
  await press('Refresh');
  await expect.element(note).not.toBeInTheDocument();
});

it('finds a table on a page of the list that hasn’t come yet', async () => {
  answers.GetTables = Array.from({ length: 250 }, (_, index) => ({ Id: `${index}` }));
  const list = new RequestedList(Tables, 'tables', {});
  expect(await list.seek('120')).toEqual({ Id: '120' });
  expect(await list.seek('none')).toBeUndefined();
  expect(asked.filter((action) => action === 'GetTables')).toHaveLength(3);
});
