/*
 * Shows the host a session's questions, with a switch for moderation and a form under each
 * question. The rows are sorted afresh whenever the section is drawn, and nothing is kept here.
 * The forms post to `moderateQuestions` and `hostQuestion`, and the latter carries the two keys of
 * its row, so the handler needs no other lookup.
 */
import type { ComponentProps } from 'preact';
import { jsonOf, membersOf, textOf } from '../../../src/core/outsideData';
import { Do } from '../host/Desk';
import { HostForm } from '../host/HostForm';
import type { QuestionRow } from './QuestionDesk';

/**
 * The cut comes after the sorting, so what waits for the host is the last to be dropped.
 */
const MOST_SHOWN = 100;

/**
 * Approval is tested first, so a hidden question goes back to the top even if it has an answer.
 * Just an explicit false means waiting; a row without the column counts as open.
 */
const stageOf = ({ Approved, Answered }: QuestionRow) => (Approved === false ? 0 : Answered ? 2 : 1);
const scoreOf = ({ ThumbsUp, ThumbsDown }: QuestionRow) => Number(ThumbsUp) - Number(ThumbsDown);

interface Props extends Pick<ComponentProps<typeof HostForm>, 'sessionId' | 'desk'> {
  questions: QuestionRow[];
  isModerated: boolean;
}

/** First what waits for the host, then the open questions by their votes, then the answered ones. */
export function QuestionsSection({ questions, isModerated, ...desk }: Props) {
  // Votes decide when the stages are equal and their difference is 0. A waiting question with 1
  // vote comes before open ones with 9 and 4, in that order. `toSorted` leaves the caller's array
  // as it was.
  const sorted = questions.toSorted((a, b) => stageOf(a) - stageOf(b) || scoreOf(b) - scoreOf(a));
  return (
    <section>
      <h2>Questions</h2>
      <p>{isModerated ? 'New questions wait for your approval.' : 'Everybody sees a new question at once.'}</p>
      <HostForm action="moderateQuestions" {...desk}>
        <Do what={isModerated ? 'off' : 'on'} isMinor>
          {isModerated ? 'Stop moderating' : 'Moderate'}
        </Do>
      </HostForm>
      <div id="questions" data-live>
        {sorted.slice(0, MOST_SHOWN).map((row) => (
          <Question key={row.RowKey} {...desk} row={row} />
        ))}
        {sorted.length === 0 && <p>Nobody has asked anything yet.</p>}
        {sorted.length > MOST_SHOWN && <p>And {sorted.length - MOST_SHOWN} more.</p>}
      </div>
    </section>
  );
}

/**
 * A waiting question can be approved or removed; any other can be answered, answered anew, hidden
 * or removed.
 */
function Question({ row, ...desk }: Pick<Props, 'sessionId' | 'desk'> & { row: QuestionRow }) {
  const { PartitionKey, RowKey, Approved, Answered } = row;
  // The name sits in a column of JSON text. When neither part of it yields text, the heading says
  // Anonymous.
  const { FirstName, LastName } = membersOf(jsonOf(row.Details));
  return (
    <article>
      <h3>{textOf(row.Question)}</h3>
      <p>
        {`${textOf(FirstName)} ${textOf(LastName)}`.trim() || 'Anonymous'} · {scoreOf(row)} ▲{' '}
        {Approved === false && <mark>waits for you</mark>} {Answered === true && '· answered'}
      </p>
      <HostForm action="hostQuestion" {...desk} fields={{ PartitionKey, RowKey }}>
        {Approved === false ? (
          <Do what="approve">Approve</Do>
        ) : (
          <>
            <input name="answer" aria-label="Your answer" placeholder="Your answer" value={textOf(row.Answer)} />
            <Do what="answer">Answer</Do>
            <Do what="hide" isMinor>
              Hide
            </Do>
          </>
        )}
        <Do what="remove" isMinor>
          Remove
        </Do>
      </HostForm>
    </article>
  );
}
