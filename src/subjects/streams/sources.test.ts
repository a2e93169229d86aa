/*
 * Checks which source is chosen for an agenda item. A table takes the live choice through its
 * modes, by changing a few fields of one common item; two further tests cover the playlist for
 * devices without the low-latency player, and recordings.
 */
import { expect, test } from 'vitest';
import type { Agenda } from '../../data/records/agenda';
import { liveSourceOf, recordingSourceOf } from './sources';

/**
 * The start is five seconds after the epoch, which makes `beganAt` 5000. The first four letters of
 * the event's id give the "even" in "event-even-A".
 */
const ITEM: Agenda = {
  Id: 's',
  AgendaItemId: 's',
  EventId: 'event',
  StartDateTimeUtc: '1970-01-01T00:00:05+00:00',
  WowzaStreamName: 'wowza',
  AvChannel: 'A',
  VideoType: 'YouTube',
  VideoId: 'video',
};
/**
 * `viewing` is compared as a whole, so a row that uses this fixes both the context and the id.
 */
const billedAs = (context: string) => ({ viewing: { context, contextId: 's' } });
const sldp = (name: string, buffering: number) => ({ kind: 'sldp', address: `wss://${name}`, buffering });

// Each row names only the properties that matter to it; null means that nothing may be played.
test.each<[mode: string, item: Partial<Agenda>, source: object | null]>([
  ['Webcast', {}, { kind: 'realTime', streamName: 'wowza', ...billedAs('Quenvo Session(main session view)') }],
  ['Webcast', { StreamviaAVPartner: true }, sldp('event-even-A', 3000)],
  ['RTMPLive', { StreamName: 'a' }, { ...sldp('event-a', 3000), ...billedAs('RTMP through Quenvo Session') }],
  ['RTMPLive', { StreamName: '!a' }, sldp('a', 3000)],
  ['Webinar', { Platform: 'Vonage' }, { ...sldp('s', 3000), ...billedAs('Zoom through Quenvo Session') }],
  ['Webinar', { Platform: 'Zoom', StreamZoomviaWebcast: true }, sldp('s', 2000)],
  ['Webinar', { Platform: 'Zoom' }, { kind: 'frame', address: '/zoom' }],
  ['Interactive', {}, null],
  ['LiveBroadcast', {}, { kind: 'youTube', id: 'video', controls: false, beganAt: undefined }],
  ['OnDemand', { VideoType: 'Brightcove', VideoAccountId: '1' }, { kind: 'brightcove', account: '1', controls: true }],
  ['SynchronizedVideo', { VideoType: 'VimeoOneTime' }, { kind: 'vimeo', beganAt: 5000 }],
  ['LiveBroadcast', { VideoType: 'VimeoRecurring', VideoId: '1&a' }, { kind: 'frame', address: '?id=1%26a' }],
  ['LiveBroadcast', { VideoType: 'EmbedPlatform', VideoId: 'https://a.test' }, { address: 'https://a.test' }],
  ['LiveBroadcast', { VideoType: 'EmbedPlatform', VideoId: 'javascript://%0Aalert(1)' }, null],
  ['LiveBroadcast', { VideoType: 'Cinema' }, null],
])('"%s" with %j plays %j', (LiveStreamApiMode, item, source) => {
  const viewer = { RtmpOutputSetting: 'wss://', meetingUrl: '/zoom' };
  const chosen = liveSourceOf({ ...ITEM, LiveStreamApiMode, ...item }, viewer);
  // Null passes through `&&` as it is, so those rows demand exactly null.
  expect(chosen).toEqual(source && expect.objectContaining(source));
});

test('an iPhone gets a relayed stream as a playlist', () => {
  // The "!" is dropped and the slash is encoded, so the name stays a single step of the path.
  const source = liveSourceOf({ ...ITEM, LiveStreamApiMode: 'RTMPLive', StreamName: '!a/b' }, { needsHls: true });
  expect(source).toMatchObject({ kind: 'hls', address: '/live/a%2Fb/playlist.m3u8' });
});

test.each([
  ['Webcast', 'vimeo', 'recording'],
  ['SynchronizedVideo', 'youTube', 'video'],
  ['RTMPLive', 'youTube', 'video'],
])('the recording of "%s" plays from its beginning, with controls', (LiveStreamApiMode, kind, id) => {
  // The item has two videos, "video" on YouTube and "recording" on Vimeo, so the result shows
  // which of them was taken.
  const item = { ...ITEM, LiveStreamApiMode, RecordingVideoType: 'Vimeo', RecordingVideoId: 'recording' };
  expect(recordingSourceOf(item)).toEqual({ kind, id, controls: true });
});
