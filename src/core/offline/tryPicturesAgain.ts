import { isOnline } from './connection';

/**
 * On crowded Wi-Fi single pictures fail for no lasting reason: each has a second try, before what shows it hears of the
 * failure.
 */
export function tryPicturesAgain(page: Document) {
  const triedAgain = new WeakMap<HTMLImageElement, string>();
  const onError = (event: Event) => {
    const { target: picture } = event;
    if (!(picture instanceof HTMLImageElement) || !isOnline()) return;
    const { src } = picture;
    if (triedAgain.get(picture) === src) return;
    triedAgain.set(picture, src);
    event.stopPropagation();
    picture.src = src;
  };
  page.addEventListener('error', onError, true);
}
