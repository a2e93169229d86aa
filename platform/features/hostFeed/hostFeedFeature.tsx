/*
 * Keeps one feed state for the event and passes each change on in two ways: as a stored row, and
 * as a hub message to those connected. The form and other features both go through `set`, which
 * merges their change into what is kept. The section draws from the same state.
 */
import type { LiveFeedState } from '../../../src/subjects/hostFeed/LiveFeedState';
import type { Feature } from '../../Feature';
import { secretFor } from '../../secrets';
import { READ } from '../../storage/sharedAccess';
import { broadcastsFeature } from '../broadcasts/broadcastsFeature';
import { HostFeedSection } from './HostFeedSection';

const TABLE = 'lf';

const OFF: LiveFeedState = {
  liveFeedOn: false,
  videoType: 'Camera',
  videoId: 'live-welcome',
  sessionIds: [],
  liveFeedOption: 'allAttendees',
};

/** The host's picture, which floats above the app. */
export const hostFeedFeature: Feature<{ set(change: Partial<LiveFeedState>): Promise<void> }> = (event) => {
  // `kept` is a holder whose `state` is replaced as a whole, so code that needs the latest must
  // read `kept.state` anew and not hold on to an earlier object.
  const { content, tokens, storage, hub } = event;
  const kept = event.memory.keep('host feed', { state: OFF });
  const preferences = () => content.configuration.MobileAppPreferences;
  const rowOf = (state: LiveFeedState) => ({
    prefix: TABLE,
    row: { PartitionKey: preferences().KelmoraPortalId ?? '', RowKey: 'Attendee', Message: JSON.stringify(state) },
  });

  // Fields that `change` leaves out stay as they were: `{ liveFeedOn: false }` alone keeps the
  // audience and the sessions. The row is written before the message goes out, so whoever reads it
  // on hearing the message finds the new state.
  async function set(change: Partial<LiveFeedState>) {
    const state = { ...kept.state, ...change };
    kept.state = state;
    await storage.putRow(rowOf(state));
    hub.send(preferences().EventId, 'liveFeedChanged', {
      LiveFeedOn: state.liveFeedOn,
      VideoType: state.videoType,
      VideoId: state.videoId,
      SessionIds: state.sessionIds,
      LiveFeedOption: state.liveFeedOption,
    });
  }

  return {
    state: { set },
    attendeeStorage: {
      LiveFeedSasToken: tokens.table(TABLE, READ),
      LiveHostApiKey: 'stand-in',
      LiveHostSession: 'host-welcome',
      LiveHostToken: (contactId: string) => secretFor(`host feed ${contactId}`),
    },
    rows: [rowOf(kept.state)],
    section: () => (
      <HostFeedSection
        state={kept.state}
        sessions={event.stateOf(broadcastsFeature).studio.sessions}
        hasOwnStream={Boolean(preferences().EnableQuenvo)}
      />
    ),
    forms: {
      // Any button but `start` turns the feed off. Absent fields fall back to `OFF`, not to the
      // current state, and no chosen session means an empty list. `videoId` isn't in the form, so
      // it survives.
      hostFeed: (form) =>
        set({
          liveFeedOn: form.get('do') === 'start',
          videoType: form.get('videoType') ?? OFF.videoType,
          liveFeedOption: form.get('audience') ?? OFF.liveFeedOption,
          sessionIds: form.getAll('session'),
        }),
    },
  };
};
