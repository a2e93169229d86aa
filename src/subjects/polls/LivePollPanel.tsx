/*
 * Follows a session's poll while the panel is there and draws a panel for each question, or a line
 * that says why there are none.
 */
import { useEffect } from 'preact/hooks';
import { getMessage } from '../../core/app';
import { isOnline } from '../../core/offline/connection';
import { useLivePoll } from './LivePollHelper';
import { QuestionPanel } from './panel/QuestionPanel';
import './panel/livePoll.css';

/** The questions of a session's poll, to answer and with their results. `itemId` is the session's `AgendaItemId`. */
export function LivePollPanel({ itemId }: { itemId: string }) {
  const poll = useLivePoll(itemId);
  // The effect hands back what showResults answers, so the results stop being read when the panel
  // goes or the poll changes.
  useEffect(() => poll?.showResults(), [poll]);
  // Null means not known yet, an empty list means no questions: each gets its own text below.
  const questions = poll?.hasAnswers.value ? poll.questions.value : null;
  return (
    <div class="livePollContainer">
      {questions?.map((question) => (
        <QuestionPanel key={question} question={question} />
      ))}
      {!questions?.length && <p class="livePollContainer__empty">{emptyText(questions !== null)}</p>}
    </div>
  );
}

function emptyText(isKnown: boolean) {
  if (isKnown) return getMessage('NoPollYet', 'Questions appear here when the host starts them.');
  if (isOnline()) return getMessage('Loading');
  return getMessage('ListComesWhenOnline', 'This will be here as soon as you are online.');
}
