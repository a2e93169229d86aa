import type { EventContent } from '../EventContent';
import { Refusal } from '../webServer';

const LARGEST_SIDE = 4000;
/** Phones have more dots than the pixels that they ask for. */
export const DENSITY = 2;
/** What is larger has dots enough. */
const SHARPENED_UP_TO = 800;
const BITMAP_TYPE = 'image/webp';

export const loadSharp = async () => (await import('sharp')).default;

/** Draws a picture of the event, cut to the size that `?width=&height=` asks for. */
export async function answerPicture(content: EventContent, request: Request, path: string, { mayChange = false }) {
  const drawing = content.picture(path);
  if (drawing === null) throw new Refusal(404, 'No such picture.');
  const parameters = new URL(request.url).searchParams;
  const file = await fileOf(drawing, side(parameters.get('width')), side(parameters.get('height')));
  return new Response(file, { headers: { 'cache-control': mayChange ? 'no-store' : 'max-age=3600' } });
}

/** Whole pixels, or nothing for a text that names no sensible size. */
function side(text: string | null) {
  const pixels = Math.round(Number(text));
  return pixels > 0 && pixels <= LARGEST_SIDE ? pixels : undefined;
}

const BITMAPS_KEPT = 500;
const bitmaps = new Map<string, Promise<Blob>>();

/**
 * Organisers and attendees send bitmaps, which a browser unpacks beside the page's own work. A drawing it would have to
 * read, style and paint in the midst of it. So only those that have no size of their own travel as they are.
 */
export async function fileOf(drawing: string, width?: number, height?: number) {
  const sized = resized(drawing, width, height);
  const ownWidth = /^<svg[^>]* width="(\d+)"/.exec(drawing)?.[1];
  if (!ownWidth) return new Blob([sized], { type: 'image/svg+xml' });
  if (bitmaps.size >= BITMAPS_KEPT) bitmaps.clear();
  const bitmap = bitmaps.get(sized) ?? toBitmap(sized, (width ?? Number(ownWidth)) > SHARPENED_UP_TO ? 1 : DENSITY);
  bitmaps.set(sized, bitmap);
  return bitmap;
}

const DOTS_PER_INCH = 72;

async function toBitmap(drawing: string, density: number) {
  const picture = (await loadSharp())(Buffer.from(drawing), { density: DOTS_PER_INCH * density });
  return new Blob([new Uint8Array(await picture.webp({ quality: 90, effort: 0 }).toBuffer())], { type: BITMAP_TYPE });
}

function resized(drawing: string, width?: number, height?: number) {
  if (!width && !height) return drawing;
  return drawing.replace(/<svg\b[^>]*>/, (tag) => {
    const others = tag.slice('<svg'.length).replace(/\s(width|height|preserveAspectRatio)="[^"]*"/g, '');
    const size = [width && ` width="${width}"`, height && ` height="${height}"`].filter(Boolean).join('');
    return `<svg${size} preserveAspectRatio="xMidYMid slice"${others}`;
  });
}
