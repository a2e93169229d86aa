/*
 * Runs the messages page and the send button in a real browser against a stubbed platform. The
 * tests steer the stub through shared variables: status and exchanged set the next answers, and
 * sent collects what was posted. Each test opens its page as a covering place, which LayersView
 * draws and the cleanup closes. The cases cover the badge, a conversation that grows while open,
 * and sending that fails or has an uncertain outcome.
 */
import '../../../../resources/styles.css';
import { h, render } from 'preact';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { page } from 'vitest/browser';
import { getAppConfiguration, setAppConfiguration } from '../../../core/app';
import { platformAnswered, platformIsSilent } from '../../../core/offline/connection';
import { badgeOf, fetchMessageCount } from '../../../navigation/MenuHelper';
import { CoveringPlace } from '../../../navigation/Place';
import { SendMessageButton } from '../../../subjects/messages/SendMessageButton';
import { LayersView } from '../../../ui/layers/LayersView';
import { MessagesPage } from './MessagesPage';

/**
 * The tags in the message are deliberate: the tests look for them as visible characters, so a
 * message has to be shown as text and not as markup.
 */
const hello = { Id: 'mateo', From: 'Mateo Romero', Subject: 'Attendee App Message', Message: 'Coffee <b>now</b>?' };
/**
 * Each of these keys is its own translation below, so the tests can look for the key instead of a
 * wording.
 */
const KEYS = ['SendMessage', 'MessageSentSuccessfully', 'PleaseEnterAMessage', 'UnableToSendMessage'];
/**
 * Exact matching keeps 'Send' from also finding 'SendMessage'. A regular expression still matches
 * part of a name.
 */
const press = (name: string | RegExp) => page.getByRole('button', { name, exact: true }).click();
let sent: object[];
let status: number;
let exchanged: object[];
let place: CoveringPlace | undefined;

beforeEach(() => {
  localStorage.clear();
  setAppConfiguration({
    WebApiUri: location.origin,
    TenantAlias: '',
    UserDetails: { Id: 'me', SessionId: 'session' },
    MobileAppPreferences: { EventId: '', ApplicationName: '', NavigationOption: '', EnableMessaging: 'Sponsors' },
    MobileAppComponents: [{ Id: 'post', Type: 'Messages', Heading: 'Messages' }],
    Messages: Object.fromEntries(KEYS.map((key) => [key, key])),
  });
  [sent, status, exchanged] = [[], 200, [hello]];
  // Answers 3 to an address containing 'Count' and a single conversation to any other. It reads
  // status and exchanged at call time, so a test can change them midway.
  vi.stubGlobal('fetch', async (address: string, { body }: RequestInit) => {
    // Only form posts are recorded, so requests of other kinds don't count as sent messages.
    if (body instanceof URLSearchParams) sent.push(Object.fromEntries(body));
    return Response.json({ data: address.includes('Count') ? 3 : [{ ...hello, Messages: exchanged }] }, { status });
  });
  render(<LayersView />, document.body);
});
afterEach(() => place?.close());

/**
 * Expects exactly one text box on the page, and leaves the answer dismissed so that the next step
 * can begin.
 */
async function send(text: string, answer: string) {
  await page.getByRole('textbox').click(); // not before the last box has gone
  await page.getByRole('textbox').fill(text);
  await press('Send');
  await expect.element(page.getByText(answer)).toBeVisible();
  await press('OK');
}

it('counts what is new until the list is read, and answers a conversation or writes to the organiser', async () => {
  await fetchMessageCount();
  // The count shows as text in the badge and as a number in the user details.
  expect([badgeOf('post'), getAppConfiguration()?.UserDetails?.Messages]).toEqual(['3', 3]);
  place = new CoveringPlace((place) => h(MessagesPage, { place, componentId: 'post' }));
  await press(/Mateo Romero/);
  // Opening the list has cleared the badge and stored '1', although the count request had answered
  // 3.
  expect([badgeOf('post'), localStorage.getItem('messageCount')]).toEqual(['', '1']);
  await send('Yes', 'MessageSentSuccessfully');
  await press('Message Organizer');
  // Waits until a single box is left, as send would otherwise find two.
  await expect.poll(() => document.querySelectorAll('textarea').length).toBe(1);
  await send('Help', 'MessageSentSuccessfully');
  // A message to the organiser goes out with an empty recipient.
  expect(sent).toMatchObject([
    { componentId: 'post', recipientId: 'mateo', message: 'Yes' },
    { recipientId: '', message: 'Help' },
  ]);
});

it('shows the answer that has come while the conversation is open', async () => {
  const component = { Id: 'Sponsors', Type: 'Sponsors' };
  place = new CoveringPlace((place) => h(SendMessageButton, { place, component, contactId: 'mateo', contact: {} }));
  await press('SendMessage');
  await expect.element(page.getByText('Coffee <b>now</b>?')).toBeVisible();
  // The stub now returns a second message, but the open page learns of it only when it asks again.
  exchanged = [hello, { ...hello, Message: 'Or tea?' }];
  // Going silent and then answering imitates a connection that returns, which should make the page
  // fetch the conversation.
  const returnOnline = () => {
    platformIsSilent();
    platformAnswered();
    return page.getByText('Or tea?').length;
  };
  await expect.poll(returnOnline).toBe(1); // the page follows it a moment after it is drawn
});

it('offers the form where the event allows it, and keeps a text that could not be sent', async () => {
  place = new CoveringPlace((place) =>
    ['Sponsors', 'Speakers'].map((Type) => (
      <SendMessageButton key={Type} place={place} component={{ Id: Type, Type }} contactId="mateo" contact={{}} />
    )),
  );
  // EnableMessaging names 'Sponsors' alone, so one button is expected for the two components. If
  // the speakers had one too, this press would be ambiguous.
  await press('SendMessage');
  await expect.element(page.getByText('Coffee <b>now</b>?')).toBeVisible();
  // An empty text is turned down before anything is sent, as the single entry in sent confirms
  // below.
  await send('', 'PleaseEnterAMessage');
  status = 400;
  await send('Hello', 'UnableToSendMessage');
  expect(sent).toMatchObject([{ componentId: 'Sponsors', recipientId: 'mateo' }]);
  await expect.element(page.getByRole('textbox')).toHaveValue('Hello');
  // After a 400 the message has plainly failed; after a 500 it may have arrived all the same, so
  // the next Send has to ask first.
  status = 500;
  await send('Hello', 'may have arrived');
  await expect.element(page.getByRole('textbox')).toHaveValue('Hello');
  status = 400; // says nothing about the one before
  await press('Send');
  await press('Yes');
  await expect.element(page.getByText('UnableToSendMessage')).toBeVisible();
  await press('OK');
  // The repeat was refused, which leaves the earlier doubt in place, so the question comes again.
  // No sends nothing, and the Send after it goes through without asking.
  await press('Send');
  await press('No');
  status = 200;
  await press('Send');
  await expect.element(page.getByText('MessageSentSuccessfully')).toBeVisible();
  // The four are the 400, the 500, the repeat after Yes and the final success.
  expect(sent.length).toBe(4);
});
