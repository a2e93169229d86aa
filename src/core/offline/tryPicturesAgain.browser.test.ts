/*
 * Fakes two failures of one picture: the first is swallowed and answered with a new load, the
 * second reaches the picture's own listener.
 */
import { expect, it, vi } from 'vitest';
import { tryPicturesAgain } from './tryPicturesAgain';

const PIXEL = 'data:image/gif;base64,R0lGODlhAQABAAAAACH5BAEKAAEALAAAAAABAAEAAAICTAEAOw==';

it('asks again for a picture that was lost once, and tells of one that is lost twice', async () => {
  tryPicturesAgain(document);
  const picture = document.body.appendChild(new Image());
  const [onLoad, onError] = [vi.fn(), vi.fn()];
  picture.addEventListener('load', onLoad);
  picture.addEventListener('error', onError);
  picture.src = PIXEL;
  await expect.poll(() => onLoad.mock.calls.length).toBe(1);

  picture.dispatchEvent(new Event('error'));
  await expect.poll(() => onLoad.mock.calls.length).toBe(2);
  expect(onError).not.toHaveBeenCalled();
  // The address is unchanged since the first retry, so the capturing listener lets this error
  // through.
  picture.dispatchEvent(new Event('error'));
  expect(onError).toHaveBeenCalledOnce();
});
