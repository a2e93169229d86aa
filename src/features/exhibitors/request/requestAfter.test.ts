/*
 * Checks `requestAfter` as a table of single steps: a request, an event, and the request that must
 * come of it. Nothing is shared between the steps but constant rows, so their order does not
 * matter. Besides the usual course they cover events that come too late or twice, which must leave
 * the request as it was.
 */
import { expect, it } from 'vitest';
import { type MeetingRow, NO_REQUEST, type RequestEvent, requestAfter, type StandRequest } from './requestAfter';

/**
 * The attendee's own row, a video request without a key unless `columns` say otherwise.
 */
const row = (Status: string, columns: Partial<MeetingRow> = {}): MeetingRow => ({
  PartitionKey: 'stand',
  RowKey: 'me',
  Status,
  Type: 'video',
  Timestamp: '2030-05-14T10:00:05Z',
  ...columns,
});
/**
 * Asked four seconds before the attendee's row, at :01 against :05, so the attendee is second in
 * the queue.
 */
const earlier = row('waiting-for-approval', { RowKey: 'mateo', Timestamp: '2030-05-14T10:00:01Z' });
/**
 * Without an own row, only the other attendee waits, as when the platform does not show the
 * request yet.
 */
const read = (own?: MeetingRow): RequestEvent => ({
  name: 'read',
  row: own,
  waiting: own ? [earlier, own] : [earlier],
});

const at = (status: StandRequest['status'], position = 0): StandRequest => ({ ...NO_REQUEST, status, position });
const withMeeting = (meeting: MeetingRow): StandRequest => ({ status: 'accepted', position: 0, meeting });

const waitingRow = row('waiting-for-approval');
/**
 * Accepted, but a video call cannot begin without its key, so the request goes on waiting.
 */
const withoutKey = row('accepted');
const withKey = row('accepted', { AttendeeRoomToken: 'key' });
/**
 * Has no key either, and needs none.
 */
const chat = row('accepted', { Type: 'chat', ExhibitorId: 'greta' });

// Each entry gives the name of the test, the request before, the event and the request after.
it.each<[string, StandRequest, RequestEvent, StandRequest]>([
  ['a first request', NO_REQUEST, { name: 'asked' }, at('asking')],
  ['a request after another has ended', at('closed'), { name: 'asked' }, at('asking')],
  ['a second tap', at('waiting-for-approval', 2), { name: 'asked' }, at('waiting-for-approval', 2)],
  ['the platform has it', at('asking'), { name: 'written' }, at('waiting-for-approval')],
  ['the platform has not', at('asking'), { name: 'notWritten' }, NO_REQUEST],
  ['left before the platform had it', at('closed'), { name: 'written' }, at('closed')],
  ['the queue', at('waiting-for-approval'), read(waitingRow), at('waiting-for-approval', 2)],
  ['no row', at('waiting-for-approval', 2), read(), at('waiting-for-approval', 2)],
  ['a call without a key', at('waiting-for-approval', 1), read(withoutKey), at('waiting-for-approval', 1)],
  ['a call', at('waiting-for-approval', 1), read(withKey), withMeeting(withKey)],
  ['a chat', at('waiting-for-approval', 1), read(chat), withMeeting(chat)],
  ['the same chat once more', withMeeting(chat), read({ ...chat }), withMeeting(chat)],
  ['a word of the staff’s own app', at('waiting-for-approval', 1), read(row('connecting')), at('other')],
  ['accepted after it', at('other'), read(withKey), withMeeting(withKey)],
  ['refused', at('waiting-for-approval', 1), read(row('closed')), at('refused')],
  ['a request after a refusal', at('refused'), { name: 'asked' }, at('asking')],
  ['a chat that the staff end', withMeeting(chat), read(row('closed')), { ...withMeeting(chat), status: 'over' }],
  ['read to its end', { ...withMeeting(chat), status: 'over' }, { name: 'ended' }, at('closed')],
  ['a call that the staff end', withMeeting(withKey), read(row('closed')), at('over')],
  ['ended by the attendee', withMeeting(chat), { name: 'ended' }, at('closed')],
  ['nothing to end', NO_REQUEST, { name: 'ended' }, NO_REQUEST],
  ['an answer from before the end', at('closed'), read(withKey), at('closed')],
  ['an answer from before the request', at('asking'), read(row('closed')), at('asking')],
])('%s', (_, before, event, after) => {
  expect(requestAfter(before, event)).toEqual(after);
});
