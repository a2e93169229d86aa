/** How long somebody who could go on with what the device holds waits for the platform. With drawing: three seconds. */
export const PATIENCE_MS = 2500;

/** Waits for the work, but no longer than that: it goes on by itself. Answers whether it has ended, well or not. */
export function endsInTime(work: Promise<unknown>, limit = PATIENCE_MS) {
  return new Promise<boolean>((resolve) => {
    const timer = setTimeout(resolve, limit, false);
    const ended = () => {
      clearTimeout(timer);
      resolve(true);
    };
    work.then(ended, ended);
  });
}
