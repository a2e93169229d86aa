/*
 * Pins down what a session's page shows at a given moment, and how the time left reads. Each row
 * of the first table states a moment, the agenda fields and facts that differ from a plain
 * one-hour video session, and the parts of the screen that must follow. The server's time is
 * passed in as a fact, so no clock has to be faked. Many rows come in pairs on both sides of a
 * limit, because the comparisons in `screenAt` decide to the millisecond which side counts.
 */
import { expect, test } from 'vitest';
import type { Agenda } from '../../../data/records/agenda';
import { type Facts, getFormattedRemainingTime, type Screen, screenAt } from './screenAt';

/**
 * The same instant as the start in `VIDEO`; the two have to change together, as all offsets count
 * from here.
 */
const START = Date.parse('2030-05-14T10:00:00Z');
const MINUTE = 60;
const END = 60 * MINUTE;
/**
 * Takes seconds from the start, negative before it, and gives the milliseconds that `Facts` holds:
 * `at(-10)` is ten seconds before ten o'clock.
 */
const at = (seconds: number) => START + seconds * 1000;

const VIDEO: Agenda = {
  Id: 's',
  StartDateTimeUtc: '2030-05-14T10:00:00+00:00',
  EndDateTimeUtc: '2030-05-14T11:00:00+00:00',
  LiveStreamApiMode: 'LiveBroadcast',
};
/**
 * Such a session goes live only while `onAir` holds, so 400 seconds after its start it still shows
 * the waiting room.
 */
const WEBCAST = { LiveStreamApiMode: 'Webcast' };
/**
 * Both fields are needed: with the ids emptied, the ended session shows no media at all.
 */
const PLAYLIST = { PostClosingDisplayType: 'Vimeo', PostClosingVideoIds: 'a' };
const RECORDED = { LiveStreamApiRecording: true, RecordingVideoId: 'r', RecordingVideoType: 'Vimeo' };
/**
 * `isOver` still turns true after the end, but `hasEnded` doesn't, so the session can be live and
 * offer its recording at once.
 */
const RUNS_ON = { DisableAutomaticSessionEnd: true };
/**
 * The five minutes count only for `SpecifiedMinutesBeforeStart`. `OneMinuteBeforeStart` opens at
 * 15 * 60 = 900 seconds before the start whatever they say, hence the pair of rows at -900 and
 * -901.
 */
const opens = (PreOpeningAccessibility: string) => ({ PreOpeningAccessibility, PreOpeningAccessibilityMinutes: 5 });
const joined = { joined: true };
/**
 * A stop holds the screen back for one second: at second 60 it has just happened, at 61 the page
 * awaits the studio again. A stop before the start, as at -60, doesn't lead to the closing videos.
 */
const stopped = (second: number) => ({ joined: true, stoppedAt: at(second) });

test.each<[what: string, second: number, item: Partial<Agenda>, facts: Partial<Facts>, screen: Partial<Screen>]>([
  ['closed before the start', -1, {}, {}, { joinBar: false, languages: 'disabled', asksForReactions: false }],
  ['open at the start', 0, {}, {}, { joinBar: true, media: 'none', languages: 'enabled', asksForReactions: true }],
  ['open at any time', -9999 * MINUTE, opens('AnyTime'), {}, { joinBar: true }],
  ['"one minute" is fifteen', -15 * MINUTE, opens('OneMinuteBeforeStart'), {}, { joinBar: true }],
  ['and no more', -15 * MINUTE - 1, opens('OneMinuteBeforeStart'), {}, { joinBar: false }],
  ['the organiser’s minutes', -5 * MINUTE, opens('SpecifiedMinutesBeforeStart'), {}, { joinBar: true }],
  ['before those', -5 * MINUTE - 1, opens('SpecifiedMinutesBeforeStart'), {}, { joinBar: false }],
  ['without a ticket', 5, WEBCAST, { mayJoin: false }, { joinBar: false, asksForReactions: true }],
  ['in Zoom itself', 5, { Platform: 'Zoom' }, {}, { joinBar: false, languages: 'disabled' }],
  ['passed on from Zoom', 5, { Platform: 'Zoom', StreamZoomviaWebcast: true }, {}, { joinBar: true }],
  ['without times', 5, { StartDateTimeUtc: null, EndDateTimeUtc: null }, {}, { joinBar: false, isOver: false }],

  ['waiting', -11, {}, joined, { media: 'preSession', countdown: 'early', joinBar: false }],
  ['the last seconds', -10, {}, joined, { countdown: 'lastSeconds' }],
  ['the very last', -1, {}, joined, { media: 'preSession', countdown: 'soon' }],
  ['begun', 0, {}, joined, { media: 'live', webcastButtons: false, awaitsBroadcast: false }],
  ['a late studio', 400, WEBCAST, joined, { media: 'preSession', countdown: 'soon', awaitsBroadcast: true }],
  ['an early studio', -30, WEBCAST, { ...joined, onAir: true }, { media: 'preSession' }],
  ['on air', 5, WEBCAST, { ...joined, onAir: true }, { media: 'live', webcastButtons: true, awaitsBroadcast: false }],
  ['a partner’s studio', 0, { ...WEBCAST, StreamviaAVPartner: true }, joined, { media: 'live' }],

  ['just stopped', 60, { ...WEBCAST, ...PLAYLIST }, stopped(60), { media: 'postSession', awaitsBroadcast: false }],
  ['stopped', 61, WEBCAST, stopped(60), { media: 'preSession', awaitsBroadcast: true }],
  ['started again', 90, { ...WEBCAST, ...PLAYLIST }, { ...stopped(60), onAir: true }, { media: 'live' }],
  ['again, for a bystander', 90, WEBCAST, { stoppedAt: at(60), onAir: true }, { media: 'none', joinBar: true }],
  ['a video goes on by itself', 61, PLAYLIST, stopped(60), { media: 'live' }],
  ['a rehearsal has stopped', 5, { ...WEBCAST, ...PLAYLIST }, stopped(-60), { media: 'preSession' }],

  ['the very end', END, {}, joined, { media: 'live', isOver: false }],
  ['over', END + 1, RECORDED, joined, { media: 'none', recordingBar: true, languages: 'hidden', joinBar: false }],
  ['with a playlist', END + 1, PLAYLIST, joined, { media: 'postSession', recordingBar: false }],
  ['with an empty one', END + 1, { ...PLAYLIST, PostClosingVideoIds: '' }, joined, { media: 'none' }],
  ['for a bystander', END + 1, PLAYLIST, {}, { media: 'none', joinBar: false }],
  ['running on', END + 99, { ...RUNS_ON, ...RECORDED }, joined, { media: 'live', languages: 'enabled' }],
  ['for who was there', END + 99, { ...RUNS_ON, ...RECORDED }, {}, { joinBar: true, recordingBar: true }],
  ['not for who comes now', END + 99, RUNS_ON, { openedAt: at(END + 9) }, { joinBar: false, languages: 'hidden' }],
  ['the recording', END + 1, RECORDED, { playsRecording: true }, { media: 'recording' }],
  ['moved to later meanwhile', 5, RECORDED, { playsRecording: true }, { media: 'none', joinBar: true }],
  ['no recording without a ticket', END + 1, RECORDED, { mayJoin: false }, { recordingBar: false }],
])('%s', (_what, second, item, facts, screen) => {
  // An attendee with a ticket who opened the page long before the end, as zero lies in 1970. Only
  // the row with `openedAt` after the end is shut out of a session that runs on.
  const usual = { mayJoin: true, openedAt: 0, joined: false, playsRecording: false, onAir: false, stoppedAt: null };
  // The row's values are spread last so that they win, and only the fields it names are compared.
  expect(screenAt({ ...usual, now: at(second), item: { ...VIDEO, ...item }, ...facts })).toMatchObject(screen);
});

// Fractions are cut, not rounded, so 60.9 gives "1m 0s" and 0.9 gives nothing. At -70 the parts
// are zero, -1 and -10; none is above zero, so the text stays empty.
test.each([
  [40 * 24 * 3600, '960h 0m 0s'],
  [3605, '1h 0m 5s'],
  [60.9, '1m 0s'],
  [45, '45s'],
  [0.9, ''],
  [-70, ''],
])('%d seconds read "%s"', (seconds, text) => {
  expect(getFormattedRemainingTime(seconds * 1000)).toBe(text);
});
