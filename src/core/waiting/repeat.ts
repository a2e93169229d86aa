import { logFailure } from '../log';
import { isOnline } from '../offline/connection';

const LONGEST_BACK_OFF_MS = 8000;

/**
 * Does some work at once and then in every period: never twice at once, not while offline, and less often while it
 * fails. Returns the function that stops it.
 */
export function repeat(what: string, period: number, work: () => Promise<unknown>) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isStopped = false;

  async function run(failures: number) {
    const began = Date.now();
    let failed = 0;
    try {
      if (isOnline()) await work();
    } catch (error) {
      logFailure(what, error);
      failed = failures + 1;
    }
    const pause = Math.max(period, Math.min(period * 2 ** failed, LONGEST_BACK_OFF_MS));
    if (!isStopped) timer = setTimeout(run, Math.min(pause, began + pause - Date.now()), failed);
  }

  run(0);
  return () => {
    isStopped = true;
    clearTimeout(timer);
  };
}
