/*
 * Cuts, shrinks and keeps the photos that attendees send, and serves them by name. `add` stores a
 * JPEG under a random name; `answer` finds it by that name and scales it down if a smaller width
 * is asked for.
 */
import { randomUUID } from 'node:crypto';
import { membersOf } from '../../../src/core/outsideData';
import { DENSITY, loadSharp } from '../../files/pictures';
import type { Memory } from '../../Memory';
import { Refusal } from '../../webServer';

const KEPT_WIDTH = 600;

/** The photos that attendees have sent. Only the chosen part is kept, without the camera's remarks. */
export class Photos {
  private readonly files: Map<string, Uint8Array>;

  constructor(memory: Memory) {
    this.files = memory.keep('photos', { files: new Map<string, Uint8Array>() }).files;
  }

  /** Answers the new photo's name. The edges count in the picture as it stands upright. */
  async add(dataUri: string, edges: unknown) {
    // X1 and Y1 are the upper left corner, X2 and Y2 the lower right: 100 and 400 across make a
    // width of 300.
    const { X1, X2, Y1, Y2 } = membersOf(edges);
    const [left, top] = [Number(X1), Number(Y1)];
    // Drops the data URI's head up to the comma. Without a comma indexOf gives -1, and the whole
    // text is decoded.
    const whole = Buffer.from(dataUri.slice(dataUri.indexOf(',') + 1), 'base64');
    const sharp = await loadSharp();
    const name = randomUUID();
    try {
      // Turning upright comes before cutting, or the edges would fall on the wrong part of a photo
      // taken sideways.
      const part = sharp(whole, { autoOrient: true })
        .extract({ left, top, width: Number(X2) - left, height: Number(Y2) - top })
        .resize({ width: KEPT_WIDTH, withoutEnlargement: true });
      // JPEG knows no transparency, so clear areas are laid on white.
      this.files.set(name, await part.flatten({ background: '#fff' }).jpeg().toBuffer());
    } catch {
      throw new Refusal(400, 'This is no picture, or the part lies outside it.');
    }
    return name;
  }

  async answer(request: Request, name: string) {
    const file = this.files.get(name);
    if (!file) throw new Refusal(404, 'No such photo.');
    // A missing width counts as 0 and a word as NaN; neither passes the test below, and the kept
    // file goes out as it is. Smaller sizes are cut to a square.
    const side = Math.round(Number(new URL(request.url).searchParams.get('width')) * DENSITY);
    const sized = side > 0 && side < KEPT_WIDTH ? await (await loadSharp())(file).resize(side, side).toBuffer() : file;
    const headers = { 'content-type': 'image/jpeg', 'cache-control': 'max-age=3600' };
    return new Response(new Uint8Array(sized), { headers });
  }
}
