import { useRef } from 'preact/hooks';
import { getMessage } from '../../core/app';
import type { PollQuestion } from './data/PollQuestion';
import { useLivePoll } from './LivePollHelper';

/** Reads aloud what is being asked: a question that starts shows only as a mark, or among others. */
export function PollNews({ itemId }: { itemId: string | null | undefined }) {
  const live = useLivePoll(itemId)?.questions.value.filter(({ item }) => item.value.live) ?? [];
  const before = useRef<readonly PollQuestion[]>([]);
  const news = useRef<PollQuestion>(undefined);
  // When one of two is over, the other one isn't new.
  news.current =
    live.find((question) => !before.current.includes(question)) ?? live.find((question) => question === news.current);
  before.current = live;
  return (
    <p class="onlyReadAloud" role="alert">
      {news.current && `${getMessage('LivePoll', 'Live Poll')}: ${news.current.item.value.question}`}
    </p>
  );
}
