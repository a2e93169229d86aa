/*
 * Draws one poll question: its heading and, depending on the type, either a text field with a word
 * cloud or a list of answers to tap. The components read the signals of PollQuestion while
 * drawing, so a new item or new responses redraw them, and taps and typing go back through its
 * methods. Results appear only for a published question, while the attendee's own answer shows
 * either way.
 */
import { useMemo } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { Icon } from '../../../ui/Icon';
import { LiveIndicator } from '../../tools/ToolsList';
import type { PollQuestion } from '../data/PollQuestion';
import { countChoices, countWords, LONGEST_WORD } from '../data/results';
import { WordCloud } from './WordCloud';

interface Props {
  question: PollQuestion;
}

export function QuestionPanel({ question }: Props) {
  const { question: text, live, type } = question.item.value;
  return (
    <section class="livePollQuestion" aria-label={text}>
      <header class="livePollQuestionHeader">
        <h2 class="livePollQuestionHeaderText" dir="auto">
          {text}
        </h2>
        {live && <LiveIndicator />}
      </header>
      {type === 'WordCloud' ? (
        <>
          <TextAnswer question={question} />
          <Words question={question} />
        </>
      ) : (
        <Choices question={question} />
      )}
    </section>
  );
}

function Choices({ question }: Props) {
  const { answers, type, live, publish } = question.item.value;
  // Undefined stands for two cases: the results are not published, or the responses have not been
  // read yet.
  const responses = publish ? question.responses.value : undefined;
  // The percentages come back in the order of these ids, and the buttons below pick theirs by
  // index. A share of 67 becomes 0.67 in --share.
  const ids = answers.map(({ answerId }) => answerId);
  const results = responses && countChoices(ids, type === 'MultipleChoice', responses);
  return (
    <>
      {live && type === 'MultipleChoice' && (
        <p class="livePollQuestion__hint">{getMessage('ChooseAllThatApply', 'Choose all that apply')}</p>
      )}
      <ul class="livePollAnswers unpaddedList unPressedList">
        {answers.map(({ answerId, answer }, index) => {
          // This includes a tap that is still being sent, so the tick shows before the table has
          // it.
          const selected = question.selectedAnswerIds.value.includes(answerId);
          return (
            <li key={answerId} class="livePollAnswerListItem">
              <button
                type="button"
                class={live ? 'livePollAnswer greenColor greenBorder livePollAnswerLive' : 'livePollAnswer'}
                style={{ '--share': (results?.percentages[index] ?? 0) / 100 }}
                aria-pressed={selected}
                disabled={!question.takesChoices}
                onClick={() => question.onAnswerTap(answerId)}
              >
                {publish && <b class="livePollAnswer__share">{results?.percentages[index]}%</b>}
                <span dir="auto">{answer}</span>
                {selected && <Icon css="fas fa-check-circle" />}
              </button>
            </li>
          );
        })}
      </ul>
      {publish && <VoteCount count={results?.voteCount} />}
    </>
  );
}

function TextAnswer({ question }: Props) {
  const { live, question: text } = question.item.value;
  const { word, storedWord } = question;
  // Once the question is over, the field stays only to show a word that was stored; without one
  // there is nothing to draw.
  if (!live && !storedWord) return null;
  // An empty stored word gets no tick, and typing something different removes the tick until the
  // change is stored.
  const isStored = storedWord && word === storedWord;
  return (
    <form
      class="livePollTextAnswer"
      onSubmit={(event) => {
        // Without this the browser would submit the form itself and load a page.
        event.preventDefault();
        question.onTextAnswerSubmit();
      }}
    >
      <input
        class={isStored ? 'lightGreenInput' : ''}
        dir="auto"
        aria-label={text}
        maxLength={LONGEST_WORD}
        enterKeyHint="send"
        disabled={!live}
        value={word}
        onInput={({ currentTarget }) => question.type(currentTarget.value)}
      />
      {isStored && <i class="fas fa-check-circle" role="img" aria-label={getMessage('Saved', 'Saved')} />}
      {live && (
        <button type="submit" class="nicButtonMajor" disabled={!word || question.isSending}>
          {storedWord ? getMessage('Update', 'Update') : getMessage('Submit', 'Submit')}
        </button>
      )}
    </form>
  );
}

/**
 * The vote count is the number of responses, so it can be higher than the sum of the words drawn,
 * which are thirty at most.
 */
function Words({ question }: Props) {
  const { publish, questionId } = question.item.value;
  const responses = publish ? question.responses.value : undefined;
  // The computed responses stay the same array until they change, so typing in the field above
  // causes no new count. The hook stands before the early return because hooks must run in the
  // same order at every draw.
  const words = useMemo(() => countWords(responses ?? []), [responses]);
  if (!publish) return null;
  return (
    <>
      <WordCloud id={`wordcloud_${questionId}`} words={words} />
      <VoteCount count={responses?.length} />
    </>
  );
}

/**
 * An undefined count leaves the paragraph in place but empty until the responses are there. The
 * plural starts at 2, so 0 takes the singular as well.
 */
function VoteCount({ count }: { count: number | undefined }) {
  const word = Number(count) > 1 ? getMessage('Votes', 'Votes') : getMessage('Vote', 'Vote');
  return <p class="voteCountContainer">{count !== undefined && `${count} ${word}`}</p>;
}
