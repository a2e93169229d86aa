import { logFailure } from '../log';

/** After a read that failed. Then it waits until it is asked again. */
const PAUSES_MS = [2000, 10_000, 30_000];
const CONNECTING_MS = 500;

/** Reads what a screen may have missed: never twice at once, and once more if it was asked meanwhile. */
export class CatchUp {
  private isReading = false;
  private isAsked = false;
  private isStopped = false;
  private nextTry: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly read: () => unknown) {}

  async run([pause, ...later] = PAUSES_MS) {
    clearTimeout(this.nextTry);
    this.isAsked = this.isReading;
    if (this.isReading || this.isStopped) return;
    this.isReading = true;
    try {
      await this.read();
    } catch (error) {
      logFailure('Reading what was missed', error);
      if (pause && !this.isStopped) this.nextTry = setTimeout(() => this.run(later), pause);
    }
    this.isReading = false;
    if (this.isAsked) await this.run();
  }

  /** For a screen's first read: the connection asks for it as soon as nothing can be missed, but may be slow or away. */
  runAtTheLatest() {
    clearTimeout(this.nextTry);
    this.nextTry = setTimeout(() => this.run(), CONNECTING_MS);
  }

  /** For a timer, which doesn't queue behind a slow read. */
  runUnlessReading() {
    if (!this.isReading) this.run([]);
  }

  stop() {
    this.isStopped = true;
    clearTimeout(this.nextTry);
  }
}
