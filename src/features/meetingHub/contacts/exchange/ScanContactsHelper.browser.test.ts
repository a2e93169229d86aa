/*
 * Runs `processContact` with a mocked table and platform, and checks what is requested, what ends
 * up on the card and what is answered. `card` is the attendee's own row: it refuses an insert once
 * it has `Details`, so filling it beforehand plays an earlier exchange. `asked` collects the
 * requests, and `isSilent` leaves them unanswered. Each test sets `connections` itself, since the
 * setup doesn't reset it.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../../../../core/app';
import type { MobileAppConfiguration } from '../../../../core/records';
import { storeComponentData } from '../../../../data/ComponentDataHelper';
import { CloudTable } from '../../../../data/cloud/CloudTable';
import type { MeetingHubConnection } from '../../../../data/records/meetings';
import { connections } from '../../../../subjects/meetingHub/MeetingHubHelper';
import { processContact } from './ScanContactsHelper';

const between = (fromContactId: string, toContactId: string, connectionStatus: string) =>
  ({ connectionId: 'known', fromContactId, toContactId, connectionStatus }) as MeetingHubConnection;

/** What the platform is asked, and the attendee's own card in the table. */
let asked: string[];
let card: Record<string, unknown>;
let isSilent: boolean;

beforeEach(async () => {
  asked = [];
  card = {};
  isSilent = false;
  const table = CloudTable.prototype;
  vi.spyOn(table, 'getTime').mockResolvedValue(new Date());
  vi.spyOn(table, 'insert').mockImplementation(async (row) => {
    // Rows under another key are cards given to others. They are accepted as new and not kept, so
    // `card` can't be overwritten by them.
    if (row.PartitionKey !== 'me') return true;
    // False says that the row was there before, from which `processContact` concludes that the
    // card is already known.
    if (card.Details) return false;
    card = row;
    return true;
  });
  vi.spyOn(table, 'merge').mockImplementation(async (row) => {
    card = row;
  });
  vi.stubGlobal('fetch', async (address: string) => {
    const { pathname, searchParams } = new URL(address);
    // A path that ends in '/UpdateConnection' is noted as 'UpdateConnection'. This comes before
    // the silent case, so unanswered requests are counted too.
    asked.push(pathname.split('/').pop() ?? '');
    if (isSilent) return new Promise(() => {});
    // The answer repeats the connection that was sent, with the id 'new' unless the request brings
    // its own.
    const connection = { connectionId: 'new', ...JSON.parse(searchParams.get('json') ?? '{}') };
    return Response.json({ data: { connection, contact: { email: 'greta@example.com' } } });
  });
  setAppConfiguration({
    WebApiUri: location.origin,
    MobileAppPreferences: { EventId: 'event' },
    UserDetails: { Id: 'me', SessionId: 'session' },
    MobileAppComponents: [
      { Id: 'hub', Type: 'ScanContacts', ComponentDataField: 'MeetingHubContacts' },
      { Id: 'box', Type: 'ScanContacts', scanContactsSasToken: '?sig=1', tableStorageUri: location.origin },
    ],
  } as unknown as MobileAppConfiguration);
  await storeComponentData('MeetingHubContacts-hub', JSON.stringify([{ Id: 'greta' }]));
});

afterEach(() => void vi.restoreAllMocks());

const CONNECT = 'UpdateConnection';
const ASK = 'GetMeetingHubContactInfo';

// Each case gives the connections before the scan and the requests that must follow. When greta
// has asked, scanning her code answers her, so both requests are made. When the attendee has
// asked, greta has yet to accept and nothing is requested. Nils isn't in the hub's stored
// contacts, so there is nobody to connect with.
it.each([
  ['nobody has asked', 'greta', [], [CONNECT, ASK]],
  ['they are connected', 'greta', [between('me', 'greta', 'Accepted')], [ASK]],
  ['the other one has asked', 'greta', [between('greta', 'me', 'Pending')], [CONNECT, ASK]],
  ['the attendee waits for an answer', 'greta', [between('me', 'greta', 'Pending')], []],
  ['the other one is not in the meeting hub', 'nils', [], []],
])('completes the card by what is shared with connections, when %s', async (_, Id, known, requests) => {
  connections.value = known;
  expect(await processContact({ Id })).toBe(true);
  expect(asked.filter((action) => action === CONNECT || action === ASK)).toEqual(requests);
  // The address is on the card exactly when the details were asked for; the card itself is stored
  // in all five cases.
  expect(String(card.Details).includes('greta@example.com')).toBe(requests.includes(ASK));
});

it('has the card, and lets the attendee go on, also when the platform never answers', async () => {
  connections.value = [];
  isSilent = true;
  // This can only resolve because the wait for details has a time limit. The card was written
  // before the question was asked, so it is there regardless.
  expect(await processContact({ Id: 'greta' })).toBe(true);
  expect(card.Details).toContain('greta');
});

it('connects with nobody whose card the attendee has already, but sees that they have the attendee’s', async () => {
  connections.value = [];
  card = { Details: '{}' };
  expect(await processContact({ Id: 'greta' })).toBe(false);
  expect(asked).toEqual([]);
  // The keys are swapped compared with the attendee's own row: greta's list, with the attendee as
  // the entry. It is sent although the card was known, in case the earlier exchange stopped
  // halfway.
  const mine = { PartitionKey: 'greta', RowKey: 'me', Details: expect.stringContaining('"Id":"me"') };
  expect(CloudTable.prototype.insert).toHaveBeenLastCalledWith(expect.objectContaining(mine));
});
