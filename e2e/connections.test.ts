/*
 * Lets an attendee's phone and the organiser's page, which acts as another attendee, work on each
 * other: what one side does is looked for on the other. Both pages are opened once and carry their
 * state from test to test. The first test leaves Ida on the other's page, the second steps back
 * from it, and the third starts from the home screen.
 */
import type { Page } from 'playwright';
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { back, onTop, openVenue, press, type Venue } from './attendees';
import { arriveListening } from './listening';

vi.setConfig({ testTimeout: 60_000, hookTimeout: 60_000 });

let venue: Venue;
let ida: Page;
/** The organiser's page, on which they play Maren Holt. */
let maren: Page;

beforeAll(async () => {
  venue = await openVenue({ withoutCameras: true });
  maren = await venue.arrive(`${venue.platform.origin}/organiser`, {});
  await maren.locator('#anotherAttendee').getByRole('button', { name: 'Begin' }).click();
  ida = await arriveListening(venue, 'Ida', (id) => `meetingHubCall_${id}`);
});
afterAll(() => venue.close());

/**
 * Keeps to the section headed by Ida, so that a button of the same name elsewhere is not pressed.
 * It is a function because maren is set only in beforeAll.
 */
const withIda = () => maren.locator('section', { has: maren.getByRole('heading', { name: 'Ida Bruun' }) });
const act = (button: string) => withIda().getByRole('button', { name: button, exact: true }).click();
/**
 * Pages below may have tabs of the same name, so only the uppermost is searched.
 */
const tab = (name: string) => onTop(ida).locator('.personTab', { hasText: name });

it('unlocks what is for those who know each other, on both sides', async () => {
  await press(ida, 'Who’s Here');
  await ida.locator('#attendeeSearch').fill('Maren Holt');
  await ida.locator('.attendees .list__row').click();
  await tab('Notes').click();
  // The tab can be opened before the two are connected, but it explains itself instead of taking
  // notes.
  await ida.getByText('You can take notes about Maren Holt once they have accepted').waitFor();
  await press(ida, 'Request Connection');
  await press(ida, 'Yes');
  await act('Accept the connection');
  await ida.getByRole('dialog', { name: 'Connection Accepted' }).waitFor();
  await ida.getByPlaceholder('Add your notes here...').fill('Knows about <hedges>');
  await press(ida, 'Menu');
  await tab('Info').click();
  await ida.getByRole('tab', { name: 'Contact Details' }).click();
  await ida.getByText('maren-holt@example.com').waitFor();

  // Removed from the other side, so Ida's open page has to change without her doing anything. The
  // second request then goes the opposite way.
  await act('Remove');
  await ida.getByRole('button', { name: 'Request Connection' }).waitFor();
  await act('Ask for a connection');
  await ida.getByRole('dialog', { name: 'Connection Requested' }).getByRole('button', { name: 'Accept' }).click();
  await press(ida, 'Menu');
  await tab('Notes').click();
  // The note was written before the connection was removed and must be back with the new one. It
  // is polled because inputValue reads at once.
  await expect.poll(() => ida.getByPlaceholder('Add your notes here...').inputValue()).toBe('Knows about <hedges>');
});

it('brings messages wherever the attendee is, and their answer back', async () => {
  await back(ida);
  // Both are sent before Ida answers, and one notice has to show the two together.
  for (const text of ['Good morning!', 'Tea <i>or</i> coffee?']) {
    await withIda().getByPlaceholder('Message').fill(text);
    await act('Write');
  }
  const notice = ida.getByRole('dialog', { name: 'Instant Message' });
  await notice.getByText('Tea <i>or</i> coffee?').waitFor();
  await notice.getByText('Good morning!').waitFor();
  await notice.getByPlaceholder('Type a message').fill('Tea');
  await notice.getByRole('button', { name: 'Send' }).click();
  await notice.waitFor({ state: 'detached' });
  await withIda().getByText('Ida Bruun: Tea').waitFor();
});

it('leaves somebody alone who asks for it', async () => {
  await press(ida, 'Home');
  await press(ida, 'My Settings');
  await ida.locator('#dndField').check();
  await withIda().getByPlaceholder('Message').fill('Are you there?');
  await act('Write');
  await act('Video call');
  // The caller sees ringing as usual and is not told that Ida wants to be left alone.
  await withIda().getByText('Ringing').waitFor();
  await act('Cancel');
  await ida.locator('#dndField').uncheck();
  await act('Live chat');
  await ida.getByRole('dialog', { name: 'Live Chat Requested' }).waitFor();
  // The live chat is asked for after the setting is off again. Its dialog being the only one shows
  // that neither the message nor the call has brought up another.
  expect(await ida.getByRole('dialog').count()).toBe(1);
});
