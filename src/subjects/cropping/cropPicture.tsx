import { useLayoutEffect } from 'preact/hooks';
import { CoveringPlace } from '../../navigation/Place';
import { CropPage } from './CropPage';
import { type Crop, SQUARE } from './crop';
import { type Picture, readPicture } from './picture';

const QUALITY = 0.92;

/** Lets the attendee cut a square out of a picture. Null when they go back; fails for a file that is no picture. */
export async function cropPicture(file: Blob): Promise<Blob | null> {
  const picture = await readPicture(file);
  const crop = await askForCrop(picture);
  return crop && cut(picture, crop);
}

function askForCrop(picture: Picture) {
  return new Promise<Crop | null>((resolve) => {
    async function onSave(crop: Crop) {
      resolve(crop);
      place.close();
    }
    function Question() {
      useLayoutEffect(() => () => resolve(null), []);
      return <CropPage picture={picture} shape={SQUARE} onSave={onSave} />;
    }
    const place = new CoveringPlace(() => <Question />);
  });
}

function cut({ image }: Picture, { x, y, width, height }: Crop) {
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  const context = canvas.getContext('2d');
  if (!context) throw new Error('The device can’t draw the picture');
  context.fillStyle = '#fff'; // a JPEG would show black where the picture is clear
  context.fillRect(0, 0, width, height);
  context.drawImage(image, -x, -y);
  return new Promise<Blob>((resolve, reject) =>
    canvas.toBlob((blob) => (blob ? resolve(blob) : reject(new Error('Too large to cut'))), 'image/jpeg', QUALITY),
  );
}
