/*
 * Checks that questions, notices and buttons between two attendees keep up with a connection that
 * changes elsewhere. Each test sets `connections` as news from the platform would, and reads which
 * dialogs are open. Requests go to a replaced `fetch` that records their names in `asks` and stays
 * pending until the test calls `answer`. So a test can hold the app in the moment between a
 * request and its result.
 */
import { render } from 'preact';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { page } from 'vitest/browser';
import { setAppConfiguration } from '../../core/app';
import type { ConnectionNews } from '../../core/hub/hubEvents';
import type { MobileAppConfiguration } from '../../core/records';
import { storeComponentData } from '../../data/ComponentDataHelper';
import type { MeetingHubConnection } from '../../data/records/meetings';
import { Card } from '../../navigation/cards/Card';
import { connections } from '../../subjects/meetingHub/MeetingHubHelper';
import { LayersView } from '../../ui/layers/LayersView';
import { ConnectButtons } from './person/connection/ConnectButtons';
import { showConnectionMessage } from './person/connection/connectionNotice';
import { ContactDetails } from './person/info/ContactDetails';
import { PersonModel } from './person/PersonModel';
import { MeetingRequest } from './scheduled/MeetingRequest';
import { onConnectionMessage } from './scheduled/requestNotice';

const MATEO = { Id: 'mateo', FirstName: 'Mateo', LastName: 'Romero' };
/**
 * Mateo is the one who asks, and "ida" is the attendee using the app, as `UserDetails` below has
 * it.
 */
const asked: MeetingHubConnection = {
  connectionId: 'pair',
  fromContactId: 'mateo',
  toContactId: 'ida',
  connectionStatus: 'Pending',
};
const connected: MeetingHubConnection = { ...asked, connectionStatus: 'Accepted' };
/**
 * A meeting in 2060 doesn't run out while the tests do. Only the status and the start vary; the
 * end stays at 12:00.
 */
const meeting = (
  scheduledMeetingStatus: MeetingHubConnection['scheduledMeetingStatus'],
  time = '10:00',
): MeetingHubConnection => ({
  ...connected,
  scheduledMeetingStatus,
  scheduledMeetingDateTime: `2060-06-14T${time}:00Z`,
  scheduledMeetingEndDateTime: '2060-06-14T12:00:00Z',
});

/** What the platform is asked. It answers when the test says so. */
let asks: string[];
/**
 * Contact details are fetched by themselves once the two are connected. Leaving that out keeps
 * only the requests that change something.
 */
const changes = () => asks.filter((action) => action !== 'GetMeetingHubContactInfo');
/**
 * Belongs to the latest request: each `fetch` replaces it, so an earlier one can't be answered any
 * more.
 */
let answer: (data: object) => void;
let person: PersonModel;

beforeEach(async () => {
  asks = [];
  vi.stubGlobal('fetch', (address: string) => {
    // Keeps what follows the last slash of the path, such as "UpdateConnection".
    asks.push(new URL(address).pathname.replace(/.*\//, ''));
    return new Promise((resolve) => {
      answer = (data) => resolve(Response.json({ data }));
    });
  });
  const hub = { Id: 'hub', Type: 'ScanContacts', ComponentDataField: 'MeetingHubContacts' };
  // The one date offered for meetings. A test below picks it as "Monday Jun 14".
  const component = { ...hub, Heading: 'Meet', ScheduledMeetingUtcDateOptions: ['2060-06-14T00:00:00Z'] };
  setAppConfiguration({
    WebApiUri: location.origin,
    MobileAppComponents: [component],
    MobileAppPreferences: { EventId: 'event' },
    UserDetails: { Id: 'ida', PreferredTimezone: '' },
  } as unknown as MobileAppConfiguration);
  await storeComponentData('MeetingHubContacts-hub', JSON.stringify([MATEO]));
  // The signal is shared by the whole module, so what the previous test put there has to go before
  // anything is drawn.
  connections.value = [];
  const place = new Card({ id: 'card', component }, () => null);
  person = new PersonModel({ contact: MATEO, place, entry: undefined, tab: undefined, inRoom: false });
  render(
    <>
      <Standing />
      <LayersView />
    </>,
    document.body,
  );
});

// What a test has left on the screen would ask the platform during the next one.
afterEach(() => render(null, document.body));

/** Their page, as far as it follows what the two have to do with each other. */
function Standing() {
  // Reading the signal while drawing makes the component follow it, so the tests need not render
  // again.
  const connection = person.connection.value;
  return (
    <>
      <ConnectButtons person={person} />
      <ContactDetails person={person} />
      {connection && <MeetingRequest connection={connection} other={MATEO} />}
    </>
  );
}

/**
 * A dialog on its way out may still be open in the document, so those marked as leaving don't
 * count.
 */
const titles = () =>
  Array.from(document.querySelectorAll('dialog[open]:not(.sheet--leaving)'), (dialog) => dialog.ariaLabel);
/**
 * Without `exact`, "Decline" would also match "Decline Request".
 */
const press = (name: string) => page.getByRole('button', { name, exact: true }).click();
/**
 * The connection is set first, as a notice about an outdated state would have no reason to stay.
 * Both handlers hear all news, and the tests expect one dialog from the two.
 */
const tell = async (type: ConnectionNews, connection: MeetingHubConnection) => {
  connections.value = [connection];
  await Promise.all([showConnectionMessage(type, connection), onConnectionMessage(type, connection)]);
};

/** With nothing new in it. The platform may write its time in another way. */
const readAnew = (connection: MeetingHubConnection): MeetingHubConnection => ({
  ...connection,
  scheduledMeetingDateTime: connection.scheduledMeetingDateTime?.replace('Z', '+00:00'),
});

const changed = 'MeetingHubScheduledMeetingUpdated';
const requested = meeting('FromContactRequesting');

// Each row has the dialog's title, what happens next in words, the news, the connection it tells
// of and the one that follows. Undefined stands for a connection that no longer exists.
it.each<[title: string, then: string, ConnectionNews, told: MeetingHubConnection, MeetingHubConnection | undefined]>([
  ['Connection Requested', 'accepted', 'ConnectionRequested', asked, connected],
  ['Connection Requested', 'declined', 'ConnectionRequested', asked, undefined],
  ['Connection Accepted', 'removed', 'ConnectionAccepted', connected, undefined],
  ['Meeting Request', 'accepted', changed, requested, meeting('Accepted')],
  ['Meeting Request', 'declined', changed, requested, meeting('Declined')],
  ['Meeting Request', 'answered with another time', changed, requested, meeting('ToContactRequesting', '11:00')],
  ['Meeting Request', 'ended with the connection', changed, requested, undefined],
  ['Meeting Accepted', 'cancelled', changed, meeting('Accepted'), meeting('Cancelled')],
  ['Meeting Cancelled', 'followed by a request', 'ScheduledMeetingChanged', meeting('Cancelled'), requested],
])('"%s" goes when it is %s', async (title, _then, type, told, now) => {
  await tell(type, told);
  await expect.poll(titles).toEqual([title]);
  // A new object with "+00:00" in place of "Z" means the same moment. The notice has to compare
  // what is said, not the object or its text.
  connections.value = [readAnew(told)];
  await expect.element(page.getByRole('dialog', { name: title })).toBeVisible();
  connections.value = now ? [now] : [];
  await expect.poll(titles).toEqual([]);
});

// Here the attendee has pressed a button and is being asked to confirm. The rows give the
// connection before and after; the first starts with none at all.
it.each<[button: string, then: string, MeetingHubConnection | undefined, MeetingHubConnection | undefined]>([
  ['Request Connection', 'they have asked', undefined, asked],
  ['Accept Request', 'it was accepted', asked, connected],
  ['Decline Request', 'it was accepted', asked, connected],
  ['Connected', 'it was removed', connected, undefined],
  ['Decline', 'it was accepted', requested, meeting('Accepted')],
  ['Cancel Meeting', 'it was cancelled', meeting('Accepted'), meeting('Cancelled')],
])('asks whether to "%s" until %s', async (button, _then, before, now) => {
  connections.value = before ? [before] : [];
  await press(button);
  await expect.poll(titles).toHaveLength(1);
  connections.value = before ? [readAnew(before)] : [];
  expect(titles()).toHaveLength(1);
  connections.value = now ? [now] : [];
  await expect.poll(titles).toEqual([]);
  // A question that disappears must not count as a "yes": nothing may have been sent.
  expect(changes()).toEqual([]);
});

it('names the meeting that goes with a connection, to both of them', async () => {
  connections.value = [meeting('Accepted')];
  await press('Connected');
  await expect.element(page.getByText('your meeting on Monday June 14, 2060')).toBeVisible();
  connections.value = [];
  await expect.poll(titles).toEqual([]);
  // None of these three has an agreed meeting still to come: one has no meeting, one ended in 2020
  // and one was only requested. Their end is therefore told without a dialog.
  const over = { ...meeting('Accepted'), scheduledMeetingEndDateTime: '2020-06-14T12:00:00Z' };
  for (const gone of [connected, over, requested]) await onConnectionMessage('ConnectionDeleted', gone);
  expect(titles()).toEqual([]);
  // An accepted meeting in 2060 is lost with the connection, so this time the attendee is told.
  await onConnectionMessage('ConnectionDeleted', meeting('Accepted'));
  await expect.poll(titles).toEqual(['Meeting Cancelled']);
  await expect.element(page.getByText('Monday June 14, 2060')).toBeVisible();
});

it('takes a request that they have made in the same second as an answer', async () => {
  await press('Request Connection');
  await press('Yes');
  // The answer to Ida's request is Mateo's own pending one. The app then sends a second update by
  // itself, without another press.
  answer({ connection: asked });
  // Also makes sure that `answer` now belongs to the second request before it is called.
  await expect.poll(changes).toEqual(['UpdateConnection', 'UpdateConnection']);
  answer({ connection: connected });
  await expect.element(page.getByRole('button', { name: 'Connected' })).toBeVisible();
});

it('shows contact details to those who are connected, as long as they are', async () => {
  const locked = page.getByText('Contact details are unlocked once you connect with Mateo Romero');
  const email = page.getByText('mateo@example.com');
  // Neither no connection nor a pending one may unlock the details, or even ask the platform for
  // them.
  for (const standing of [[], [asked]]) {
    connections.value = standing;
    await expect.element(locked).toBeVisible();
  }
  expect(asks).toEqual([]);
  connections.value = [connected];
  await expect.poll(() => asks).toEqual(['GetMeetingHubContactInfo']);
  answer({ contact: { email: 'mateo@example.com' } });
  await expect.element(email).toBeVisible();
  // Details that were already loaded must disappear as well, not just stay out of later requests.
  connections.value = [];
  await expect.element(locked).toBeVisible();
  expect(email.query()).toBeNull();
});

it('sends a request once, however long the answer takes', async () => {
  // While Mateo's request is pending, both "Accept Request" and the meeting form are on the page,
  // so one can be seen to block the other.
  connections.value = [{ ...connected, connectionStatus: 'Pending' }];
  for (const [field, option] of [
    ['date', 'Monday Jun 14'],
    ['time', '9:30 AM'],
    ['How long', '5 minutes'],
  ] as const)
    await page.getByLabelText(field).selectOptions(option);
  const request = page.getByRole('button', { name: 'Request Meeting' });
  await expect.element(request).toBeEnabled();
  await request.click();
  await expect.element(request).toBeDisabled();
  await expect.element(page.getByRole('button', { name: 'Accept Request' })).toBeDisabled();
  // Ida is the `toContactId`, so "ToContactRequesting" makes the request hers, and she is offered
  // to cancel it.
  answer({ connection: meeting('ToContactRequesting') });
  await expect.element(page.getByRole('button', { name: 'Cancel Meeting Request' })).toBeEnabled();
  expect(changes()).toEqual(['UpdateMeetingHubScheduledMeeting']);
});

it('joins a meeting once, however long the answer takes', async () => {
  // Started in 2020 and ending in 2060, the meeting is always under way, which lets it be joined.
  const [scheduledMeetingDateTime, scheduledMeetingEndDateTime] = ['2020-06-14T10:00:00Z', '2060-06-14T10:00:00Z'];
  connections.value = [{ ...meeting('Accepted'), scheduledMeetingDateTime, scheduledMeetingEndDateTime }];
  await press('Join');
  // The request is never answered here, so the button has to be disabled by the press itself.
  await expect.element(page.getByRole('button', { name: 'Join' })).toBeDisabled();
  expect(changes()).toEqual(['UpdateMeetingHubScheduledMeeting']);
});
