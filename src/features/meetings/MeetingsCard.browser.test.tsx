import '../../../resources/styles.css';
import { render } from 'preact';
import { beforeEach, expect, it, vi } from 'vitest';
import { page } from 'vitest/browser';
import { setAppConfiguration } from '../../core/app';
import type { MobileAppConfiguration } from '../../core/records';
import type { Meeting } from '../../data/records/meetings';
import { Card } from '../../navigation/cards/Card';
import { currentGroup, diaryOf } from '../../subjects/meetings/diary';
import { LayersView } from '../../ui/layers/LayersView';
import { MeetingsCard } from './MeetingsCard';

const asked: Meeting = { Id: 'asked', MeetingId: 'asked', IsMeeting: true, Name: 'Maeve', MeetingStatus: 'Requested' };
const sent = vi.fn<(action: string) => void>();
/** Until then the platform is silent about answers. */
let answer = () => {};

async function reply(address: string) {
  const action = new URL(address).pathname.split('/').at(-1) ?? '';
  if (action === 'GetGroupMembers') return [{ Id: 'me' }, { Id: 'nils' }];
  if (action === 'GetMeetings') return [asked];
  sent(action);
  return new Promise<void>((resolve) => (answer = resolve));
}

beforeEach(() => {
  localStorage.clear();
  vi.stubGlobal('fetch', async (address: string) => Response.json({ data: (await reply(address)) ?? null }));
  document.body.style.cssText = 'display: flex; flex-direction: column; height: 800px';
});

function open(chosen: string) {
  currentGroup.value = chosen;
  const component = {
    Id: `diary of ${chosen}`,
    Type: 'Meetings',
    Heading: 'My Meetings',
    EnableMeetingRequests: true,
    ShowMeetingsForAllGroupMembers: true,
  };
  setAppConfiguration({
    MobileAppPreferences: {},
    MobileAppComponents: [component],
    UserDetails: { Id: 'me' },
    WebApiUri: location.origin,
  } as unknown as MobileAppConfiguration);
  const card = new Card({ id: component.Id, component }, MeetingsCard);
  card.shown.value = true;
  render(
    <>
      <MeetingsCard key={chosen} card={card} />
      <LayersView />
    </>,
    document.body,
  );
  return diaryOf(component.Id);
}

const accept = page.getByRole('button', { name: 'Accept Meeting' });
const question = page.getByRole('dialog', { name: 'Accept Meeting' });

it('takes an answer to a request in the own diary only, and only one', async () => {
  open('nils');
  await expect.element(page.getByText('Maeve')).toBeVisible();
  expect(accept.query()).toBeNull();

  const diary = open('me');
  await accept.click();
  await expect.element(question).toBeVisible();
  diary.change(asked.Id, { MeetingStatus: 'Confirmed' }); // On the attendee's other device.
  await expect.poll(() => question.query()).toBeNull();
  expect(accept.query()).toBeNull();

  diary.change(asked.Id, asked);
  await accept.click();
  await page.getByRole('button', { name: 'Yes' }).click();
  await expect.element(accept).toBeDisabled();
  await expect.element(page.getByRole('button', { name: 'Decline Meeting' })).toBeDisabled();
  expect(sent.mock.calls).toEqual([['AcceptMeeting']]);
  answer();
});
