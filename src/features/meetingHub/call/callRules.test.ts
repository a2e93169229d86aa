/*
 * Replays lists of events through callsAfter and compares what is left at the end. Each row starts
 * from NO_CALLS, and the state that one event returns is handed on to the next, so the order
 * within a row matters while the rows don't touch each other. The first table looks at the
 * attendee's own call and at what the other side still has to be told; the second looks at the
 * calls that ring here.
 */
import { expect, it } from 'vitest';
import { type Call, type CallEvent, callsAfter, NO_CALLS } from './callRules';

/**
 * The room names matter: when both have called and both have accepted, the smaller one wins. "a" <
 * "b", so the two must meet in Greta's room whichever side is played.
 */
const toGreta: Call = { contactId: 'greta', roomId: 'b', isChat: false, audioOnly: false };
/**
 * The same person in another room counts as another call, since isSame compares both.
 */
const fromGreta = { ...toGreta, roomId: 'a' };
const toMateo = { ...toGreta, contactId: 'mateo', roomId: 'm' };
/**
 * It has the same contact and room as toGreta, so what is heard about one fits the other. Only
 * closing the app treats them differently.
 */
const chat = { ...toGreta, isChat: true };

/**
 * Without "as const" the kind would widen to string and no longer fit CallEvent.
 */
const called = { is: 'called', call: toGreta } as const;
/**
 * Passes on only the two fields that name a call, so the rules have to find the rest in their own
 * state.
 */
const heard = (is: 'heardCalled' | 'heardAccepted' | 'heardEnded', { contactId, roomId }: Call): CallEvent => ({
  is,
  contactId,
  roomId,
});
const acceptedBy = (call: Call) => heard('heardAccepted', call);
const endedBy = (call: Call) => heard('heardEnded', call);
/**
 * A refusal names no room: it counts against whatever is still being asked of that person.
 */
const declinedBy = (contactId: string): CallEvent => ({ is: 'heardDeclined', contactId });
/**
 * These come from the attendee's own other devices, and contactId is still the other person.
 */
const elsewhere = (is: 'declined' | 'acceptedElsewhere', { contactId, roomId }: Call): CallEvent => ({
  is,
  contactId,
  roomId,
});

/**
 * One entry for each notice, so that a row also fixes the order in which they are due.
 */
type Told = { over: Call } | { givenUp: Call };

/**
 * Folds the events into the final state and collects the notices on the way, since callsAfter
 * returns them once and doesn't keep them in the state.
 */
function after(events: CallEvent[]) {
  let calls = NO_CALLS;
  const told: Told[] = [];
  for (const event of events) {
    const { over, givenUp, ...outcome } = callsAfter(calls, event);
    calls = outcome.calls;
    if (over) told.push({ over });
    if (givenUp) told.push({ givenUp });
  }
  return { ...calls, told };
}

// When calls cross, the rows play both sides. Here, "b" is withdrawn for the accepted "a"; Greta's
// acceptance of "b" then changes nothing, as "b" < "a" is false. On her side "a" is withdrawn for
// "b", and the acceptance of "a" moves the call there.
it.each<[what: string, events: CallEvent[], now: string, told: Told[]]>([
  ['rings', [called], 'ringing b', []],
  ['is accepted', [called, acceptedBy(toGreta)], 'connected b', []],
  ['is accepted by two devices', [called, acceptedBy(toGreta), acceptedBy(toGreta)], 'connected b', []],
  ['is declined', [called, declinedBy('greta')], '', []],
  ['is declined by somebody else', [called, declinedBy('mateo')], 'ringing b', []],
  ['is declined on a second device', [called, acceptedBy(toGreta), declinedBy('greta')], 'connected b', []],
  ['is not answered', [called, { is: 'rangOut' }], 'unanswered b', []],
  ['is given up', [called, { is: 'gaveUp' }], '', [{ givenUp: toGreta }]],
  ['is given up by closing the app', [called, { is: 'closedApp' }], '', [{ givenUp: toGreta }]],
  ['is accepted in the last second', [called, { is: 'rangOut' }, acceptedBy(toGreta)], 'connected b', []],
  [
    'is accepted much too late',
    [called, { is: 'rangOut' }, { is: 'gaveUp' }, acceptedBy(toGreta)],
    '',
    [{ givenUp: toGreta }, { over: toGreta }],
  ],
  [
    'is accepted after Cancel',
    [called, { is: 'gaveUp' }, acceptedBy(toGreta)],
    '',
    [{ givenUp: toGreta }, { over: toGreta }],
  ],
  ['is not given up once accepted', [called, acceptedBy(toGreta), { is: 'gaveUp' }], 'connected b', []],
  ['is hung up here', [called, acceptedBy(toGreta), { is: 'hungUp' }], '', [{ over: toGreta }]],
  ['is hung up there', [called, acceptedBy(toGreta), endedBy(toGreta)], 'left b', []],
  ['is hung up there, then here', [called, acceptedBy(toGreta), endedBy(toGreta), { is: 'hungUp' }], '', []],
  [
    'is hung up there, and declined on a second device',
    [called, acceptedBy(toGreta), endedBy(toGreta), declinedBy('greta')],
    'left b',
    [],
  ],
  ['goes on on another device', [called, acceptedBy(toGreta), { is: 'roomClosed' }], '', []],
  ['is seen to end when the app is closed', [called, acceptedBy(toGreta), { is: 'closedApp' }], 'connected b', []],
  [
    'is a chat, and ends when the app is closed',
    [{ is: 'called', call: chat }, acceptedBy(chat), { is: 'closedApp' }],
    '',
    [{ over: chat }],
  ],
  ['outlives the end of another', [called, acceptedBy(toGreta), endedBy(fromGreta)], 'connected b', []],
  [
    'outlives an end told by a third',
    [called, acceptedBy(toGreta), endedBy({ ...toMateo, roomId: 'b' })],
    'connected b',
    [],
  ],
  ['was never asked for', [acceptedBy(toGreta)], '', []],
  ['was asked of somebody else', [called, acceptedBy({ ...toMateo, roomId: 'b' })], 'ringing b', []],
  [
    'follows one that still rings',
    [called, { is: 'called', call: toMateo }, acceptedBy(toGreta)],
    'ringing m',
    [{ givenUp: toGreta }, { over: toGreta }],
  ],
  [
    'follows another call',
    [called, acceptedBy(toGreta), { is: 'accepted', call: toMateo }],
    'connected m',
    [{ over: toGreta }],
  ],
  ['crosses hers, which is accepted', [called, { is: 'accepted', call: fromGreta }], 'connected a', []],
  [
    'crosses hers, which is accepted on a second device',
    [called, elsewhere('acceptedElsewhere', fromGreta)],
    '',
    [{ givenUp: toGreta }],
  ],
  ['crosses hers, which is declined on a second device', [called, elsewhere('declined', fromGreta)], 'ringing b', []],
  [
    'crosses hers, and each accepts',
    [called, { is: 'accepted', call: fromGreta }, acceptedBy(toGreta)],
    'connected a',
    [],
  ],
  [
    'crosses hers on the other side',
    [{ is: 'called', call: fromGreta }, { is: 'accepted', call: toGreta }, acceptedBy(fromGreta)],
    'connected a',
    [],
  ],
])('a call %s', (_what, events, now, told) => {
  // An empty text stands for no current call. The withdrawn, incoming and ended lists are left out
  // of the comparison.
  const { current, ...calls } = after(events);
  expect([current ? `${current.phase} ${current.roomId}` : '', calls.told]).toEqual([now, told]);
});

const rings = heard('heardCalled', fromGreta);
/**
 * A third room of the same person, to show that only her latest call is kept.
 */
const again = { ...fromGreta, roomId: 'c' };

// The last column holds the rooms that still ring, oldest first: "a m" is Greta's, then Mateo's.
// An end that is heard first is remembered, so the call that arrives after it never rings.
it.each<[what: string, events: CallEvent[], ringing: string]>([
  ['rings', [rings], 'a'],
  ['rings beside somebody else’s', [rings, heard('heardCalled', toMateo)], 'a m'],
  ['takes the place of an earlier one', [rings, heard('heardCalled', again)], 'c'],
  ['is given up', [rings, endedBy(fromGreta)], ''],
  ['is given up before it has got through', [endedBy(fromGreta), rings], ''],
  ['outlives the end of an earlier one', [rings, heard('heardCalled', again), endedBy(fromGreta)], 'c'],
  ['is accepted', [rings, { is: 'accepted', call: fromGreta }], ''],
  ['is accepted on another device', [rings, elsewhere('acceptedElsewhere', fromGreta)], ''],
  ['is declined', [rings, elsewhere('declined', fromGreta)], ''],
  ['crosses one from here, which she accepts', [called, rings, acceptedBy(toGreta)], ''],
  ['crosses one from another device, which she accepts', [rings, acceptedBy(toGreta)], ''],
])('a call from Greta %s', (_what, events, ringing) => {
  expect(
    after(events)
      .incoming.map(({ roomId }) => roomId)
      .join(' '),
  ).toBe(ringing);
});
