import { mkdirSync, readdirSync } from 'node:fs';
import { basename, join } from 'node:path';
import sharp from 'sharp';

const ICON = 'resources/appIcons/icon.svg';
const PUSH_ICON = 'resources/appIcons/push.svg';
/** 24 of Android's points on the sharpest screens. Others make it smaller. */
const PUSH_ICON_SIDE = 96;

/** Puts the app's own icon into the framework's pictures: those of the home screen and of the moment before the start. */
export async function drawIcon(folder: string) {
  const pictures = readdirSync(folder, { recursive: true, encoding: 'utf8' }).filter((path) =>
    /^(AppIcon|ic_launcher|splash).*\.png$/.test(basename(path)),
  );
  await Promise.all(pictures.map((path) => draw(join(folder, path))));
}

/** What Android shows beside a push, as "push" among the app's pictures. */
export async function drawPushIcon(folder: string) {
  mkdirSync(join(folder, 'drawable-xxxhdpi'), { recursive: true });
  await sharp(PUSH_ICON).resize(PUSH_ICON_SIDE).png().toFile(join(folder, 'drawable-xxxhdpi/push.png'));
}

async function draw(picture: string) {
  const { width, height } = await sharp(picture).metadata();
  const side = Math.round(Math.min(width, height) * shareOf(basename(picture)));
  const icon = await sharp(ICON).resize(side).toBuffer();
  await sharp({ create: { width, height, channels: 3, background: 'white' } })
    .composite([{ input: icon }])
    .removeAlpha()
    .png()
    .toFile(picture);
}

function shareOf(name: string) {
  if (name.startsWith('splash')) return 0.25;
  // Android cuts off its edges.
  return name.includes('foreground') ? 0.7 : 1;
}
