/*
 * Turns an agenda item into a plain description of what to play, whose `kind` tells the players
 * apart. The live choice goes by the item's mode, in a fixed order: videos, the platform's own
 * webcast, relayed streams, then the page of a Zoom meeting. Recordings and translation channels
 * have entries of their own, and recordings share the choice of video provider with the live
 * videos. Streams also carry the context and ids under which their viewing is billed.
 */
import { settings } from '../../core/settings';
import { instantOf } from '../../core/time/wallClock';
import { QuenvoCollector } from '../../data/collectors/QuenvoCollector';
import type { Agenda, Translation } from '../../data/records/agenda';

/** What there is to play, and which player an item's stream needs. */

/** What the platform bills for as long as the player runs. */
interface Viewing {
  context: string;
  contextId?: string | null;
  subContextId?: string;
}

/**
 * `account` is filled in for Brightcove alone.
 */
export interface VideoSource {
  kind: 'youTube' | 'vimeo' | 'brightcove';
  id: string;
  account?: string;
  /** The provider's own. */
  controls: boolean;
  /** Everybody sees the same moment of a video that began then. */
  beganAt?: number;
}
export type RealTimeSource = {
  kind: 'realTime';
  streamName: string;
  elementId: string;
  viewing?: Viewing;
  controls?: boolean;
};
export type VideoApiSource = { kind: 'videoApi'; apiKey: string; sessionId: string; token: string };
export type SldpSource = { kind: 'sldp'; address: string; buffering: number; viewing?: Viewing };
export type HlsSource = { kind: 'hls'; address: string; viewing?: Viewing };
export type FrameSource = { kind: 'frame'; address: string; allow: string };
export type Source = VideoSource | RealTimeSource | VideoApiSource | SldpSource | HlsSource | FrameSource;

export interface Viewer {
  /** What the addresses of the attendee's low-latency streams begin with. */
  RtmpOutputSetting?: string | null;
  /** The device can't play those streams. */
  needsHls?: boolean;
  /** The page of a Zoom meeting. */
  meetingUrl?: string | null;
}

const { quenvoContexts } = QuenvoCollector;
const MEETING_RIGHTS = 'camera; microphone; autoplay; fullscreen';

const isVideo = (mode: Agenda['LiveStreamApiMode']) =>
  mode === 'SynchronizedVideo' || mode === 'LiveBroadcast' || mode === 'OnDemand';

/**
 * Includes a Zoom meeting that is sent on as a stream, whatever its mode is.
 */
export const isWebcast = ({ LiveStreamApiMode: mode, StreamZoomviaWebcast }: Agenda) =>
  mode === 'Webcast' || mode === 'RTMPLive' || Boolean(StreamZoomviaWebcast);

/** Sent from the platform's own studio. */
export const isOwnWebcast = (item: Agenda) => item.LiveStreamApiMode === 'Webcast' && !item.StreamviaAVPartner;

/** A meeting that takes place in Zoom itself. */
export const isZoomMeeting = (item: Agenda) => item.Platform === 'Zoom' && !item.StreamZoomviaWebcast;

/** Null when no player fits. */
export function liveSourceOf(item: Agenda, viewer: Viewer): Source | null {
  const mode = item.LiveStreamApiMode;
  if (isVideo(mode)) {
    // Only a synchronized video has a shared clock; without `beganAt` the others have no common
    // moment to join at.
    const beganAt = mode === 'SynchronizedVideo' ? instantOf(item.StartDateTimeUtc) : undefined;
    return videoSourceOf(item, { controls: mode === 'OnDemand', beganAt });
  }
  // Has to come before `isWebcast`, which is true of these items as well and would send them to
  // the relay.
  if (isOwnWebcast(item)) {
    const elementId = `agenda-session-player${item.Id}`;
    return { kind: 'realTime', streamName: item.WowzaStreamName ?? '', elementId, viewing: viewingOf(item) };
  }
  if (isWebcast(item) || item.Platform === 'Vonage') return relayedSourceOf(item, viewer);
  // A Zoom meeting that is streamed as a webcast has returned above, so what is left takes place
  // in Zoom, and needs the address of its page.
  return item.Platform === 'Zoom' && viewer.meetingUrl ? frameOn(viewer.meetingUrl, MEETING_RIGHTS) : null;
}

/**
 * In these modes the recording is described by the item's `Recording…` fields. In the others,
 * RTMPLive among them, the item's own video is played again.
 */
const RECORDED_ELSEWHERE = ['LiveBroadcast', 'Webinar', 'Interactive', 'Webcast'];

/**
 * A recording counts once it is switched on and has both an id and a type. The two modes below are
 * videos to begin with and need none of that.
 */
export const hasRecording = (item: Agenda) =>
  Boolean(item.LiveStreamApiRecording && item.RecordingVideoId && item.RecordingVideoType) ||
  item.LiveStreamApiMode === 'OnDemand' ||
  item.LiveStreamApiMode === 'SynchronizedVideo';

/**
 * Passes no `beganAt`, so even a synchronized video is watched from its beginning here.
 */
export function recordingSourceOf(item: Agenda) {
  const { RecordingVideoType: VideoType, RecordingVideoId: VideoId, RecordingVideoAccountId: VideoAccountId } = item;
  const video = RECORDED_ELSEWHERE.includes(item.LiveStreamApiMode ?? '')
    ? { VideoType, VideoId, VideoAccountId }
    : item;
  return videoSourceOf(video, { controls: true });
}

export function videoSourceOf(
  { VideoType, VideoId: id, VideoAccountId }: Pick<Agenda, 'VideoType' | 'VideoId' | 'VideoAccountId'>,
  manner: Pick<VideoSource, 'controls' | 'beganAt'>,
): Source | null {
  // Comes before the choice of provider, so a missing or empty id gives null for every type.
  if (!id) return null;
  switch (VideoType) {
    case 'Brightcove':
      return { kind: 'brightcove', id, account: VideoAccountId ?? '', ...manner };
    case 'YouTube':
      return { kind: 'youTube', id, ...manner };
    case 'Vimeo':
    case 'VimeoOneTime':
      return { kind: 'vimeo', id, ...manner };
    case 'VimeoRecurring':
      // `manner` is left out, as a frame has no field for controls or a beginning. The id goes
      // into a query, so "1&a" is written "1%26a" and doesn't start a second parameter.
      return {
        kind: 'frame',
        address: `${settings.VimeoEventPageUri}?id=${encodeURIComponent(id)}`,
        allow: 'autoplay',
      };
    case 'EmbedPlatform':
      return /^(https?:)?\/\//i.test(id.trim()) ? frameOn(id.trim(), MEETING_RIGHTS) : null;
    default:
      return null;
  }
}

/**
 * The language's id keeps the elements of several channels apart, and is billed as the part of the
 * session that was heard.
 */
export const channelSourceOf = (item: Agenda, { LanguageId, WowzaStreamName }: Translation): Source => ({
  kind: 'realTime',
  streamName: WowzaStreamName ?? '',
  elementId: `translationVideo_${LanguageId}`,
  viewing: { context: quenvoContexts.quenvoInterpretation, contextId: item.AgendaItemId, subContextId: LanguageId },
});

const frameOn = (address: string, allow: string): Source => ({ kind: 'frame', address, allow });

/** A stream that reaches the platform from outside. */
function relayedSourceOf(item: Agenda, { needsHls, RtmpOutputSetting }: Viewer): Source {
  const name = streamNameOf(item);
  const viewing = viewingOf(item);
  if (needsHls) {
    return { kind: 'hls', address: `${settings.HlsUri}/live/${encodeURIComponent(name)}/playlist.m3u8`, viewing };
  }
  const { StreamviaAVPartner, LiveStreamApiMode: mode, Platform } = item;
  // Decides how much is buffered: 3000 for an AV partner, RTMPLive or a Vonage webinar, 2000 for
  // the rest, such as a Zoom webinar streamed as a webcast.
  const comesFromAfar = StreamviaAVPartner || mode === 'RTMPLive' || (mode === 'Webinar' && Platform === 'Vonage');
  return { kind: 'sldp', address: (RtmpOutputSetting ?? '') + name, buffering: comesFromAfar ? 3000 : 2000, viewing };
}

/**
 * The partner's form comes first and wins over the mode: event "event" on channel "A" gives
 * "event-even-A". Outside RTMPLive the stream is named after the agenda item.
 */
function streamNameOf(item: Agenda) {
  const [event, name] = [item.EventId ?? '', item.StreamName ?? ''];
  if (item.StreamviaAVPartner) return `${event}-${event.slice(0, 4)}-${item.AvChannel ?? ''}`;
  if (item.LiveStreamApiMode !== 'RTMPLive') return item.AgendaItemId ?? '';
  // A leading "!" marks a name that is complete without the event: "!a" gives "a", while "a" gives
  // "event-a".
  return name.startsWith('!') ? name.slice(1) : `${event}-${name}`;
}

/**
 * The mode alone decides the context, so a Vonage webinar is billed in the same one as a Zoom
 * webinar.
 */
function viewingOf({ LiveStreamApiMode: mode, AgendaItemId: contextId }: Agenda): Viewing {
  if (mode === 'RTMPLive') return { context: quenvoContexts.rtmpQuenvo, contextId };
  return { context: mode === 'Webinar' ? quenvoContexts.zoomQuenvo : quenvoContexts.quenvoMain, contextId };
}
