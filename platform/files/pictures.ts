import type { EventContent } from '../EventContent';
import { Refusal } from '../webServer';

const LARGEST_SIDE = 4000;

/** Draws a picture of the event, cut to the size that `?width=&height=` asks for. */
export function answerPicture(content: EventContent, request: Request, path: string, { mayChange = false }) {
  const drawing = content.picture(path);
  if (drawing === null) throw new Refusal(404, 'No such picture.');
  const parameters = new URL(request.url).searchParams;
  return new Response(resized(drawing, side(parameters.get('width')), side(parameters.get('height'))), {
    headers: { 'content-type': 'image/svg+xml', 'cache-control': mayChange ? 'no-store' : 'max-age=3600' },
  });
}

/** Whole pixels, or nothing for a text that names no sensible size. */
function side(text: string | null) {
  const pixels = Math.round(Number(text));
  return pixels > 0 && pixels <= LARGEST_SIDE ? pixels : undefined;
}

function resized(drawing: string, width?: number, height?: number) {
  if (!width && !height) return drawing;
  return drawing.replace(/<svg\b[^>]*>/, (tag) => {
    const others = tag.slice('<svg'.length).replace(/\s(width|height|preserveAspectRatio)="[^"]*"/g, '');
    const size = [width && ` width="${width}"`, height && ` height="${height}"`].filter(Boolean).join('');
    return `<svg${size} preserveAspectRatio="xMidYMid slice"${others}`;
  });
}
