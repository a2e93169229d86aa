/*
 * Draws a session's polls for its host, each with its results and buttons, and a folded form for
 * writing another. The buttons carry the names of the steps in Polls, and the extra one,
 * "audience", is handled apart from them in the polls feature.
 */
import { Do } from '../host/Desk';
import { HostForm } from '../host/HostForm';
import type { Poll } from './Polls';

/**
 * The keys are the types as stored in the question row and as sent by the form, so they have to
 * match those that Polls compares with.
 */
const TYPES: Record<string, string> = {
  SingleChoice: 'One choice',
  MultipleChoice: 'Several choices',
  WordCloud: 'Word cloud',
};
/**
 * A word cloud can have a line for every different word. Lines beyond the eighth are not drawn,
 * though their votes are still in the count.
 */
const LINES_SHOWN = 8;

export function PollsSection({ sessionId, polls }: { sessionId: string; polls: Poll[] }) {
  return (
    <section>
      <h2>Polls</h2>
      <div id="polls" data-live>
        {polls.map((poll) => (
          <PollControls key={poll.row.RowKey} sessionId={sessionId} poll={poll} />
        ))}
      </div>
      <details>
        <summary>Write a poll</summary>
        <HostForm action="addPoll" sessionId={sessionId}>
          <label>
            Question
            <input name="question" required />
          </label>
          <label>
            Answers, one on each line
            <textarea name="answers" rows={3} />
          </label>
          <select name="type" aria-label="Kind">
            {Object.entries(TYPES).map(([type, name]) => (
              <option key={type} value={type}>
                {name}
              </option>
            ))}
          </select>
          <button type="submit">Add</button>
        </HostForm>
      </details>
    </section>
  );
}

function PollControls({ sessionId, poll: { row, votes, lines } }: { sessionId: string; poll: Poll }) {
  // Status is empty until the first start, which hides the count and the table. Closing sets it to
  // "ended", so the results stay on the desk after that.
  const { RowKey: pollId, Question, Type, Live, Publish, Status } = row;
  return (
    <article>
      <h3>{String(Question)}</h3>
      <p>
        {TYPES[String(Type)]} · {Status ? `${votes} ${votes === 1 ? 'vote' : 'votes'}` : 'not started'}{' '}
        {Live === true && <mark>live</mark>}
      </p>
      {Boolean(Status) && (
        <table>
          {lines.slice(0, LINES_SHOWN).map(([text, count]) => (
            <tr key={text}>
              <td>{text}</td>
              <td>{count}</td>
            </tr>
          ))}
        </table>
      )}
      <HostForm action="hostPoll" sessionId={sessionId} fields={{ pollId }}>
        <Do what={Live ? 'close' : 'start'}>{Live ? 'Close' : 'Start'}</Do>
        <Do what={Publish ? 'unpublish' : 'publish'} isMinor>
          {Publish ? 'Hide results' : 'Publish results'}
        </Do>
        {Live === true && (
          <Do what="audience" isMinor>
            Let 25 people answer
          </Do>
        )}
      </HostForm>
    </article>
  );
}
