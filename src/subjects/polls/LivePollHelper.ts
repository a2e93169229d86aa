import { useEffect, useState } from 'preact/hooks';
import { LivePoll } from './data/LivePoll';

/** Each session has one poll, shared by all that show something of it: a tool's marker, a room's button, a panel. */

const active = new Map<string, { poll: LivePoll; watchers: Set<object> }>();

/** Follows the poll of the session with this `AgendaItemId`, until the last watcher has deactivated it. */
export function activateLivePoll(itemId: string) {
  const shared = active.get(itemId) ?? { poll: new LivePoll(itemId), watchers: new Set() };
  const watcher = {
    poll: shared.poll,
    deactivateLivePoll() {
      if (!shared.watchers.delete(watcher) || shared.watchers.size > 0) return;
      active.delete(itemId);
      shared.poll.dispose();
    },
  };
  shared.watchers.add(watcher);
  active.set(itemId, shared);
  return watcher;
}

/** The same for as long as a component is there. Nothing is followed without an id. */
export function useLivePoll(itemId: string | null | undefined) {
  const [poll, setPoll] = useState<LivePoll>();
  useEffect(() => {
    const watcher = itemId ? activateLivePoll(itemId) : undefined;
    setPoll(watcher?.poll);
    return watcher?.deactivateLivePoll;
  }, [itemId]);
  return poll;
}
