/*
 * Tests how an attendee gets a seat in a conversation, with the tables, the queue and the
 * platform's replies replaced by fakes in memory. `ask` starts an attempt, `seat` plays the
 * platform that writes a token into the attendee's row, and fake timers carry the polling and the
 * retries forward. The order matters: a row must have been written before `seat` can fill it, so
 * each test first lets some time pass.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../../../core/app';
import { CloudTable, type Keys } from '../../../data/cloud/CloudTable';
import { putMessage } from '../../../data/cloud/putMessage';
import type { Agenda } from '../../../data/records/agenda';
import { get } from '../../../data/rest';
import { getConversationToken } from './KelmoraFunctionHelper';

vi.mock('../../../data/cloud/putMessage');
vi.mock('../../../data/rest');

const ITEM: Agenda = { Id: 'f', AgendaItemId: 'f', EventId: 'e' };
/**
 * Matches function "f" and conversation 2, so the default `ask` finds its access in the user's
 * details and needs no request.
 */
const ACCESS = { FunctionId: 'f', ConversationNumber: 2, TableStorageUri: '', TableSasToken: '', TableName: '' };
/**
 * One map serves both tables. Their keys stay apart: "f/2" is the conversation's row, "f_2/ida"
 * the attendee's.
 */
const rows = new Map<string, Keys & { Token?: string }>();
const pathOf = ({ PartitionKey, RowKey }: Keys) => `${PartitionKey}/${RowKey}`;
/**
 * Changes the stored row in place, so the next read finds the token. Without a row the token lands
 * in an object that nobody reads.
 */
const seat = (path: string) => Object.assign(rows.get(path) ?? {}, { Token: 'key' });
/**
 * `JSON.stringify` drops an undefined `table`, so the text shows whether one was sent.
 */
const sent = () => vi.mocked(putMessage).mock.calls.map(([, , message, seconds]) => [JSON.stringify(message), seconds]);

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'error').mockImplementation(() => {});
  setAppConfiguration({
    MobileAppPreferences: { EventId: 'e', ApplicationName: '', NavigationOption: 'List' },
    MobileAppComponents: [],
    UserDetails: { Id: 'ida', SessionId: 's', FunctionParticipantSasTokens: [ACCESS] },
    WebApiUri: '',
    TenantAlias: 't',
  });
  rows.clear();
  const { prototype } = CloudTable;
  vi.spyOn(prototype, 'get').mockImplementation(async (keys) => rows.get(pathOf(keys)) ?? null);
  vi.spyOn(prototype, 'insertOrReplace').mockImplementation(async (row) => void rows.set(pathOf(row), { ...row }));
  // Like the real insert as the helper uses it: true for a new row, false for one that exists,
  // which is left as it was.
  vi.spyOn(prototype, 'insert').mockImplementation(
    async (row) => !rows.has(pathOf(row)) && Boolean(rows.set(pathOf(row), { ...row })),
  );
});
afterEach(() => {
  vi.useRealTimers();
  vi.resetAllMocks();
});

const ask = (item = ITEM, number = 2, { signal } = new AbortController()) => getConversationToken(item, number, signal);

it('only the first asks for a conversation, and whoever comes back keeps their token', async () => {
  const first = ask();
  await vi.advanceTimersByTimeAsync(3000);
  seat('f_2/ida');
  const again = ask();
  await vi.advanceTimersByTimeAsync(1000);
  expect([await first, await again]).toEqual(['key', 'key']);
  expect(sent()).toEqual([['{"eventId":"e","tenantAlias":"t","functionId":"f","conversationNumber":2}', 5]]);
  expect(get).not.toHaveBeenCalled();
});

// A named table is its own key and needs no gathering time, hence zero seconds. An empty name
// counts as no table, so the key falls back to the number 999, with five seconds.
it.each([
  ['Linden', 'f_Linden/ida', ',"table":"Linden"', 0],
  ['', 'f_999/ida', '', 5],
])('a single group at the table "%s"', async (Table, path, named, seconds) => {
  vi.mocked(get).mockResolvedValue({ Table, SasTokenInfo: ACCESS });
  const token = ask({ ...ITEM, KelmoraDeliveryMode: 'SingleGroup' }, 999);
  await vi.advanceTimersByTimeAsync(500);
  seat(path);
  await vi.advanceTimersByTimeAsync(500);
  expect(await token).toBe('key');
  expect(sent()).toEqual([[expect.stringContaining(`"conversationNumber":999${named}}`), seconds]]);
});

// The second and third tries find the row already there, written by the first, and must send all
// the same.
it('keeps asking for the others when the queue fails, though the attendee has hung up', async () => {
  vi.mocked(putMessage).mockRejectedValueOnce(new Error('Lost')).mockRejectedValueOnce(new Error('Lost'));
  const attempt = new AbortController();
  // Attached before the abort, so that the rejection is already handled when it comes.
  const ended = expect(ask(ITEM, 2, attempt)).rejects.toThrow();
  await vi.advanceTimersByTimeAsync(500);
  attempt.abort();
  await vi.runAllTimersAsync();
  await ended;
  expect(sent()).toHaveLength(3);
  expect(CloudTable.prototype.get).not.toHaveBeenCalled();
});

// The first lost insert is the conversation's row, the second the attendee's. The request is
// repeated after its pause of a second, and a read that finds no row writes it again.
it('gets a seat through writes and reads that are lost', async () => {
  vi.mocked(CloudTable.prototype.insert)
    .mockRejectedValueOnce(new Error('Lost'))
    .mockRejectedValueOnce(new Error('Lost'));
  vi.mocked(CloudTable.prototype.get).mockRejectedValueOnce(new Error('Lost'));
  const token = ask();
  await vi.advanceTimersByTimeAsync(2500);
  seat('f_2/ida');
  await vi.advanceTimersByTimeAsync(1000);
  expect([await token, sent().length]).toEqual(['key', 1]);
});
