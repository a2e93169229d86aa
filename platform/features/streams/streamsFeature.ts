/*
 * Serves the players' scripts, the page for their frames, the clips and a live playlist. The first
 * part of the path chooses the service, and the second names the script, clip or stream.
 * `RtmpOutputSetting` leads attendees' apps to the `director` branch.
 */
import { readdirSync, readFileSync } from 'node:fs';
import type { Feature } from '../../Feature';
import { Refusal } from '../../webServer';
import { answerClip, clipOf, livePlaylist } from './clips';

const STAND_INS = new URL('standIns/', import.meta.url);

const FRAME_PAGE = `<!doctype html>
<html lang="en" style="height: 100%">
<meta charset="utf-8"><title>Video</title>
<body style="height: 100%; margin: 0; overflow: hidden; background: #000">
<script type="module" src="/streams/standIns/frame.js"></script>`;

/** Stands in for the video services. `.env.demo` leads the app here. */
export const streamsFeature: Feature = ({ origin, madeAt }) => ({
  attendeeStorage: { RtmpOutputSetting: `${origin}/streams/director/` },
  areas: {
    streams(request, path) {
      const [service, name = ''] = path.split('/');
      switch (service) {
        case 'standIns':
          return answerScript(name);
        case 'brightcove':
          return answerScript('brightcove.js');
        case 'frame':
        case 'event':
        case 'zoom':
          return new Response(FRAME_PAGE, { headers: { 'content-type': 'text/html; charset=utf-8' } });
        case 'director':
          // A name that matches no clip gets `stage` rather than a refusal.
          return Response.json({ clip: clipOf(name) });
        case 'videos':
          return answerClip(request, `${clipOf(name)}.mp4`);
        case 'clips':
          return answerClip(request, name);
        case 'live':
          // The playlist depends on the time since `madeAt` alone, so viewers share one position:
          // after 65 seconds the first segment listed is number 32.
          return livePlaylist(Date.now() - madeAt);
        default:
          throw new Refusal(404, 'No such service.');
      }
    },
  },
});

function answerScript(name: string) {
  // Compares with the folder's own list, so a name that leads elsewhere gets a 404 too.
  if (!readdirSync(STAND_INS).includes(name)) throw new Refusal(404, 'No such script.');
  const headers = { 'content-type': 'text/javascript; charset=utf-8' };
  return new Response(readFileSync(new URL(name, STAND_INS), 'utf8'), { headers });
}
