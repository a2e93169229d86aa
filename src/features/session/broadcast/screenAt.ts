import { instantOf, MINUTE_MS } from '../../../core/time/wallClock';
import type { Agenda } from '../../../data/records/agenda';
import { hasRecording, isOwnWebcast, isZoomMeeting } from '../../../subjects/streams/sources';

/** All that decides what a session's page shows. Times are the server's, in milliseconds. */
export interface Facts {
  now: number;
  item: Agenda;
  /** The attendee is signed in, and their ticket includes the stream. */
  mayJoin: boolean;
  /** When the page was opened. */
  openedAt: number;
  joined: boolean;
  playsRecording: boolean;
  /** The platform's studio is sending. */
  onAir: boolean;
  /** When the presenter last stopped. */
  stoppedAt: number | null;
}

export type Media = 'none' | 'preSession' | 'live' | 'postSession' | 'recording';

export interface Screen {
  media: Media;
  /** Of the waiting room: videos give way to the countdown in the last seconds, and that to "Starting Soon". */
  countdown: 'early' | 'lastSeconds' | 'soon';
  joinBar: boolean;
  recordingBar: boolean;
  /** Raise hand, mute and close. */
  webcastButtons: boolean;
  languages: 'hidden' | 'disabled' | 'enabled';
  /** Only asking again and again tells when the studio begins. */
  awaitsBroadcast: boolean;
  /** The organiser's switch for reactions has to be read. */
  asksForReactions: boolean;
  /** Its time is up. */
  isOver: boolean;
  /** Its time is up, and it isn't one of those that may run on. */
  hasEnded: boolean;
}

const LAST_SECONDS_MS = 10_000;
const LAST_SECOND_MS = 1000;
/** Until the platform's records agree with its message that the presenter has stopped. */
const RESTART_MS = 1000;

export function screenAt(facts: Facts): Screen {
  const { now, item, joined, openedAt, stoppedAt } = facts;
  const [start, end] = [instantOf(item.StartDateTimeUtc), instantOf(item.EndDateTimeUtc)];
  const hasClock = facts.mayJoin && !isZoomMeeting(item);
  const isOver = end < now;
  const hasEnded = isOver && !item.DisableAutomaticSessionEnd;
  // A session that runs on does so only for those who were there in time.
  const isOpen = hasClock && !hasEnded && openedAt < end;
  const isRunning = isOpen && start <= now;
  const hasJustStopped = stoppedAt !== null && now < stoppedAt + RESTART_MS;
  const started = isRunning && !hasJustStopped && (facts.onAir || !isOwnWebcast(item));
  const isInterrupted = stoppedAt !== null && start <= stoppedAt;
  const media = hasClock ? mediaOf(facts, { started, isOver, hasEnded, isInterrupted }) : 'none';
  return {
    media,
    countdown: countdownAt(start - now),
    joinBar: isOpen && !joined && media === 'none' && joinOpensAt(item) <= now,
    recordingBar: hasClock && isOver && hasRecording(item),
    webcastButtons: media === 'live' && item.LiveStreamApiMode === 'Webcast' && !item.StreamZoomviaWebcast,
    languages: isRunning ? 'enabled' : isOver ? 'hidden' : 'disabled',
    awaitsBroadcast: isRunning && !started && !hasJustStopped,
    asksForReactions: !hasEnded && (isRunning || !hasClock),
    isOver,
    hasEnded,
  };
}

function mediaOf(
  { item, joined, playsRecording }: Facts,
  { started, isOver, hasEnded, isInterrupted }: Record<'started' | 'isOver' | 'hasEnded' | 'isInterrupted', boolean>,
): Media {
  if (playsRecording && isOver) return 'recording';
  if (!joined) return 'none';
  if (started) return 'live';
  if ((hasEnded || isInterrupted) && hasPostSessionVideosOrImage(item)) return 'postSession';
  return hasEnded ? 'none' : 'preSession';
}

function countdownAt(remaining: number): Screen['countdown'] {
  if (remaining <= LAST_SECOND_MS) return 'soon';
  return remaining <= LAST_SECONDS_MS ? 'lastSeconds' : 'early';
}

function joinOpensAt({ StartDateTimeUtc, PreOpeningAccessibility, PreOpeningAccessibilityMinutes }: Agenda) {
  const minutes: Record<string, number> = {
    AnyTime: Number.POSITIVE_INFINITY,
    OneMinuteBeforeStart: 15, // whatever its name says
    SpecifiedMinutesBeforeStart: PreOpeningAccessibilityMinutes ?? 0,
  };
  return instantOf(StartDateTimeUtc) - (minutes[PreOpeningAccessibility ?? ''] ?? 0) * MINUTE_MS;
}

function hasPostSessionVideosOrImage(item: Agenda) {
  const type = item.PostClosingDisplayType;
  if (type === 'StaticImage') return Boolean(item.PostClosingStaticImageUrl);
  return (type === 'YouTube' || type === 'Vimeo') && Boolean(item.PostClosingVideoIds);
}

/** "1h 0m 5s", counting all hours however many days they make; nothing in the last second. */
export function getFormattedRemainingTime(remainingMs: number) {
  const total = Math.trunc(remainingMs / 1000);
  const [hours, minutes, seconds] = [Math.trunc(total / 3600), Math.trunc(total / 60) % 60, total % 60];
  if (hours > 0) return `${hours}h ${minutes}m ${seconds}s`;
  if (minutes > 0) return `${minutes}m ${seconds}s`;
  return seconds > 0 ? `${seconds}s` : '';
}
