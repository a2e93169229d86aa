/*
 * Checks what prepareVideo uploads on Android: the recorded clip first, then the transcoder's
 * answer only if that is a base64 data address with content. The encoder, fetch and
 * Transfer.upload are replaced, so the rows differ only in the reply and the expected texts.
 */
import { expect, it, vi } from 'vitest';
import { shell } from '../../../../../shell/shell';
import { WallStorage } from '../../storage/WallStorage';
import { Transfer } from './Transfer';
import { prepareVideo } from './video';

vi.mock('./smallerVideo', () => ({ smallerVideo: async (clip: Blob) => clip }));

it.each([
  ['data:video/mp4;base64,YWJj', ['clip', 'abc']],
  ['Sorry, busy', ['clip']],
  ['data:video/mp4;base64,', ['clip']],
])('lets only a video take the place of an Android clip: %s', async (reply, uploaded) => {
  Object.assign(shell, { platform: 'Android' });
  vi.stubGlobal('fetch', async () => new Response(reply));
  const wall = new WallStorage({ Id: '', Type: 'SocialWall', Heading: '' });
  vi.spyOn(wall, 'getBlobUri').mockReturnValue('/media');
  const transfer = new Transfer(wall);
  const upload = vi.spyOn(transfer, 'upload').mockResolvedValue('name');
  // allSettled turns a rejection into a status, so the uploads made before it can still be
  // compared.
  const [{ status }] = await Promise.allSettled([prepareVideo(new Blob(['clip']), transfer)]);
  expect(status).toBe(uploaded.length > 1 ? 'fulfilled' : 'rejected');
  expect(await Promise.all(upload.mock.calls.map(([file]) => file.text()))).toEqual(uploaded);
});
