/*
 * Draws the host's view of one session's round, without keeping any state of its own. The switch
 * for feedback, the steps of a question and the form for a new one are separate forms, and their
 * actions lead to the methods of `Rounds`. While a question is up the host gets its steps,
 * otherwise the form for the next question, so from here a question has to be taken away before
 * another is asked.
 */
import type { LiveSession } from '../../event/programme/sessionLists';
import { Do } from '../host/Desk';
import { HostForm } from '../host/HostForm';
import type { Round } from './Rounds';

export function LivePollingSection({ session, round }: { session: LiveSession; round: Round }) {
  const { Id, SessionPin } = session;
  // The map holds one answer per contact, so the table counts people and not submissions. Answers
  // of Many, One and Many show as 2 × beside Many and 1 × beside One.
  const answers = [...round.answers.values()];
  return (
    <section>
      <h2>Show of hands</h2>
      <p>For those on the Live Polling page. {SessionPin && `The PIN is ${SessionPin}.`}</p>
      <HostForm action="allowFeedback" sessionId={Id}>
        <Do what={round.takesFeedback ? 'off' : 'on'} isMinor>
          {round.takesFeedback ? 'Stop taking feedback' : 'Take feedback'}
        </Do>
      </HostForm>
      <div id="round" data-live>
        {round.feedback.map((text) => (
          <p key={text}>“{text}”</p>
        ))}
        <h3>{round.question?.Question}</h3>
        <table>
          {round.question?.ValidResponseOptions.map(({ m_Item1: value }) => (
            <tr key={value}>
              <td>{value}</td>
              <td>{answers.filter((answer) => answer === value).length} ×</td>
            </tr>
          ))}
        </table>
      </div>
      {round.question ? <Steps sessionId={Id} takesAnswers={round.takesAnswers} /> : <NextQuestion sessionId={Id} />}
    </section>
  );
}

/**
 * Once answers have stopped there is nobody to hurry and no time to end, so just the button that
 * takes the question away is left.
 */
const Steps = ({ sessionId, takesAnswers }: { sessionId: string; takesAnswers: boolean }) => (
  <HostForm action="stepRound" sessionId={sessionId}>
    {takesAnswers && <Do what="timeWarnQuestionPoll">Hurry them</Do>}
    {takesAnswers && <Do what="endQuestionPoll">Time is up</Do>}
    <Do what="questionClosed" isMinor>
      Take it away
    </Do>
  </HostForm>
);

/**
 * The options travel as one text; the `startRound` form handler cuts it into lines and drops the
 * blank ones.
 */
const NextQuestion = ({ sessionId }: { sessionId: string }) => (
  <HostForm action="startRound" sessionId={sessionId}>
    <label>
      Ask
      <input name="question" value="Have you ever planted a tree?" required />
    </label>
    <label>
      Options, one on each line
      <textarea name="options" rows={3} required>
        {'Many\nOne\nNot yet'}
      </textarea>
    </label>
    <button type="submit">Ask the room</button>
  </HostForm>
);
