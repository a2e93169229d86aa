import { getMessage } from '../../core/app';
import { useLivePoll } from './LivePollHelper';

/** Reads aloud what is being asked: a question that starts shows only as a mark, or among others. */
export function PollNews({ itemId }: { itemId: string | null | undefined }) {
  const latest = useLivePoll(itemId)?.questions.value.find(({ item }) => item.value.live);
  return (
    <p class="onlyReadAloud" role="alert">
      {latest && `${getMessage('LivePoll', 'Live Poll')}: ${latest.item.value.question}`}
    </p>
  );
}
