import type { PictureSettings } from '../../shell/Device';

/**
 * The picture as a JPEG that is fit to travel: upright, no larger than asked, and without what the camera noted in the
 * file, such as the place. Throws for a file that is no picture.
 */
export async function smallerPicture(file: Blob, settings: PictureSettings): Promise<Blob> {
  const picture = await createImageBitmap(file, { imageOrientation: 'from-image' });
  try {
    return await toJpeg(picture, picture, settings);
  } finally {
    picture.close();
  }
}

interface Size {
  width: number;
  height: number;
}

/** Of a picture, or of the frame that a video shows. */
export function toJpeg(source: CanvasImageSource, { width, height }: Size, { size, quality }: PictureSettings) {
  const scale = Math.min(1, (size ?? Number.POSITIVE_INFINITY) / Math.max(width, height));
  const canvas = new OffscreenCanvas(Math.ceil(width * scale), Math.ceil(height * scale));
  const pen = canvas.getContext('2d');
  if (!pen) throw new Error('The device has no room to draw the picture');
  pen.fillStyle = '#fff'; // what is transparent would turn black
  pen.fillRect(0, 0, canvas.width, canvas.height);
  pen.imageSmoothingQuality = 'high';
  pen.drawImage(source, 0, 0, canvas.width, canvas.height);
  return canvas.convertToBlob({ type: 'image/jpeg', quality: quality / 100 });
}
