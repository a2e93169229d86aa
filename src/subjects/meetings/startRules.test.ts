/*
 * Goes through the rules for the start of a meeting as plain tables, without signals or a
 * platform. Each row combines the shared record with what this attendee has done, since the record
 * alone can't tell who is waiting.
 */
import { expect, it } from 'vitest';
import { isOtherThere, onJoin, startOf } from './startRules';

const none = { scheduledMeetingLiveStatus: 'None', videoCallStatus: 'None' } as const;
/** The two have met before, and have agreed on another time. */
const again = { scheduledMeetingLiveStatus: 'None', videoCallStatus: 'Accepted' } as const;
const one = { scheduledMeetingLiveStatus: 'Waiting', videoCallStatus: 'None' } as const;
const both = { scheduledMeetingLiveStatus: 'Waiting', videoCallStatus: 'Accepted' } as const;
/**
 * The rules read only the step, or whether there is an attendance at all; the id and start are
 * filler.
 */
const own = (step: 'waited' | 'entered') => ({ connectionId: 'pair', start: 'ten', step });

it.each([
  ['nobody has come', none, undefined, false, 'announced'],
  ['they met before', again, undefined, false, 'announced'],
  ['the other one waits', one, undefined, false, 'announced'],
  ['the app was closed while waiting', one, own('waited'), false, 'announced'],
  ['the other one came while the app was closed', both, own('waited'), false, 'announced'],
  ['the other one sits in the room alone', both, undefined, false, 'announced'],
  ['both have been there', both, own('entered'), false, 'entered'],
  ['Join was pressed first', one, own('waited'), true, 'awaited'],
  ['both have pressed Join', both, own('waited'), true, 'entering'],
] as const)('%s: %s', (_what, record, attendance, isHere, start) => {
  expect(startOf(record, attendance, isHere)).toBe(start);
});

// The first resets an 'Accepted' left from an earlier meeting, which would otherwise look as if
// both had come. The second leaves the live status out of the change, hence undefined: it is
// 'Waiting' already.
it.each([
  ['first', none, undefined, 'Waiting', 'None'],
  ['first, at a second meeting', again, undefined, 'Waiting', 'None'],
  ['second', one, undefined, undefined, 'Accepted'],
] as const)('who presses Join %s tells it', (_what, record, attendance, live, video) => {
  const change = onJoin(record, attendance);
  expect([change?.scheduledMeetingLiveStatus, change?.videoCallStatus]).toEqual([live, video]);
});

it('who presses Join again is not taken for the other one', () => {
  // In the first case the one waiting is the attendee; in the second nothing is left to change.
  expect([onJoin(one, own('waited')), onJoin(both, own('waited'))]).toEqual([null, null]);
});

it('tells whom the attendee would keep waiting', () => {
  const cases = [none, one, both].flatMap((record) =>
    [undefined, own('waited')].map((own) => isOtherThere(record, own)),
  );
  // Pairs per record, without and with an own attendance. Only a lone 'Waiting' that isn't the
  // attendee's own gives true.
  expect(cases).toEqual([false, false, true, false, false, false]);
});
