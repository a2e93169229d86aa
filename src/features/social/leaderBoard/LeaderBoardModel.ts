/*
 * Loads the rankings from the wall's storage and keeps them as signals for the two tabs. A showing
 * or a pull goes through onRefresh, which reports progress and failure; the whenBehind callback
 * goes through renew, which works quietly and redraws only if the stored value differs. Both end
 * in show, which fills the lists and remembers what they were made from.
 */
import { signal } from '@preact/signals';
import { getMessage } from '../../../core/app';
import { logFailure } from '../../../core/log';
import { getServerInstant } from '../../../core/time/TimeProvider';
import { tellFailure } from '../../../core/waiting/underMask';
import { whenBehind } from '../../../core/waiting/whenBehind';
import type { Card } from '../../../navigation/cards/Card';
import type { ListGroup } from '../../../ui/list/lines';
import { ColourRotation } from '../wall/post/ColourRotation';
import { placesOf, WallStorage } from '../wall/storage/WallStorage';
import { boardsOf, type Entry, readBoards } from './boards';

/** The platform's rankings. One row of a table holds them all, so one reading fills both tabs. */
export class LeaderBoardModel {
  readonly lists;
  readonly active = signal('Overall');
  readonly isLoading = signal(false);
  readonly refreshed = signal<Date | null>(null);
  /**
   * peek reads the state without subscribing to it. A hidden card is skipped, since onShow loads
   * again anyway.
   */
  readonly dispose = whenBehind(() => {
    if (this.card.shown.peek()) this.renew().catch((error) => logFailure(LOADING, error));
  });
  /**
   * The stored value as read, before parsing, so that renew can compare it cheaply.
   */
  private held: unknown;
  private reading: Promise<boolean> | undefined;

  constructor(private readonly card: Card) {
    this.lists = ['Overall', 'Today'].map((timeSpan) => ({
      timeSpan,
      colours: new ColourRotation(card.component),
      groups: signal<ListGroup<Entry>[]>([]),
      question: signal(timeSpan),
      keyOf: ({ key }: Entry) => key,
    }));
  }

  readonly onShow = () => this.onRefresh();

  readonly onRefresh = () => {
    this.isLoading.value = true;
    // A second call during a reading gets the same promise, so a pull while the card is opening
    // starts no second read. Clearing the field afterwards lets the next call read afresh.
    this.reading ??= this.load().finally(() => {
      this.reading = undefined;
      this.isLoading.value = false;
    });
    return this.reading;
  };

  private async load() {
    try {
      this.show(await this.read());
      return true;
    } catch (error) {
      // Somebody who has left the card gets no message about it; the failure is then just logged.
      if (this.card.shown.peek()) tellFailure({ what: LOADING, text: getMessage('UnableToLoadLeaderBoard') }, error);
      else logFailure(LOADING, error);
      return false;
    }
  }

  /** Every showing gives the posts other colours: only news are worth that to somebody who hasn't asked. */
  private async renew() {
    const boards = await this.read();
    if (boards !== this.held) this.show(boards);
  }

  private async read() {
    // An empty table gives undefined, which readBoards turns into no boards.
    const [first] = await new WallStorage(this.card.component).table('swlb').all();
    return first?.LeaderBoard;
  }

  private show(held: unknown) {
    const boards = readBoards(held);
    const places = placesOf(new WallStorage(this.card.component));
    // Each list has its own colours, so filling one tab doesn't advance the rotation of the other.
    for (const list of this.lists) list.groups.value = boardsOf(boards, list.timeSpan, places, list.colours);
    this.held = held;
    this.refreshed.value = new Date(getServerInstant());
  }
}

const LOADING = 'Loading the leaderboard';
