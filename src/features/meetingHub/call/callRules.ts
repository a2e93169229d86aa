/** A video call, a voice call or a live chat between this attendee and one other. */
export interface Call {
  /** The other one. */
  readonly contactId: string;
  /** Names the call. Whoever asked for it has made it up. */
  readonly roomId: string;
  readonly isChat: boolean;
  readonly audioOnly: boolean;
}

interface Calls {
  readonly current: (Call & { readonly phase: Phase }) | null;
  /** Asked for here, and given up. The other side may not know yet. */
  readonly withdrawn: readonly Call[];
}

/** "unanswered": it has stopped ringing here, but an acceptance may still be on its way. */
type Phase = 'ringing' | 'unanswered' | 'connected';

export type CallEvent =
  /** By the attendee. They accept a call that the other one has asked for. */
  | { is: 'called' | 'accepted'; call: Call }
  | { is: 'gaveUp' | 'hungUp' }
  | { is: 'rangOut' }
  /** Told by the other one. */
  | { is: 'heardAccepted' | 'heardEnded'; contactId: string; roomId: string }
  | { is: 'heardDeclined'; contactId: string };

interface Outcome {
  calls: Calls;
  /** The other one of this call still has to be told that it is over. */
  over?: Call;
}

export const NO_CALLS: Calls = { current: null, withdrawn: [] };
const WITHDRAWN_KEPT = 10;

/** There is one call at a time, and nobody is seen or heard in a call that they haven't asked for or accepted. */
export function follow(calls: Calls, event: CallEvent): Outcome {
  const { current } = calls;
  switch (event.is) {
    case 'called':
      return leave(calls, { ...event.call, phase: 'ringing' });
    case 'accepted':
      return isSame(current, event.call) ? { calls } : leave(calls, { ...event.call, phase: 'connected' });
    case 'gaveUp':
      return current?.phase === 'connected' ? { calls } : leave(calls, null);
    case 'hungUp':
      return leave(calls, null);
    case 'rangOut':
      return current?.phase === 'ringing'
        ? { calls: { ...calls, current: { ...current, phase: 'unanswered' } } }
        : { calls };
    case 'heardDeclined':
      return current?.contactId === event.contactId && current.phase !== 'connected' ? leave(calls, null) : { calls };
    case 'heardEnded':
      return isSame(current, event) ? { calls: { ...calls, current: null } } : { calls };
    case 'heardAccepted':
      return onAccepted(calls, event);
  }
}

function onAccepted(calls: Calls, accepted: Pick<Call, 'contactId' | 'roomId'>): Outcome {
  const { current, withdrawn } = calls;
  if (current && isSame(current, accepted)) {
    // Two devices of the other one may have accepted.
    return current.phase === 'connected'
      ? { calls }
      : { calls: { ...calls, current: { ...current, phase: 'connected' } } };
  }
  const over = withdrawn.find((call) => isSame(call, accepted));
  if (!over) return { calls };
  if (current?.phase !== 'connected' || current.contactId !== over.contactId) return { calls, over };
  // Both have called, and both have accepted the other's call: they meet in the one that both find to be the first.
  return { calls: over.roomId < current.roomId ? { ...calls, current: { ...over, phase: 'connected' } } : calls };
}

function leave({ current, withdrawn }: Calls, next: Calls['current']): Outcome {
  if (!current) return { calls: { current: next, withdrawn } };
  const { phase, ...call } = current;
  if (phase === 'connected') return { calls: { current: next, withdrawn }, over: call };
  return { calls: { current: next, withdrawn: [...withdrawn, call].slice(-WITHDRAWN_KEPT) } };
}

const isSame = (call: Call | null, { contactId, roomId }: Pick<Call, 'contactId' | 'roomId'>) =>
  call?.contactId === contactId && call.roomId === roomId;
