import { signal } from '@preact/signals';
import { getMessage } from '../../../../core/app';
import { Turns } from '../../../../core/Turns';
import { getServerInstant } from '../../../../core/time/TimeProvider';
import { Sound } from '../../../../subjects/streams/Sound';

export interface RunningBroadcast {
  mutesAll: boolean;
}

export interface Cover {
  number: number;
  text?: string;
  showOn?: number;
}

const SHOW_AFTER_MS = 11_000;
const WARN_AFTER_MS = 5000;
const WARNING_SECONDS = 5;
/** The picture runs behind the host's message: their last words are still on their way. */
const LINGER_MS = 2000;
const CLOSING_SECONDS = 10;

/** What the host lays over a breakout room: the main stage, and countdowns. */
export class HostOverlay {
  /** The player has the seconds in which it is "hidden" to connect. */
  readonly picture = signal<'none' | 'hidden' | 'shown'>('none');
  readonly cover = signal<Cover | null>(null);
  readonly sound = new Sound({ isAnnouncement: true });
  private running: RunningBroadcast | null = null;
  private closesAt: number | undefined;
  private timers: ReturnType<typeof setTimeout>[] = [];
  private readonly turns = new Turns();

  constructor(private readonly muteMic: () => void) {}

  /** Whoever comes into a running broadcast gets no warning. */
  startBroadcast({ mutesAll }: RunningBroadcast, { isInProgress = false } = {}) {
    this.dropPlans();
    this.running = { mutesAll };
    this.picture.value = 'hidden';
    if (!isInProgress) this.cover.value = null;
    if (mutesAll && !isInProgress) {
      this.after(WARN_AFTER_MS, () => {
        this.cover.value = { number: WARNING_SECONDS, text: getMessage('ActivatingMuteIn', 'Activating Mute in') };
      });
    }
    this.after(SHOW_AFTER_MS, () => {
      this.picture.value = 'shown';
      this.removeWarning();
      if (mutesAll) this.muteMic();
    });
  }

  stopBroadcast() {
    this.dropPlans();
    this.running = null;
    this.after(LINGER_MS, () => {
      this.picture.value = 'none';
      this.removeWarning();
    });
  }

  /** Takes what the platform's table says. */
  async catchUp(reading: Promise<RunningBroadcast | null>) {
    const isInTurn = this.turns.begin();
    const running = await reading;
    if (!isInTurn() || running?.mutesAll === this.running?.mutesAll) return;
    if (running) this.startBroadcast(running, { isInProgress: true });
    else this.stopBroadcast();
  }

  /** Closes nothing: the host does that. */
  countDownTo(end: number) {
    this.closesAt = end;
    const number = Math.trunc((end - getServerInstant()) / 1000);
    this.cover.value = number > 0 ? { number, showOn: CLOSING_SECONDS } : null;
  }

  /** For somebody who came after the announcement, or didn't hear it. */
  catchUpWithClosing(end: number | undefined) {
    if (end !== undefined && this.closesAt === undefined) this.countDownTo(end);
  }

  dispose() {
    this.dropPlans();
  }

  private removeWarning() {
    if (this.cover.value?.text !== undefined) this.cover.value = null;
  }

  private after(delay: number, step: () => void) {
    this.timers.push(setTimeout(step, delay));
  }

  private dropPlans() {
    this.turns.outdate(); // a message is newer than an answer under way
    for (const timer of this.timers.splice(0)) clearTimeout(timer);
  }
}
