import { signal } from '@preact/signals';
import { secondsUntil } from '../../../../core/time/now';
import { Turns } from '../../../../core/waiting/Turns';
import { LAST_SECONDS } from '../../../../subjects/rooms/RoomSettings';
import { Sound } from '../../../../subjects/streams/Sound';

interface RunningBroadcast {
  mutesAll: boolean;
}

const SHOW_AFTER_MS = 11_000;
const WARN_AFTER_MS = 5000;
/** The picture runs behind the host's message: their last words are still on their way. */
const LINGER_MS = 2000;

/** What the host lays over a breakout room: the main stage, and countdowns. */
export class HostOverlay {
  /** The player has the seconds in which it is "hidden" to connect. */
  readonly picture = signal<'none' | 'hidden' | 'shown'>('none');
  /** To the muting of all, or to the end of the room: one at a time. */
  readonly countdown = signal<'muting' | { closesAt: number } | null>(null);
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
    if (!isInProgress) this.countdown.value = null;
    if (mutesAll && !isInProgress) {
      this.after(WARN_AFTER_MS, () => {
        this.countdown.value = 'muting';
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

  /** Closes nothing: the host does that. An end that is announced in the last seconds comes without numbers. */
  countDownTo(end: number) {
    this.closesAt = end;
    this.countdown.value = secondsUntil(end) > LAST_SECONDS ? { closesAt: end } : null;
  }

  /** Until the room closes, while that is counted. */
  get secondsLeft() {
    const countdown = this.countdown.value;
    return countdown instanceof Object ? secondsUntil(countdown.closesAt) : undefined;
  }

  /** For somebody who came after the announcement, or didn't hear it. */
  catchUpWithClosing(end: number | undefined) {
    if (end !== undefined && this.closesAt === undefined) this.countDownTo(end);
  }

  dispose() {
    this.dropPlans();
  }

  private removeWarning() {
    if (this.countdown.value === 'muting') this.countdown.value = null;
  }

  private after(delay: number, step: () => void) {
    this.timers.push(setTimeout(step, delay));
  }

  private dropPlans() {
    this.turns.outdate(); // a message is newer than an answer under way
    for (const timer of this.timers.splice(0)) clearTimeout(timer);
  }
}
