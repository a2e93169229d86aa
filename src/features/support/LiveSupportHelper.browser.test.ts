/*
 * Runs the real ticket logic against mocked tables and a mocked chat, to check how it copes with
 * failures and late answers. Each test sets what the tables answer, calls the helper's functions,
 * and looks at the `ticket` signal or at the calls that the tables got. The signal belongs to the
 * module and outlives a test, so each test has to end without a ticket.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../../core/app';
import { RestFailure } from '../../data/rest';
import { browserShell } from '../../shell/browserShell';
import { useShell } from '../../shell/shell';
import {
  cancelRequest,
  createSupportRequest,
  endVideoCall,
  pollTicket,
  requestVideoCall,
  ticket,
} from './LiveSupportHelper';
import * as table from './ticket/TicketTables';

vi.mock('./ticket/TicketTables', () => {
  const onTicket = ['getStart', 'writeTicket', 'readTicket', 'requestCall', 'closeTicket', 'closeCall'];
  // Unless a test overrides it, each of them resolves to undefined, which passes for a write that
  // succeeded.
  return Object.fromEntries([...onTicket, 'joinQueue', 'keepPlace'].map((name) => [name, vi.fn(async () => {})]));
});
vi.mock('../../subjects/chat/Chat', () => ({
  Chat: class {
    sendMessage() {}
    dispose() {}
  },
}));

const STARTED = 1000;
const rowThatIs = (Status: string, VideoCallStatus = 'none') => ({
  PartitionKey: 'desk',
  RowKey: 'ida',
  Status,
  VideoCallStatus,
  Started: new Date(STARTED),
});

beforeEach(() => {
  vi.clearAllMocks();
  vi.spyOn(console, 'error').mockImplementation(() => {});
  useShell(browserShell);
  setAppConfiguration({
    MobileAppPreferences: { EventId: 'e', ApplicationName: '', NavigationOption: 'List' },
    MobileAppComponents: [],
    UserDetails: { Id: 'ida', SessionId: 's' },
    WebApiUri: '',
    TenantAlias: '',
  });
  vi.mocked(table.getStart).mockResolvedValue(STARTED);
});

async function read(row: ReturnType<typeof rowThatIs>) {
  vi.mocked(table.readTicket).mockResolvedValueOnce(row);
  await pollTicket();
}

// `getStart` has answered 1000 before `joinQueue` fails, so the ending is sent with that start. It
// is delivered in the background, hence the polling.
it('nobody waits without a ticket, and none is left behind that may have arrived', async () => {
  vi.mocked(table.joinQueue).mockRejectedValueOnce(new RestFailure('No connection', null, false));
  expect(await createSupportRequest('Where?')).toBe(false);
  expect(ticket.value.stage).toBe('none');
  await expect.poll(() => table.closeTicket).toHaveBeenCalledWith(STARTED);
});

it('whoever has a ticket from an earlier run has a place in the queue', async () => {
  await read(rowThatIs('awating'));
  expect(table.keepPlace).toHaveBeenCalledOnce();
  cancelRequest();
});

it('an answer from before the last step changes nothing', async () => {
  const steps = [
    {
      during: () => createSupportRequest('Where?'),
      row: rowThatIs('closed'),
      after: { stage: 'waiting', call: 'none' },
    },
    { before: rowThatIs('active'), during: requestVideoCall, row: rowThatIs('active'), after: { call: 'requested' } },
    { during: endVideoCall, row: rowThatIs('active', 'requested'), after: { call: 'none' } },
    { during: cancelRequest, row: rowThatIs('active'), after: { stage: 'none' } },
  ];
  // The steps build on one another: the ticket goes from none to waiting, active, a requested
  // call, the call taken back, and none again.
  for (const { before, during, row, after } of steps) {
    if (before) await read(before);
    const { promise, resolve } = Promise.withResolvers<ReturnType<typeof rowThatIs>>();
    vi.mocked(table.readTicket).mockReturnValueOnce(promise);
    const polling = pollTicket();
    // `pollTicket` reads the unsent endings before it asks for the row. Waiting for that keeps an
    // ending made by the step out of its list, so the outdated turn has to make it drop the
    // answer.
    await expect.poll(() => table.readTicket).toHaveReturnedWith(promise);
    await during();
    resolve(row);
    await polling;
    expect(ticket.value).toMatchObject(after);
  }
});
