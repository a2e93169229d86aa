import { readdirSync, readFileSync } from 'node:fs';
import { Refusal } from '../../webServer';

/** The demo's moving pictures. `scripts/makeClips.ts` has made them. */

export const CLIPS = new URL('clips/', import.meta.url);
export const SEGMENT_SECONDS = 2;
export const STAGE_SECONDS = 30;
const SEGMENTS_LISTED = 6;

/** Providers' ids and names of streams end with the name of their clip. Any other shows the stage. */
export function clipOf(id: string) {
  const names = readdirSync(CLIPS).filter((file) => file.endsWith('.mp4'));
  return names.find((file) => `${id}.mp4`.endsWith(file))?.replace('.mp4', '') ?? 'stage';
}

/** Video elements ask for parts of a file, and can't seek without them. */
export function answerClip(request: Request, file: string) {
  if (!readdirSync(CLIPS).includes(file)) throw new Refusal(404, 'No such clip.');
  const content = new Uint8Array(readFileSync(new URL(file, CLIPS)));
  const type = file.endsWith('.mp4') ? 'video/mp4' : 'video/mp2t';
  const headers = { 'content-type': type, 'accept-ranges': 'bytes' };
  const [, from, to] = /^bytes=(\d+)-(\d*)$/.exec(request.headers.get('range') ?? '') ?? [];
  if (from === undefined) return new Response(content, { headers });
  const last = Math.min(to ? Number(to) : content.length, content.length - 1);
  if (Number(from) > last) throw new Refusal(416, 'The clip is shorter.');
  const range = { 'content-range': `bytes ${from}-${last}/${content.length}` };
  return new Response(content.slice(Number(from), last + 1), { status: 206, headers: { ...headers, ...range } });
}

/** The stage over and over, as a live playlist: it lists the latest segments, and never ends. */
export function livePlaylist(runsForMs: number) {
  const perRound = STAGE_SECONDS / SEGMENT_SECONDS;
  const first = Math.floor(runsForMs / 1000 / SEGMENT_SECONDS);
  const segments = Array.from({ length: SEGMENTS_LISTED }, (_, position) => {
    const part = (first + position) % perRound;
    const seam = part === 0 && position > 0 ? ['#EXT-X-DISCONTINUITY'] : [];
    return [...seam, `#EXTINF:${SEGMENT_SECONDS}.0,`, `/streams/clips/stage-${part}.mpegts?${first + position}`];
  });
  const lines = [
    '#EXTM3U',
    '#EXT-X-VERSION:3',
    `#EXT-X-TARGETDURATION:${SEGMENT_SECONDS}`,
    `#EXT-X-MEDIA-SEQUENCE:${first}`,
    `#EXT-X-DISCONTINUITY-SEQUENCE:${Math.floor(first / perRound)}`,
    ...segments.flat(),
  ];
  return new Response(`${lines.join('\n')}\n`, { headers: { 'content-type': 'application/vnd.apple.mpegurl' } });
}
