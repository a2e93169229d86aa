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
  readonly dispose = whenBehind(() => this.card.shown.peek() && this.renew());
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
    this.reading ??= this.load().finally(() => {
      this.reading = undefined;
      this.isLoading.value = false;
    });
    return this.reading;
  };

  /** Nobody asked: a failure is told only where nothing is shown. */
  private async renew() {
    if (!this.refreshed.peek()) return this.onRefresh();
    await this.read().catch((error) => logFailure(LOADING, error));
  }

  private async load() {
    try {
      await this.read();
      return true;
    } catch (error) {
      if (this.card.shown.peek()) tellFailure({ what: LOADING, text: getMessage('UnableToLoadLeaderBoard') }, error);
      else logFailure(LOADING, error);
      return false;
    }
  }

  private async read() {
    const wall = new WallStorage(this.card.component);
    const [first] = await wall.table('swlb').all();
    const boards = readBoards(first?.LeaderBoard);
    for (const list of this.lists) list.groups.value = boardsOf(boards, list.timeSpan, placesOf(wall), list.colours);
    this.refreshed.value = new Date(getServerInstant());
  }
}

const LOADING = 'Loading the leaderboard';
