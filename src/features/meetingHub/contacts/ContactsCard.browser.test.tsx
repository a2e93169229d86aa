/*
 * Runs the whole contacts card in a browser, with the platform replaced at its edges: presence
 * comes from a mocked table, requests go to a stubbed fetch, and the contacts are stored before
 * the card is made. The tests work the page by its visible labels and read the lines back as short
 * texts. They steer the answers through tellOnline, reply and the shared connections signal.
 */
import '../../../../resources/styles.css';
import { render } from 'preact';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { setAppConfiguration } from '../../../core/app';
import type { MobileAppConfiguration } from '../../../core/records';
import { storeComponentData } from '../../../data/ComponentDataHelper';
import { CloudTable } from '../../../data/cloud/CloudTable';
import type { MeetingHubConnection } from '../../../data/records/meetings';
import { Card } from '../../../navigation/cards/Card';
import { connections } from '../../../subjects/meetingHub/MeetingHubHelper';
import { LayersView } from '../../../ui/layers/LayersView';
import { goBack } from '../../../ui/layers/layers';
import { ContactsCard } from './ContactsCard';

/**
 * ContactIdentifier is the Id with a zero before it, which the scanned codes below rely on. The
 * sort name drops "de ", so "de Adler" is filed under A.
 */
const contact = (Id: string, FirstName: string, LastName: string, Organization: string | null, more?: object) => {
  const keys = { SortFirstName: FirstName, SortLastName: LastName.replace('de ', ''), SortOrganization: Organization };
  return { Id, ContactIdentifier: `0${Id}`, FirstName, LastName, Organization, ...keys, ...more };
};

/**
 * Each one covers a case: the attendee, who must not be listed; a surname with a prefix; no
 * surname at all; an organization that is held back; and no consent, which leaves "Greta L".
 */
const CONTACTS = [
  contact('me', 'Ida', 'Bruun', 'Studio'),
  contact('1', 'Zoe', 'de Adler', 'Moss', { State: 'b', Country: 'Denmark' }),
  contact('2', 'Wulandari', '', null, { State: 'a' }),
  // The records hold more than these two share.
  contact('3', 'Mateo', 'Romero', 'Canopy', { State: 'B', ShareOrganization: false }),
  contact('4', 'Greta', 'Lindqvist', 'Kerb', { ConsentGiven: false }),
];

/**
 * The first is the one who asks. Its id joins both, as in "1me", so the direction makes a
 * different connection.
 */
const connection = (fromContactId: string, toContactId: string, more?: object): MeetingHubConnection => ({
  connectionId: fromContactId + toContactId,
  fromContactId,
  toContactId,
  connectionStatus: 'Pending',
  ...more,
});

/**
 * Reads only the panel that is open. A heading gives one part, a person several: "Zoe de
 * Adler/Moss".
 */
const lines = () =>
  [...document.querySelectorAll('[role="tabpanel"]:not([hidden]) .list__line')].map((line) =>
    Array.from(line.querySelectorAll('h2, bdi, [class*="Indicator"]'), (part) => part.textContent?.trim()).join('/'),
  );
const press = (name: string) => page.getByRole('button', { name, exact: true }).click();
const openTab = (name: string) => page.getByRole('tab', { name }).click();

/**
 * Resolves the presence of the current test. Until it is called, nobody counts as online.
 */
let tellOnline: (ids: string[]) => void;
/** What the platform is asked, and what it answers. */
let asked: URL[];
/**
 * Null makes the platform fail with status 500. It isn't reset between tests, so one that depends
 * on it sets it first.
 */
let reply: object | null;

beforeEach(async () => {
  const online = new Promise<string[]>((resolve) => {
    tellOnline = resolve;
  });
  vi.spyOn(CloudTable.prototype, 'pages').mockImplementation(async function* () {
    yield (await online).map((RowKey) => ({ PartitionKey: 'portal', RowKey }));
  });
  asked = [];
  // A request for the connections never settles, so it can't overwrite those that a test has set.
  vi.stubGlobal('fetch', async (address: string) => {
    if (address.includes('GetConnections')) return new Promise(() => {}); // the tests set them
    // URL throws on a relative address, which is why the configuration names the page's own
    // origin.
    asked.push(new URL(address));
    return Response.json({ data: reply }, { status: reply ? 200 : 500 });
  });
  const component = { Id: 'hub', Type: 'ScanContacts', Heading: 'Meet', ComponentDataField: 'MeetingHubContacts' };
  const StayOnlineConfiguration = { TableStorageUri: 'tables', TableName: 'online', SasToken: '', WriteSasToken: '' };
  setAppConfiguration({
    WebApiUri: location.origin,
    MobileAppComponents: [component],
    MobileAppPreferences: { Id: 'portal', EventId: 'event' },
    UserDetails: { Id: 'me', PreferredTimezone: '', StayOnlineConfiguration },
  } as unknown as MobileAppConfiguration);
  await storeComponentData('MeetingHubContacts-hub', JSON.stringify(CONTACTS));
  // The signal belongs to its module and outlives a test, unlike the card.
  connections.value = [];
  const card = new Card({ id: 'card', component }, ContactsCard);
  card.shown.value = true;
  render(
    <>
      <div class="page" style={{ height: '800px' }}>
        <ContactsCard card={card} />
      </div>
      <LayersView />
    </>,
    document.body,
  );
});
// Unmounts the page, so that the next test doesn't find two of each button.
afterEach(() => render(null, document.body));

/**
 * Whoever has no surname comes before the first letter.
 */
const BY_LAST_NAME = ['Wulandari', 'A', 'Zoe de Adler/Moss', 'L', 'Greta L', 'R', 'Mateo Romero'];

/**
 * The keys are the labels on the form. A label may belong to a choice or to a text field, so it
 * looks for the choice first.
 */
async function filterBy(fields: Record<string, string>) {
  await press('Filter');
  for (const [label, value] of Object.entries(fields)) {
    const choice = page.getByRole('combobox', { name: label });
    if (choice.query()) await choice.selectOptions(value);
    else await page.getByRole('textbox', { name: label }).fill(value);
  }
  await press('Apply');
}

it('lists the others by what they share, and narrows them in every way at once', async () => {
  await expect.poll(lines).toEqual(BY_LAST_NAME);
  await page.getByRole('switch').click();
  await expect.poll(lines).toEqual([]);
  tellOnline(['me', '1', '3']);
  await expect.poll(lines).toEqual(['A', 'Zoe de Adler/Moss', 'R', 'Mateo Romero']);

  // The answer names Mateo and Greta, but of these only Mateo is online, so he alone remains until
  // the switch is turned off.
  reply = { contactIds: ['3', '4'] };
  await filterBy({ 'First Name': ' ma  te ', State: 'B', 'Order By': 'Organization' });
  await expect.poll(lines).toEqual(['Mateo Romero']);
  // Spaces are trimmed and run together: " ma  te " is sent as "ma te". An empty text field is
  // sent as "", a choice not made as null.
  expect(JSON.parse(asked.at(-1)?.searchParams.get('json') ?? '')).toEqual({
    firstName: 'ma te',
    lastName: '',
    position: '',
    organization: '',
    state: 'B',
    country: null,
    orderBy: 'Organization',
    answers: [],
  });
  await page.getByRole('switch').click();
  await expect.poll(lines).toEqual(['Greta L', 'Mateo Romero']);
  await page.getByRole('searchbox').fill(' gre ');
  await expect.poll(lines).toEqual(['Greta L']);
  await page.getByRole('searchbox').fill('');

  // Without an answer the list stays, and so does what was typed.
  reply = null;
  await filterBy({ 'Last Name': 'x' });
  await expect.element(page.getByText('We could not search')).toBeVisible();
  await press('OK');
  await press('Filter');
  await expect.element(page.getByRole('textbox', { name: 'Last Name' })).toHaveValue('x');
  expect(lines()).toEqual(['Greta L', 'Mateo Romero']);
  await press('Clear');
  await expect.poll(lines).toEqual(BY_LAST_NAME);
});

it('tells who has asked whom, and of the meetings with those who are connected', async () => {
  const scheduledMeetingDateTime = '2030-06-14T08:00:00Z';
  const scheduledMeetingEndDateTime = '2030-06-14T08:15:00Z';
  const times = { scheduledMeetingDateTime, scheduledMeetingEndDateTime };
  const accepted = { connectionStatus: 'Accepted', ...times };
  // Zoe has asked and waits under "Pending"; Wulandari was asked and stands under "Invitation".
  // "gone" is not among the contacts and gives no line.
  connections.value = [connection('1', 'me'), connection('me', '2'), connection('me', 'gone')];
  await openTab('Invites');
  await expect.poll(lines).toEqual(['Invitation', 'Wulandari', 'Pending', 'Zoe de Adler/Moss']);
  // Once accepted, all three leave the invites. A declined meeting adds nothing to the name, an
  // accepted one its time, and an open one the request.
  connections.value = [
    connection('1', 'me', { ...accepted, scheduledMeetingStatus: 'ToContactRequesting' }),
    connection('me', '2', { ...accepted, scheduledMeetingStatus: 'Declined' }),
    connection('me', '3', { ...accepted, scheduledMeetingStatus: 'Accepted' }),
  ];
  await expect.poll(lines).toEqual([]);
  await openTab('Connections');
  await expect
    .poll(lines)
    .toEqual([
      'Wulandari',
      expect.stringMatching(/^Mateo Romero\/Friday June 14\s+\d.+ - \d/),
      'Zoe de Adler/Moss/Meeting Request',
    ]);
});

it('connects at once with whoever stands in front, but answers no request', async () => {
  // Types the code instead of using a camera. Only a new connection asks for a Yes first, and
  // going back at the end lets the next scan start from the tab.
  const scan = async (code: string, told: string) => {
    await press('Scan & Connect');
    await page.getByRole('textbox').fill(code);
    await userEvent.keyboard('{Enter}');
    if (told.includes('added')) await press('Yes');
    await expect.element(page.getByText(told)).toBeVisible();
    await goBack('phone');
  };
  // Mateo's request is still open. Scanning him must leave it "Pending", which the last line
  // checks.
  connections.value = [connection('3', 'me')];
  reply = { connection: connection('me', '1', { connectionStatus: 'Accepted' }) };
  await openTab('Scan');
  await scan('03,3', 'Mateo Romero is already in your contacts');
  await scan('01,1', 'Zoe de Adler is added to your connections');
  expect(connections.value.map(({ connectionStatus }) => connectionStatus)).toEqual(['Pending', 'Accepted']);
});
