import { delay } from '../../../../core/waiting/delay';

/** The width by the height of pictures, by their addresses: posts say nothing of it. */
export const shapes = new Map<string, number>();

const LOOK_EVERY_MS = 20;

/** A picture tells its size with its first bytes. It goes on arriving, and is there when it is drawn. */
export async function learnShape(address: string, deadline: number) {
  if (!address || shapes.has(address)) return;
  const image = Object.assign(new Image(), { referrerPolicy: 'no-referrer', src: address });
  while (!image.naturalHeight && !image.complete && performance.now() < deadline) await delay(LOOK_EVERY_MS);
  if (image.naturalHeight) shapes.set(address, image.naturalWidth / image.naturalHeight);
}
