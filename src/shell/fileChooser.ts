import type { Camera } from './Device';

/** Lets the attendee choose a file. On a phone, `capture` opens the camera for it. */
function chooseFile(accept: string, capture?: 'user') {
  return new Promise<File | null>((resolve) => {
    const input = Object.assign(document.createElement('input'), {
      className: 'fileChooser',
      type: 'file',
      accept,
      hidden: true,
    });
    if (capture) input.capture = capture;
    input.addEventListener('change', () => answer(input.files?.[0] ?? null));
    input.addEventListener('cancel', () => answer(null));
    document.querySelector('.fileChooser')?.remove(); // older browsers don't tell that a choice was given up
    // An iPhone clears away a field that is nowhere while its camera is open: the picture would never arrive.
    document.body.append(input);
    input.click();

    function answer(file: File | null) {
      input.remove();
      resolve(file);
    }
  });
}

export const fileChooser: Camera = {
  takePicture: () => chooseFile('image/*', 'user'),
  choosePicture: () => chooseFile('image/*'),
  recordVideo: () => chooseFile('video/*', 'user'),
};
