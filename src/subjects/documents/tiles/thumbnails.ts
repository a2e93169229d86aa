import { logFailure } from '../../../core/log';
import { settings } from '../../../core/settings';

const TIMEOUT_MS = 10_000;

export const youTubeThumbnail = (videoId: string) =>
  `${settings.VideoThumbnailUri}/vi/${encodeURIComponent(videoId)}/hqdefault.jpg`;

/** By the video's link. A lookup that failed is made again when its tile is next drawn. */
const lookups = new Map<string, Promise<string | null>>();

/** The address of a video's picture, from a public service that knows those of many sites. */
export function lookUpThumbnail(link: string) {
  const lookup =
    lookups.get(link) ??
    ask(link).catch((error) => {
      logFailure('Looking up a video’s picture', error);
      lookups.delete(link);
      return null;
    });
  lookups.set(link, lookup);
  return lookup;
}

/** Not through `data/`: somebody else's silence says nothing about the platform. */
async function ask(link: string) {
  const address = `${settings.VideoLookupUri}/embed?url=${encodeURIComponent(link)}`;
  const reply = await fetch(address, { signal: AbortSignal.timeout(TIMEOUT_MS) });
  if (!reply.ok) throw new Error(`Status ${reply.status}`);
  const { thumbnail_url: picture }: { thumbnail_url?: unknown } = await reply.json();
  return typeof picture === 'string' && /^https?:\/\//i.test(picture) ? picture : null;
}
