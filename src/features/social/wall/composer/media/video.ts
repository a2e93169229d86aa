import { getMessage } from '../../../../../core/app';
import { restoreStatusBar } from '../../../../../core/device/capture';
import { toJpeg } from '../../../../../core/device/smallerPicture';
import * as MessageBox from '../../../../../core/MessageBox';
import { settings } from '../../../../../core/settings';
import { tellFailure } from '../../../../../core/waiting/underMask';
import { send } from '../../../../../data/rest';
import { shell } from '../../../../../shell/shell';
import { escapeHtml } from '../../../../../ui/Markup';
import { Medium } from './Medium';
import type { Transfer } from './Transfer';

const TRANSCODING_TIMEOUT_MS = 180_000;
const POSTER = { quality: 50 };
const POSTER_TIMEOUT_MS = 5000;

/** Null when the attendee has been told why there is none. */
export async function recordVideo() {
  try {
    const clip = await shell.camera.recordVideo();
    if (!clip) MessageBox.alert(getMessage('Error'), getMessage('VideoCancelled'));
    return clip;
  } catch (error) {
    tellFailure({ what: 'Recording a video', text: escapeHtml(`Error code: ${Object(error).code ?? ''}`) }, error);
    return null;
  } finally {
    restoreStatusBar();
  }
}

/** Makes it short and small. What Android has recorded goes through the transcoder at once, for other phones' sake. */
export async function prepareVideo(clip: Blob, transfer: Transfer) {
  const { smallerVideo } = await import('./smallerVideo');
  const small = await smallerVideo(clip, transfer.signal, (part) => {
    transfer.part.value = part;
  });
  transfer.signal.throwIfAborted();
  if (shell.platform !== 'Android') return Medium.onDevice(small);
  const recorded = await transfer.upload(small);
  transfer.begin('preparing');
  const name = await transfer.upload(await transcodeVideo(`${transfer.wall.getBlobUri()}/${recorded}`));
  return Medium.stored(name, `${transfer.wall.getCdnBlobUri()}/${name}`);
}

async function transcodeVideo(address: string) {
  const request = `${settings.VideoTranscodingWebApiUri}video/transcode?path=${address}`;
  const headers = { 'Content-Type': 'application/json' };
  const reply = await send(request, { headers }, TRANSCODING_TIMEOUT_MS, (response) => response.text());
  return new Blob([dataURItoByteArray(reply)], { type: 'video/mp4' });
}

/** Throws for any other text, which must not take the clip's place. */
function dataURItoByteArray(text: string) {
  const comma = text.indexOf(',');
  const bytes = /^data:.*;base64$/.test(text.slice(0, comma)) ? atob(text.slice(comma + 1)) : '';
  if (!bytes) throw new Error('The transcoder has answered no video');
  return Uint8Array.from(bytes, (byte) => byte.charCodeAt(0));
}

/** The video's first frame. */
export async function drawPoster(address: string) {
  const video = Object.assign(document.createElement('video'), { crossOrigin: 'anonymous', muted: true });
  let timer: ReturnType<typeof setTimeout> | undefined;
  try {
    await new Promise((resolve, reject) => {
      const fail = () => reject(new Error('The video shows no frame'));
      timer = setTimeout(fail, POSTER_TIMEOUT_MS);
      video.onerror = fail;
      // Some phones have no frame to draw until they have been asked for a moment of the video.
      video.onloadedmetadata = () => Object.assign(video, { currentTime: 0.001 });
      video.onseeked = resolve;
      Object.assign(video, { preload: 'auto', playsInline: true, src: address });
    });
    return await toJpeg(video, { width: video.videoWidth, height: video.videoHeight }, POSTER);
  } finally {
    clearTimeout(timer);
    video.removeAttribute('src');
    video.load(); // lets go of the decoder
  }
}
