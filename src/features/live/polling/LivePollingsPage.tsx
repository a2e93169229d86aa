import { LivePollings } from '../../../data/stores/stores';
import type { Place } from '../../../navigation/Place';
import { SessionsInProgress } from '../sessions/SessionsInProgress';
import { LivePollingView } from './LivePollingView';

declare module '../../../navigation/pages' {
  interface NamedPages {
    livePollingContainer: { componentId: string };
  }
}

/** A "LivePolling" component: the sessions whose host asks the room, one question at a time. */
export function LivePollingsPage(props: { componentId: string; place: Place }) {
  return (
    <SessionsInProgress
      {...props}
      entry={LivePollings}
      storageKey="livePollSession"
      noneKey="NoLivePollingSessionsAvailable"
      rowClass="livePolling"
      draw={(session) => <LivePollingView session={session} {...props} />}
    />
  );
}
