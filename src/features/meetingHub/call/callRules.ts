/** A video call, a voice call or a live chat between this attendee and one other. */
export interface Call {
  /** The other one. */
  readonly contactId: string;
  /** Names the call. Whoever asked for it has made it up. */
  readonly roomId: string;
  readonly isChat: boolean;
  readonly audioOnly: boolean;
}

type CallName = Pick<Call, 'contactId' | 'roomId'>;

interface Calls {
  readonly current: (Call & { readonly phase: Phase }) | null;
  /** Asked for here, and given up. The other side may not know yet. */
  readonly withdrawn: readonly Call[];
  /** Asked for by others, and not answered yet: of each person the latest. */
  readonly incoming: readonly CallName[];
  /** By the other side. After a time without a network this may be heard before the call itself. */
  readonly ended: readonly CallName[];
}

/**
 * "unanswered": it has stopped ringing here, but an acceptance may still be on its way. "left": by the other one. A chat
 * can still be read then, and a room is there for others who were invited into it.
 */
type Phase = 'ringing' | 'unanswered' | 'connected' | 'left';

export type CallEvent =
  /** By the attendee. They accept a call that the other one has asked for. */
  | { is: 'called' | 'accepted'; call: Call }
  | { is: 'gaveUp' | 'hungUp' | 'closedApp' }
  | { is: 'rangOut' }
  /** The room was closed here: it is over for both, or the attendee goes on on another device. */
  | { is: 'roomClosed' }
  /** By the attendee, the first on any of their devices. */
  | ({ is: 'declined' | 'acceptedElsewhere' } & CallName)
  /** Told by the other one. */
  | ({ is: 'heardCalled' | 'heardAccepted' | 'heardEnded' } & CallName)
  | { is: 'heardDeclined'; contactId: string };

interface Outcome {
  calls: Calls;
  /** The other one of this call, who has been in it, still has to be told that it is over. */
  over?: Call;
  /** The other one still has to be told that it rings in vain. */
  givenUp?: Call;
}

export const NO_CALLS: Calls = { current: null, withdrawn: [], incoming: [], ended: [] };
const MOST_KEPT = 10;

/** There is one call at a time, and nobody is seen or heard in a call that they haven't asked for or accepted. */
export function callsAfter(calls: Calls, event: CallEvent): Outcome {
  const { current } = calls;
  const asked = isAsking(current) ? current : null;
  switch (event.is) {
    case 'called':
      return leave(calls, { ...event.call, phase: 'ringing' });
    case 'accepted':
      if (isSame(current, event.call)) return { calls };
      return leave(withoutCallsFrom(event.call, calls), { ...event.call, phase: 'connected' });
    case 'gaveUp':
      return asked ? leave(calls, null) : { calls };
    case 'hungUp':
      return leave(calls, null);
    case 'roomClosed':
      return { calls: leave(calls, null).calls };
    case 'closedApp':
      // Those who are in a room see it there.
      return asked || current?.isChat ? leave(calls, null) : { calls };
    case 'rangOut':
      return current?.phase === 'ringing' ? { calls: inPhase('unanswered', calls) } : { calls };
    case 'declined':
      return { calls: without(event, calls) };
    case 'acceptedElsewhere':
      // The two have met: this device needn't go on asking for it.
      return asked?.contactId === event.contactId
        ? leave(without(event, calls), null)
        : { calls: without(event, calls) };
    case 'heardCalled':
      return { calls: onCalled(calls, event) };
    case 'heardAccepted':
      return onAccepted(withoutCallsFrom(event, calls), event);
    case 'heardDeclined':
      // Not any more when another of their devices has accepted.
      return { calls: asked?.contactId === event.contactId ? leave(calls, null).calls : calls };
    case 'heardEnded':
      return { calls: onEnded(without(event, calls), event) };
  }
}

function onCalled(calls: Calls, { contactId, roomId }: CallName): Calls {
  const call = { contactId, roomId };
  if (calls.ended.some((ended) => isSame(ended, call))) return calls;
  return { ...calls, incoming: [...withoutCallsFrom(call, calls).incoming, call] };
}

function onEnded(calls: Calls, { contactId, roomId }: CallName): Calls {
  const ended = { contactId, roomId };
  if (!isSame(calls.current, ended)) return { ...calls, ended: [...calls.ended, ended].slice(-MOST_KEPT) };
  return isAsking(calls.current) ? { ...calls, current: null } : inPhase('left', calls);
}

function onAccepted(calls: Calls, accepted: CallName): Outcome {
  const { current, withdrawn } = calls;
  // Two devices of the other one may have accepted.
  if (isSame(current, accepted)) return { calls: isAsking(current) ? inPhase('connected', calls) : calls };
  const over = withdrawn.find((call) => isSame(call, accepted));
  if (!over) return { calls };
  if (current?.phase !== 'connected' || current.contactId !== over.contactId) return { calls, over };
  // Both have called, and both have accepted the other's call: they meet in the one that both find to be the first.
  return { calls: over.roomId < current.roomId ? { ...calls, current: { ...over, phase: 'connected' } } : calls };
}

function leave(calls: Calls, next: Calls['current']): Outcome {
  const after = { ...calls, current: next };
  if (!calls.current || calls.current.phase === 'left') return { calls: after };
  const { phase, ...call } = calls.current;
  if (phase === 'connected') return { calls: after, over: call };
  const withdrawn = [...calls.withdrawn, call].slice(-MOST_KEPT);
  // Where the two go on to another call with each other, that says it.
  return { calls: { ...after, withdrawn }, givenUp: next?.contactId === call.contactId ? undefined : call };
}

const inPhase = (phase: Phase, calls: Calls): Calls => ({
  ...calls,
  current: calls.current && { ...calls.current, phase },
});

const without = (call: CallName, calls: Calls): Calls => ({
  ...calls,
  incoming: calls.incoming.filter((other) => !isSame(other, call)),
});

const withoutCallsFrom = ({ contactId }: CallName, calls: Calls): Calls => ({
  ...calls,
  incoming: calls.incoming.filter((other) => other.contactId !== contactId),
});

/** The other one may still accept. */
const isAsking = (current: Calls['current']) => current?.phase === 'ringing' || current?.phase === 'unanswered';

export const isSame = (call: CallName | null, { contactId, roomId }: CallName) =>
  call?.contactId === contactId && call.roomId === roomId;
