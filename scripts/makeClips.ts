/*
 * Makes the clips from drawings, synthetic speech and a computed chord. A browser turns each
 * drawing into a picture, and ffmpeg moves one picture over another and adds the sound. Pictures,
 * speech and an unneeded playlist go to a temporary folder, the finished clips to the folder that
 * `CLIPS` names. The steps run one after another, because films reuse the same picture files and
 * the segments are cut from the finished stage clip.
 */
import { execFileSync } from 'node:child_process';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { chromium as playwright } from 'playwright';
import { lettering } from '../platform/event/pictures/drawing/lettering';
import { cyclist } from '../platform/event/pictures/drawing/scenery';
import { street } from '../platform/event/pictures/drawing/street';
import { at, box, dot, svg } from '../platform/event/pictures/drawing/svg';
import { drawPicture } from '../platform/event/pictures/drawPicture';
import { stage } from '../platform/event/pictures/stage';
import { SPOKEN } from '../platform/event/programme/spoken';
import { CLIPS, SEGMENT_SECONDS, STAGE_SECONDS } from '../platform/features/streams/clips';
import { chromium } from './chromium.mjs';

/** Draws the demo's clips anew: `npx tsx scripts/makeClips.ts`. It needs ffmpeg and espeak-ng. */

const TRAILER_SECONDS = 8;
/**
 * 25 frames a second and a key frame every 50 give one every 2 seconds, with none added at scene
 * changes. Copying into segments can cut only at key frames, so `SEGMENT_SECONDS` depends on this.
 */
const VIDEO = '-c:v libx264 -crf 30 -preset slow -pix_fmt yuv420p -r 25 -g 50 -sc_threshold 0'.split(' ');
const AUDIO = '-c:a aac -b:a 32k -ar 44100 -ac 1 -movflags +faststart'.split(' ');
/**
 * Three tones struck together that fade and start again every 2 seconds. The comma is escaped, or
 * ffmpeg would take it for the end of the filter.
 */
const CHORD = 'aevalsrc=0.08*(sin(2*PI*262*t)+sin(2*PI*330*t)+sin(2*PI*392*t))*exp(-1.5*mod(t\\,2))';
/**
 * Shows the seconds played with at least two digits, such as 07.
 */
const CLOCK = "drawtext=text='%{eif\\:t\\:d\\:2}':x=w-46:y=h-32:fontsize=20:fontcolor=white";

const work = mkdtempSync(join(tmpdir(), 'clips-'));
const browser = await playwright.launch({ executablePath: chromium() });
/**
 * Drawings are laid out at 960 by 540, but two thirds of that makes pictures, and so clips, of 640
 * by 360. Positions in ffmpeg's words count in these smaller pixels.
 */
const page = await browser.newPage({ viewport: { width: 960, height: 540 }, deviceScaleFactor: 2 / 3 });

const ffmpeg = (...words: string[]) => execFileSync('ffmpeg', ['-y', '-loglevel', 'error', ...words]);
const clip = (file: string) => join(fileURLToPath(CLIPS), file);
const frame = (content: string) => svg(960, 540, content);

async function still(name: string, drawing: string) {
  const path = join(work, `${name}.png`);
  await page.setContent(`<body style="margin: 0; overflow: hidden">${drawing}`);
  await page.evaluate('document.fonts.ready');
  // Leaves out the white page, so that the ground shows through around a figure.
  await page.screenshot({ path, omitBackground: true });
  // A looped picture never ends by itself: `film` has to limit the length.
  return ['-loop', '1', '-i', path];
}

/** Each line begins at its own moment, so that captions and interpreters keep step. */
function speech(voice: string, lines: string[]) {
  const inputs = lines.flatMap((line, index) => {
    const path = join(work, `${voice}${index}.wav`);
    execFileSync('espeak-ng', ['-v', voice, '-s', '150', '-w', path, line]);
    return ['-i', path];
  });
  // Silence fills each line up to its equal share: 4 lines in 40 seconds would get 10 each. A line
  // that speaks for longer isn't cut, and would push the later ones back.
  const padded = lines.map((_, index) => `[${index}]apad=whole_dur=${STAGE_SECONDS / lines.length}[a${index}];`);
  const joined = `${lines.map((_, index) => `[a${index}]`).join('')}concat=n=${lines.length}:v=0:a=1`;
  const path = join(work, `${voice}.wav`);
  ffmpeg(...inputs, '-filter_complex', padded.join('') + joined, path);
  return ['-i', path];
}

/** Something moves over a ground, as `motion` says in ffmpeg's words. */
async function film(name: string, seconds: number, [ground, figure, motion]: Scene, sound: string[] = []) {
  // The order counts: the filter knows the ground as input 0 and the figure as input 1, so sound
  // comes after them.
  const layers = [...(await still('ground', ground)), ...(await still('figure', figure))];
  const filter = ['-filter_complex', `[0][1]overlay=${motion}`];
  ffmpeg(...layers, ...sound, ...filter, '-t', String(seconds), ...VIDEO, ...AUDIO, clip(`${name}.mp4`));
}

type Scene = [ground: string, figure: string, motion: string];

const rider = (y: number) => frame(at(10, y, 2, cyclist(0, '#E5563A', '#F2B84B', '#C98E68', '#3B2540')));
/**
 * Goes from 80 pixels left of the frame to its right edge at 640, then starts over. With 8
 * seconds, second 4 gives 0.5 * 720 - 80 = 280.
 */
const ride = (seconds: number) => `x='mod(t,${seconds})/${seconds}*720-80'`;

function trailer(text: string, sky: string): Scene {
  const title = lettering({ text, x: 480, y: 150, size: 60, colour: '#17443A', align: 'middle' });
  const town = at(0, 450, 1.6, street(11)) + box(0, 450, 960, 90, '#5B6770');
  return [frame(box(0, 0, 960, 540, sky) + town + title), rider(510), ride(TRAILER_SECONDS)];
}

const signing: Scene = [
  frame(box(0, 0, 960, 540, '#31425B') + at(210, 0, 1, resized(drawPicture('people/maren-holt', '') ?? ''))),
  frame(dot(380, 450, 36, '#E8B796') + dot(580, 410, 36, '#E8B796')),
  "x='22*sin(PI*t)':y='18*sin(2*PI*t)'",
];

function resized(portrait: string) {
  return portrait.replace(/ width="\d+" height="\d+"/, ' width="540" height="540"');
}

const music = ['-f', 'lavfi', '-i', CHORD];
// The comma puts the clock behind the overlay in the same chain, so it is drawn on top of both
// pictures.
await film('stage', STAGE_SECONDS, [stage(), rider(440), `${ride(10)},${CLOCK}`], speech('en-gb', SPOKEN.english));
await film('welcome', TRAILER_SECONDS, trailer('Welcome to Kerb & Canopy', '#F7EFDF'), music);
await film('partners', TRAILER_SECONDS, trailer('With thanks to our partners', '#D5E8EC'), music);
await film('thanks', TRAILER_SECONDS, trailer('Thank you for watching', '#F6D9B8'), music);
await film('signing', TRAILER_SECONDS, signing);
ffmpeg(...speech('da', SPOKEN.danish), ...AUDIO, clip('danish.mp4'));
ffmpeg(...speech('es', SPOKEN.spanish), ...AUDIO, clip('spanish.mp4'));

const segments = ['-f', 'hls', '-hls_time', String(SEGMENT_SECONDS), '-hls_segment_filename', clip('stage-%d.mpegts')];
// Copies without encoding anew. Only the segments are kept: the playlist goes away with the
// temporary folder.
ffmpeg('-i', clip('stage.mp4'), '-c', 'copy', ...segments, join(work, 'unused.m3u8'));

await browser.close();
rmSync(work, { recursive: true });
