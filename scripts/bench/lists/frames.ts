let frames: number[] | undefined;

/** Notes the time from each frame to the next. */
export function startFrames() {
  const noted: number[] = [];
  frames = noted;
  let last = performance.now();
  requestAnimationFrame(function next(now) {
    noted.push(now - last);
    last = now;
    if (frames === noted) requestAnimationFrame(next);
  });
}

export function stopFrames() {
  const noted = frames ?? [];
  frames = undefined;
  return noted;
}
