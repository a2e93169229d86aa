import type { RunningEvent } from '../../RunningEvent';
import { Refusal } from '../../webServer';

/** Stands in for the service that converts videos: it answers what it was given. It reads the wall's container only. */
export async function answerTranscoding({ tokens }: RunningEvent, request: Request, path: string) {
  const container = tokens.nameOf('swb').toLowerCase();
  const [, asked, name] = /\/(\w+)\/([\w-]+)$/.exec(new URL(request.url).searchParams.get('path') ?? '') ?? [];
  if (path !== 'video/transcode' || asked !== container) throw new Refusal(400, 'This is no video of the wall.');
  const video = await fetch(`${tokens.blobUri}${container}/${name}`);
  if (!video.ok) throw new Refusal(404, 'No such video.');
  return new Response(`data:video/mp4;base64,${Buffer.from(await video.arrayBuffer()).toString('base64')}`);
}
