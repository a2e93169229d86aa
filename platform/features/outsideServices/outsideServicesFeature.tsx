import { readFile } from 'node:fs/promises';
import type { Feature } from '../../Feature';
import type { RunningEvent } from '../../RunningEvent';
import { sitePage } from '../../sitePage';
import { Refusal } from '../../webServer';

/** Stand-ins for other people's services: the map, the viewer for documents, and the sites of recordings. */
export const outsideServicesFeature: Feature = (event) => ({
  areas: {
    mapService: (_request, path) => answerMapScript(path),
    viewer: ({ url }) => showDocument(event, new URL(url).searchParams.get('url') ?? ''),
    videoSites: ({ url }, path) => answerVideoSite(event, path, new URL(url).searchParams),
  },
});

async function answerMapScript(path: string) {
  if (path !== 'maps/api/js') throw new Refusal(404, 'No such script.');
  const script = await readFile(new URL('mapScript.js', import.meta.url), 'utf8');
  return new Response(script, { headers: { 'content-type': 'text/javascript; charset=utf-8' } });
}

/** The event's own documents are ones that a browser shows by itself. */
function showDocument({ origin }: RunningEvent, address: string) {
  if (address.startsWith(`${origin}/documents/`)) return Response.redirect(address);
  return sitePage('Document viewer', <section>{`The viewer would show ${address}`}</section>);
}

/** A video's id is the name of one of the event's story pictures, which serves as its still. */
function answerVideoSite({ origin }: RunningEvent, path: string, query: URLSearchParams) {
  const stillOf = (link: string) => `${origin}/pictures/stories/${encodeURIComponent(link.split(/[/=]/).at(-1) ?? '')}`;
  const [, videoId] = /^vi\/(.+)\/hqdefault\.jpg$/.exec(path) ?? [];
  if (videoId) return Response.redirect(stillOf(videoId));
  if (path === 'embed') return Response.json({ thumbnail_url: stillOf(query.get('url') ?? '') });
  return sitePage(
    'Recording',
    // biome-ignore lint/a11y/useMediaCaption: nobody speaks in the clip
    <video controls src="/streams/clips/stage.mp4" poster={stillOf(query.get('v') ?? path)} />,
  );
}
