/*
 * Checks ticketAfter as a pure function: a state this device knew and a row just read go in, the
 * next state comes out. The three tables of cases take the stage, the call and who has seen the
 * conversation in turn, each starting from NO_TICKET with a few fields replaced.
 */
import { expect, it } from 'vitest';
import { type CallState, NO_TICKET, type Ticket, type TicketRow, ticketAfter } from './ticket';

it.each([
  ['awating', 'waiting'],
  ['active', 'active'],
  ['closed', 'none'],
  ['of a later version', 'none'],
  [undefined, 'none'],
])('a row that is %s means %s', (Status, stage) => {
  expect(ticketAfter({ ...NO_TICKET, stage: 'active', call: 'inRoom' }, { Status }).stage).toBe(stage);
});

const TOKEN = 'token';

// The same row means different things depending on the state before. With "in-call" and a token,
// "requested" becomes "inRoom", because this device asked, whereas "elsewhere" becomes "running",
// which it doesn't enter by itself.
it.each<[before: CallState, VideoCallStatus: string, ContactRoomToken: string, after: CallState]>([
  ['none', 'none', '', 'none'],
  ['none', 'requested', '', 'elsewhere'],
  ['none', 'in-call', TOKEN, 'running'],
  ['requested', 'requested', '', 'requested'],
  ['requested', 'requested', TOKEN, 'inRoom'],
  ['requested', 'in-call', TOKEN, 'inRoom'],
  ['requested', 'none', '', 'none'], // the desk declines
  ['elsewhere', 'requested', TOKEN, 'elsewhere'],
  ['elsewhere', 'in-call', TOKEN, 'running'],
  ['running', 'closed', TOKEN, 'none'],
  ['inRoom', 'in-call', TOKEN, 'inRoom'],
  ['inRoom', 'closed', TOKEN, 'none'],
  ['inRoom', 'in-call', '', 'none'],
])('a call that is "%s", with "%s" and "%s" in the row, is "%s"', (call, VideoCallStatus, ContactRoomToken, after) => {
  const row = { Status: 'active', VideoCallStatus, ContactRoomToken };
  expect(ticketAfter({ ...NO_TICKET, stage: 'active', call }, row).call).toBe(after);
  expect(ticketAfter({ ...NO_TICKET, stage: 'active', call }, { ...row, Status: 'closed' }).call).toBe('none');
});

// Rows without Started count as started at 0, like NO_TICKET, and so belong to the same request.
// The case with started 1 differs from that 0, which is why "elsewhere" falls back to "no".
it.each<[string, before: Partial<Ticket>, Partial<TicketRow>, after: Ticket['seen']]>([
  ['nobody has opened', { stage: 'active' }, {}, 'no'],
  ['another device opens', { stage: 'active' }, { Opened: '10:05' }, 'elsewhere'],
  ['another device has opened at once', { stage: 'waiting', opened: '9:00' }, { Opened: '10:05' }, 'elsewhere'],
  ['was opened before this device has started', { stage: 'none' }, { Opened: '10:05' }, 'no'],
  ['this device has opened', { stage: 'active', seen: 'here' }, { Opened: '10:05' }, 'here'],
  ['an older app has begun anew', { stage: 'active', opened: '9:00' }, {}, 'no'],
  ['follows one that another device has opened', { stage: 'active', seen: 'elsewhere', started: 1 }, {}, 'no'],
  ['has ended', { stage: 'active', seen: 'here' }, { Status: 'closed' }, 'no'],
  ['goes back to the queue', { stage: 'active', seen: 'here' }, { Status: 'awating' }, 'no'],
])('a conversation that %s', (_, before, row, after) => {
  expect(ticketAfter({ ...NO_TICKET, ...before }, { Status: 'active', ...row }).seen).toBe(after);
});
