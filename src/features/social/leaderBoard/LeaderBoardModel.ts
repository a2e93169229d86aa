import { signal } from '@preact/signals';
import { getMessage } from '../../../core/app';
import { logFailure } from '../../../core/log';
import { whenBackOnline } from '../../../core/offline/connection';
import { tellFailure } from '../../../core/waiting/underMask';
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
  readonly dispose = whenBackOnline(() => this.card.shown.peek() && this.onRefresh());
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

  private async load() {
    try {
      const wall = new WallStorage(this.card.component);
      const [first] = await wall.table('swlb').all();
      const boards = readBoards(first?.LeaderBoard);
      for (const list of this.lists) list.groups.value = boardsOf(boards, list.timeSpan, placesOf(wall), list.colours);
      this.refreshed.value = new Date();
      return true;
    } catch (error) {
      const what = 'Loading the leaderboard';
      if (this.card.shown.peek()) tellFailure({ what, text: getMessage('UnableToLoadLeaderBoard') }, error);
      else logFailure(what, error);
      return false;
    }
  }
}
