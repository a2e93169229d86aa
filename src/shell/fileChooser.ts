import type { Camera } from './Device';

/** Lets the attendee choose a file. On a phone, `capture` opens the camera for it. */
function chooseFile(accept: string, capture?: 'user') {
  return new Promise<File | null>((resolve) => {
    const input = Object.assign(document.createElement('input'), { type: 'file', accept });
    if (capture) input.capture = capture;
    input.addEventListener('change', () => resolve(input.files?.[0] ?? null));
    input.addEventListener('cancel', () => resolve(null));
    input.click();
  });
}

export const fileChooser: Camera = {
  takePicture: () => chooseFile('image/*', 'user'),
  choosePicture: () => chooseFile('image/*'),
  recordVideo: () => chooseFile('video/*', 'user'),
};
