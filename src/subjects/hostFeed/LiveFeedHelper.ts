import { computed } from '@preact/signals';
import { getUserDetails } from '../../core/attendee';
import { getMobileAppPreferences } from '../../core/event';
import { CatchUp } from '../../core/hub/CatchUp';
import type { HubMessage } from '../../core/hub/hubEvents';
import { follow } from '../../core/hub/VirtualAttendeeConnectionHelper';
import { isOnline } from '../../core/offline/connection';
import { eventTable } from '../../data/cloud/eventTable';
import { checkSession, type LiveFeedState, stateOf } from './LiveFeedState';

/** Says when the host's feed floats above the app. */

declare module '../../core/records' {
  interface UserDetails {
    LiveFeedSasToken?: string;
  }
}

interface Panel {
  close?(): void;
}

let message: LiveFeedState | undefined;
/** The session that the attendee has joined. */
let selectedAgendaId: string | null = null;
/** There from the decision to show it, while its script may still be loading. */
let panel: Panel | undefined;
/** The state in which the attendee closed the panel. A mere hiccup of the live connection doesn't bring it back. */
let closedAt: string | undefined;
let isFollowing = false;
const reading = new CatchUp(readStoredState);

const isEnabled = () => Boolean(getMobileAppPreferences()?.EnableLiveHostFeed);

/** From the sign-in on. */
export function connectSignalR() {
  if (!isEnabled()) return;
  reading.runAtTheLatest();
  if (isFollowing) return;
  isFollowing = true;
  follow({ on: { liveFeedChanged }, catchUp: () => reading.run() });
  let wasOnline = isOnline();
  computed(isOnline).subscribe((online) => {
    if (!online) hidePanel();
    else if (!wasOnline) currentFeedCheck();
    wasOnline = online;
  });
}

export function onSessionJoined(agendaItemId: string) {
  selectedAgendaId = agendaItemId;
  if (!message || message.liveFeedOption === 'allAttendees') return;
  hidePanel();
  currentFeedCheck();
}

/** The attendee has gone back from a session's page. */
export function onSessionLeft(agendaItemId: string) {
  if (selectedAgendaId === agendaItemId) selectedAgendaId = null;
  if (!isForMe()) hidePanel();
  currentFeedCheck();
}

function currentFeedCheck() {
  closedAt = undefined;
  reading.run();
}

async function readStoredState() {
  const token = getUserDetails()?.LiveFeedSasToken;
  if (!isEnabled() || !token || !isOnline()) return;
  const known = message;
  const keys = { PartitionKey: getMobileAppPreferences()?.KelmoraPortalId ?? '', RowKey: 'Attendee' };
  const row = await eventTable<{ Message: string }>('lf', token).get(keys);
  // What the host has said meanwhile is newer.
  if (row?.Message && message === known) await take(stateOf(JSON.parse(row.Message)));
}

function liveFeedChanged({
  LiveFeedOn,
  VideoType,
  VideoId,
  SessionIds,
  LiveFeedOption,
}: HubMessage<'liveFeedChanged'>) {
  closedAt = undefined;
  return take(
    stateOf({
      liveFeedOn: LiveFeedOn,
      videoType: VideoType,
      videoId: VideoId,
      sessionIds: SessionIds,
      liveFeedOption: LiveFeedOption,
    }),
  );
}

const isForMe = () => Boolean(message?.liveFeedOn && checkSession(message, selectedAgendaId));

function take(state: LiveFeedState) {
  message = state;
  return isForMe() && isOnline() && closedAt !== JSON.stringify(state) ? showPanel(state) : hidePanel();
}

/** A feed that runs goes on as it is, whichever video the new state names. */
async function showPanel(state: LiveFeedState) {
  if (panel) return;
  const own: Panel = {};
  panel = own;
  try {
    const { openPanel } = await import('./panel/LiveFeedPanel');
    if (panel === own) own.close = openPanel(state, () => panel === own && closePanel());
  } catch (error) {
    if (panel === own) panel = undefined;
    throw error;
  }
}

function closePanel() {
  closedAt = JSON.stringify(message);
  hidePanel();
}

function hidePanel() {
  panel?.close?.();
  panel = undefined;
}
