import { signal } from '@preact/signals';
import { getUserDetails } from '../../core/attendee';
import { getMobileAppPreferences } from '../../core/event';
import { CatchUp } from '../../core/hub/CatchUp';
import type { HubMessage } from '../../core/hub/hubEvents';
import { follow } from '../../core/hub/VirtualAttendeeConnectionHelper';
import { isOnline, whenBackOnline } from '../../core/offline/connection';
import { carryOut } from '../../core/waiting/duties';
import { insist } from '../../core/waiting/insist';
import { Turns } from '../../core/waiting/Turns';
import { eventTable } from '../../data/cloud/eventTable';
import { checkSession, type LiveFeedState, stateOf } from './LiveFeedState';

/** Says when the host's feed floats above the app. */

declare module '../../core/records' {
  interface UserDetails {
    LiveFeedSasToken?: string;
  }
}

/** What the host said last. */
const said = signal<LiveFeedState | null>(null);
/** The session that the attendee has joined. */
const joined = signal<string | null>(null);
/** What the host had said when the attendee closed the panel. A mere hiccup of the live connection doesn't bring it back. */
const closed = signal<string | null>(null);
/** The phone shows its home screen, or another app. */
const isAway = signal(false);

function isWanted() {
  const state = said.value;
  if (!state?.liveFeedOn || !isOnline() || isAway.value) return false;
  return checkSession(state, joined.value) && closed.value !== JSON.stringify(state);
}

const turns = new Turns();
const reading = new CatchUp(readStoredState);
let isFollowing = false;

const isEnabled = () => Boolean(getMobileAppPreferences()?.EnableLiveHostFeed);

/** From the sign-in on: shows the host's feed whenever there is one. */
export function connectSignalR() {
  if (!isEnabled()) return;
  reading.runAtTheLatest();
  if (isFollowing) return;
  isFollowing = true;
  follow({ on: { liveFeedChanged }, catchUp: () => reading.run() });
  whenBackOnline(currentFeedCheck);
  // A feed that runs goes on as it is, whichever video the host names next.
  carryOut({ while: isWanted, run: showPanel });
}

export function onSessionJoined(agendaItemId: string) {
  joined.value = agendaItemId;
  const state = said.peek();
  if (state && state.liveFeedOption !== 'allAttendees') currentFeedCheck();
}

/** The attendee has gone back from a session's page. */
export function onSessionLeft(agendaItemId: string) {
  if (joined.peek() === agendaItemId) joined.value = null;
  currentFeedCheck();
}

export function onPause() {
  isAway.value = true;
}

export function onResume() {
  isAway.value = false;
  currentFeedCheck();
}

function currentFeedCheck() {
  closed.value = null;
  reading.run();
}

async function readStoredState() {
  const token = getUserDetails()?.LiveFeedSasToken;
  if (!isEnabled() || !token || !isOnline()) return;
  const isInTurn = turns.begin();
  const keys = { PartitionKey: getMobileAppPreferences()?.KelmoraPortalId ?? '', RowKey: 'Attendee' };
  const row = await eventTable<{ Message: string }>('lf', token).get(keys);
  if (row?.Message && isInTurn()) said.value = stateOf(JSON.parse(row.Message));
}

function liveFeedChanged({
  LiveFeedOn,
  VideoType,
  VideoId,
  SessionIds,
  LiveFeedOption,
}: HubMessage<'liveFeedChanged'>) {
  turns.outdate();
  said.value = stateOf({
    liveFeedOn: LiveFeedOn,
    videoType: VideoType,
    videoId: VideoId,
    sessionIds: SessionIds,
    liveFeedOption: LiveFeedOption,
  });
  closed.value = null;
}

/** Returns the function that takes the panel away again, even before its script is there. */
function showPanel() {
  let close: (() => void) | undefined;
  let isOver = false;
  insist(() => import('./panel/LiveFeedPanel')).then(({ openPanel }) => {
    const state = said.peek();
    if (state && !isOver) close = openPanel(state, onClose);
  });
  return () => {
    isOver = true;
    close?.();
  };
}

function onClose() {
  closed.value = JSON.stringify(said.peek());
}
