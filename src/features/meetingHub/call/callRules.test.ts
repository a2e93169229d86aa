import { expect, it } from 'vitest';
import { type Call, type CallEvent, follow, NO_CALLS } from './callRules';

const toGreta: Call = { contactId: 'greta', roomId: 'b', isChat: false, audioOnly: false };
const fromGreta = { ...toGreta, roomId: 'a' };
const toMateo = { ...toGreta, contactId: 'mateo', roomId: 'm' };

const called = { is: 'called', call: toGreta } as const;
const heard = (is: 'heardAccepted' | 'heardEnded', { contactId, roomId }: Call): CallEvent => ({
  is,
  contactId,
  roomId,
});
const acceptedBy = (call: Call) => heard('heardAccepted', call);
const endedBy = (call: Call) => heard('heardEnded', call);

it.each<[what: string, events: CallEvent[], now: string, told: Call[]]>([
  ['rings', [called], 'ringing b', []],
  ['is accepted', [called, acceptedBy(toGreta)], 'connected b', []],
  ['is accepted by two devices', [called, acceptedBy(toGreta), acceptedBy(toGreta)], 'connected b', []],
  ['is declined', [called, { is: 'heardDeclined', contactId: 'greta' }], '', []],
  ['is declined by somebody else', [called, { is: 'heardDeclined', contactId: 'mateo' }], 'ringing b', []],
  ['is not answered', [called, { is: 'rangOut' }], 'unanswered b', []],
  ['is accepted in the last second', [called, { is: 'rangOut' }, acceptedBy(toGreta)], 'connected b', []],
  ['is accepted much too late', [called, { is: 'rangOut' }, { is: 'gaveUp' }, acceptedBy(toGreta)], '', [toGreta]],
  ['is accepted after Cancel', [called, { is: 'gaveUp' }, acceptedBy(toGreta)], '', [toGreta]],
  ['is hung up here', [called, acceptedBy(toGreta), { is: 'hungUp' }], '', [toGreta]],
  ['is hung up there', [called, acceptedBy(toGreta), endedBy(toGreta)], '', []],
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
    [toGreta],
  ],
  ['follows another call', [called, acceptedBy(toGreta), { is: 'accepted', call: toMateo }], 'connected m', [toGreta]],
  ['crosses hers, which is accepted', [called, { is: 'accepted', call: fromGreta }], 'connected a', []],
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
  let calls = NO_CALLS;
  const over: unknown[] = [];
  for (const event of events) {
    const outcome = follow(calls, event);
    calls = outcome.calls;
    if (outcome.over) over.push(outcome.over);
  }
  const { current } = calls;
  expect([current ? `${current.phase} ${current.roomId}` : '', over]).toEqual([now, told]);
});
