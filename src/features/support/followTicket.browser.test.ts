/*
 * Plays the help desk's part by changing the row that the mocked tables answer with, and checks
 * what the attendee gets to see: question boxes, notices and the room of a call. Each find sets a
 * row and has it read at once, after which the duties started in beforeAll open or take back what
 * belongs to the new state. Ticket, duties and messages live on from test to test, so each test
 * ends its ticket before the next begins.
 */
import { signal } from '@preact/signals';
import { h, render } from 'preact';
import { afterEach, beforeAll, expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../../core/app';
import type { MobileAppConfiguration } from '../../core/records';
import { browserShell } from '../../shell/browserShell';
import { useShell } from '../../shell/shell';
import { getRoom, openRoom } from '../../subjects/rooms/TwilioRoomHelper';
import { LayersView } from '../../ui/layers/LayersView';
import { checkForLiveSupportTicket, lookForTicket } from './followTicket';
import { cancelRequest, Endings, onScreen, requestVideoCall, ticket } from './LiveSupportHelper';
import * as table from './ticket/TicketTables';

const messages = signal<object[]>([]);

vi.mock('./ticket/TicketTables');
vi.mock('./chatSheet', () => ({ chatSheet: () => ({ show() {}, hide() {} }) }));
vi.mock('../../subjects/chat/Chat', () => ({
  Chat: class {
    /**
     * Read when a Chat is made, not when the factory runs: vi.mock is hoisted above the
     * declaration of the signal.
     */
    messages = messages;
    dispose() {}
  },
}));

const ROW = { PartitionKey: 'desk', RowKey: 'ida', Status: 'active', Started: new Date(1000), VideoCallStatus: 'none' };

/** The row as the desk, or another device, has left it. */
async function find(columns: object) {
  // The answer stays in place, so the polling that goes on during an active ticket reads the same
  // row until the next find.
  vi.mocked(table.readTicket).mockResolvedValue({ ...ROW, ...columns });
  await lookForTicket();
}

const textsOf = (selector: string) => Array.from(document.querySelectorAll(selector), ({ textContent }) => textContent);
const boxes = () => textsOf('.messageBox:not(.messageBox--closing) .messageBox__message');
const notices = () => textsOf('.sheet--shown .personNotice');

beforeAll(async () => {
  useShell(browserShell);
  const configuration = { MobileAppPreferences: { EventId: 'e' }, MobileAppComponents: [], UserDetails: { Id: 'ida' } };
  setAppConfiguration(configuration as unknown as MobileAppConfiguration);
  // Automocked functions return undefined until told otherwise, while the real ones return a
  // promise.
  for (const write of [table.requestCall, table.closeTicket, table.noteOpening]) vi.mocked(write).mockResolvedValue();
  vi.mocked(table.readTicket).mockResolvedValue(null);
  render(h(LayersView, {}), document.body);
  await checkForLiveSupportTicket();
});
afterEach(() => {
  for (const ok of document.querySelectorAll<HTMLElement>('.messageBox__button--bold')) ok.click();
});

// The first row alone makes the call "elsewhere", and a token would then make it "running". That
// it becomes "inRoom" shows that requestVideoCall has claimed it for this device. While the other
// room is open, isElsewhere holds the duty back that opens the desk's room; hanging up lets it run
// at once, hence no polling.
it('the help desk ends nobody else’s call, and comes after it', async () => {
  await find({ VideoCallStatus: 'requested', ContactRoomToken: '' });
  await requestVideoCall();
  const other = openRoom({ roomToken: () => new Promise(() => {}), roomTitle: 'Mateo', context: null });
  await find({ VideoCallStatus: 'in-call', ContactRoomToken: 'key' });
  expect([ticket.value.call, getRoom()]).toEqual(['inRoom', other]);
  other.hangUp();
  expect(getRoom()?.roomSettings.roomName).toBe('LiveSupport');
  cancelRequest();
  expect(getRoom()).toBeNull();
  await expect.poll(() => table.closeTicket).toHaveBeenCalled();
  await expect.poll(() => Endings.entries()).toEqual([]);
});

it('nobody is asked whether they come who has come on another device', async () => {
  await find({});
  await expect.poll(boxes).toEqual([expect.stringContaining('A team member is ready')]);
  // Opened goes from '' to '10:05', which makes seen "elsewhere" and so ends the duty that holds
  // the question.
  await find({ Opened: '10:05' });
  await expect.poll(boxes).toEqual([]);
  await find({ Status: 'closed' });
  expect(boxes()).toEqual([]);
});

it('whoever is in a call with the help desk is told that it has closed the ticket', async () => {
  await find({});
  const leaveScreen = onScreen();
  await requestVideoCall();
  leaveScreen(); // the call lies over it
  await find({ VideoCallStatus: 'in-call', ContactRoomToken: 'key' });
  expect(getRoom()).not.toBeNull();
  await find({ Status: 'closed' });
  expect(getRoom()).toBeNull();
  await expect.poll(boxes).toEqual(['The support ticket was closed']);
});

it('whoever is in a call whose room is over hears that the desk has hung up, unless another device goes on', async () => {
  const enter = async () => {
    await find({});
    onScreen()();
    await requestVideoCall();
    await find({ VideoCallStatus: 'in-call', ContactRoomToken: 'key' });
    const room = getRoom();
    room?.hangUp(room.roomSettings.onOver); // as the service does
  };
  await enter();
  await find({ VideoCallStatus: 'closed' });
  await expect.poll(boxes).toEqual(['The call has ended']);

  // This time no row tells of an end. Once REASON_MS is over, leaveCall gives up this device's
  // part, and the row, still "in-call" with a token, reads as "running".
  await enter();
  await expect.poll(() => ticket.value.call).toBe('running');
  expect(table.closeCall).not.toHaveBeenCalled();
  await find({ Status: 'closed' });
});

it('whoever has put the conversation aside reads what the desk writes, until they answer on any device', async () => {
  const write = (Message: string, Side: 'left' | 'right' = 'left', Sort = Date.now() + 1000) => {
    messages.value = [...messages.value, { MessageId: Message, Message, Side, Sort, SenderName: 'Maren' }];
  };
  // With Sort 0 it lies before the moment of putting aside, so followNews leaves it out.
  write('Hello', 'left', 0);
  await find({});
  onScreen()();
  await expect.poll(notices).toEqual([]);
  write('On the third hook.');
  write('Did you find it?');
  await expect.poll(notices).toEqual(['MMarenOn the third hook.Did you find it?Reply']);
  write('Yes', 'right');
  await expect.poll(notices).toEqual([]);

  write('Good.');
  // The closed ticket ends followNews, but the notice stays on screen, without Reply because
  // isActive() is now false.
  await find({ Status: 'closed' });
  await expect.poll(notices).toEqual(['MMarenGood.']);
});
