import type { PictureSettings } from '../../shell/Device';

/**
 * The picture as a JPEG that is fit to travel: upright, no larger than asked, and without what the camera noted in the
 * file, such as the place. Throws for a file that is no picture.
 */
export async function smallerPicture(file: Blob, settings: PictureSettings): Promise<Blob> {
  const picture = await createImageBitmap(file, { imageOrientation: 'from-image' }).catch(() => readAsElement(file));
  try {
    return await toJpeg(picture, picture, settings);
  } finally {
    if ('close' in picture) picture.close();
  }
}

/** For older browsers, which make no upright bitmaps. The screen stands still for longer meanwhile. */
async function readAsElement(file: Blob) {
  const picture = new Image();
  picture.src = URL.createObjectURL(file);
  await picture.decode().finally(() => URL.revokeObjectURL(picture.src));
  return picture;
}

interface Size {
  width: number;
  height: number;
}

/** Of a picture, or of the frame that a video shows. */
export function toJpeg(source: CanvasImageSource, { width, height }: Size, { size, quality }: PictureSettings) {
  const scale = Math.min(1, (size ?? Number.POSITIVE_INFINITY) / Math.max(width, height));
  const canvas = Object.assign(document.createElement('canvas'), {
    width: Math.ceil(width * scale),
    height: Math.ceil(height * scale),
  });
  const pen = canvas.getContext('2d');
  if (!pen) throw new Error('The device has no room to draw the picture');
  pen.fillStyle = '#fff'; // what is transparent would turn black
  pen.fillRect(0, 0, canvas.width, canvas.height);
  pen.imageSmoothingQuality = 'high';
  pen.drawImage(source, 0, 0, canvas.width, canvas.height);
  return new Promise<Blob>((resolve, reject) =>
    canvas.toBlob(
      (jpeg) => (jpeg ? resolve(jpeg) : reject(new Error('The device can’t make a JPEG'))),
      'image/jpeg',
      quality / 100,
    ),
  );
}
