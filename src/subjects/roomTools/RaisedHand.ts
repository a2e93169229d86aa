import { signal } from '@preact/signals';
import { logFailure } from '../../core/log';

/** How the presenting side hears of a hand. One way is enough. */
interface Ways {
  send(isRaised: boolean): Promise<unknown>;
  /** Into the attendee's row. */
  write(isRaised: boolean): Promise<unknown>;
}

/** The attendee's hand in a room with an audience. It isn't up when nobody can know of it. */
export class RaisedHand {
  readonly isUp = signal(false);
  /** As the presenting side knows it. */
  private isSeenUp = false;
  private isTelling = false;
  /** Whether the last change has reached the attendee's row. */
  private isInRow = false;
  /** Counted, since what is read during one may be from before it. */
  private tellings = 0;

  constructor(private readonly ways: Ways) {}

  /** Changes are told one after the other, until the presenting side knows the last one. */
  async toggle() {
    this.isUp.value = !this.isUp.peek();
    if (this.isTelling) return;
    this.isTelling = true;
    while (this.isUp.peek() !== this.isSeenUp) await this.tell(this.isUp.peek());
    this.isTelling = false;
  }

  /** By the presenting side. */
  lower = () => {
    this.isUp.value = false;
    this.isSeenUp = false;
  };

  /** The presenting side may have lowered it unheard. A row that never had it up doesn't tell that. */
  async compare<Row extends { IsHandRaised?: boolean }>(reading: Promise<Row | null>) {
    const { isInRow, tellings } = this;
    const row = await reading;
    if (row && !row.IsHandRaised && isInRow && tellings === this.tellings) this.lower();
    return row;
  }

  private async tell(isRaised: boolean) {
    this.tellings += 1;
    this.isInRow = false;
    const [isHeard, isWritten] = await Promise.all([
      succeeds(this.ways.send(isRaised)),
      succeeds(this.ways.write(isRaised)),
    ]);
    this.isInRow = isWritten;
    if (isHeard || isWritten) this.isSeenUp = isRaised;
    else this.isUp.value = this.isSeenUp;
  }
}

async function succeeds(telling: Promise<unknown>) {
  try {
    await telling;
    return true;
  } catch (error) {
    logFailure('Raising a hand', error);
    return false;
  }
}
