import {
  BlobSource,
  BufferTarget,
  Conversion,
  Input,
  MP4,
  Mp4OutputFormat,
  Output,
  QTFF,
  QUALITY_MEDIUM,
  WEBM,
} from 'mediabunny';

const LONGEST_SECONDS = 10;
const LONGEST_SIDE = 640;
const TYPE = 'video/mp4';

/**
 * The first seconds of a clip as a small MP4, without what the camera noted in the file. A device that can't encode
 * answers the clip as it is. Throws for a file that is no video.
 */
export async function smallerVideo(clip: Blob, signal: AbortSignal, onProgress: (part: number) => void) {
  const input = new Input({ source: new BlobSource(clip), formats: [MP4, QTFF, WEBM] });
  try {
    const track = await input.getPrimaryVideoTrack();
    if (!track) throw new Error('The file holds no video');
    const [width, height] = await Promise.all([track.getDisplayWidth(), track.getDisplayHeight()]);
    const scale = Math.min(1, LONGEST_SIDE / Math.max(width, height));
    const target = new BufferTarget();
    const conversion = await Conversion.init({
      input,
      output: new Output({ format: new Mp4OutputFormat({ fastStart: 'in-memory' }), target }),
      tracks: 'primary',
      video: { width: even(width * scale), height: even(height * scale), fit: 'cover', quality: QUALITY_MEDIUM },
      trim: { end: Math.min(LONGEST_SECONDS, await input.computeDuration()) },
      tags: {},
      showWarnings: false,
    });
    // Neither its pictures nor its sound may get lost.
    if (!conversion.isValid || conversion.discardedTracks.length > 0) return new Blob([clip], { type: TYPE });
    signal.throwIfAborted();
    signal.addEventListener('abort', () => conversion.cancel());
    conversion.onProgress = onProgress;
    await conversion.execute();
    return new Blob([target.buffer ?? clip], { type: TYPE });
  } finally {
    input.dispose();
  }
}

/** As encoders want their sizes. */
const even = (pixels: number) => Math.max(2, 2 * Math.round(pixels / 2));
