/*
 * Collects attendees' answers to surveys and shows the latest to the organiser. A submission
 * arrives through the REST method and lands in one list, from which both the attendee's details
 * and the table are made. These share the same array, so it must be changed in place and not
 * replaced.
 */
import { jsonOf, membersOf } from '../../../src/core/outsideData';
import type { EventContent } from '../../EventContent';
import type { Feature } from '../../Feature';
import { Refusal } from '../../webServer';
import { programmeOf } from '../programme/programmeOf';

interface Submission {
  contactId: string;
  sessionId: string;
  surveyId: string;
  values: Record<string, unknown>;
}

const LATEST_SHOWN = 10;

/** Its state is every submission, in the order in which they came. */
export const surveysFeature: Feature<Submission[]> = ({ content, memory }) => {
  const { submissions } = memory.keep('surveys', { submissions: [] as Submission[] });
  const submittedBy = (id: string) => submissions.filter(({ contactId }) => contactId === id);
  return {
    state: submissions,
    rest: {
      'POST Component/SubmitSurvey'({ account, parameters }) {
        const [sessionId, surveyId] = [parameters.get('sessionId'), parameters.get('surveyId')];
        const values = jsonOf(parameters.get('responseValues'));
        // Answers must parse to an object; a number, a string or null is refused.
        if (!sessionId || !surveyId || !(values instanceof Object)) throw new Refusal(400, 'These are no answers.');
        const submission = { contactId: account.details.Id, sessionId, surveyId, values: membersOf(values) };
        // A device that never got our reply sends the same answers again.
        const earlier = submittedBy(account.details.Id).find((one) => one.sessionId === sessionId);
        // One submission is kept for each attendee and session, even if the survey's id differs.
        // The new answers take the old one's place in the order, so they don't move it up among
        // the latest.
        if (earlier) Object.assign(earlier, submission);
        else submissions.push(submission);
        return null;
      },
    },
    // The ids are joined without a separator: `a1` and `b2` become `a1b2`.
    detailsOf: ({ details }) => ({
      SurveySubmissions: submittedBy(details.Id)
        .map(({ sessionId }) => sessionId)
        .join(''),
    }),
    section: () => <Submissions content={content} submissions={submissions} />,
  };
};

/**
 * Shows the end of the list, the newest at the bottom: of twelve submissions, the third to the
 * twelfth. A session id that the programme doesn't have is shown as the whole event. Null and
 * empty answers are dropped, while 0 and false stay.
 */
function Submissions({ content, submissions }: { content: EventContent; submissions: Submission[] }) {
  const programme = programmeOf(content);
  return (
    <section>
      <h2>Answers to surveys</h2>
      {submissions.length === 0 && <p>Nobody has answered one yet.</p>}
      <table>
        {submissions.slice(-LATEST_SHOWN).map(({ contactId, sessionId, values }) => (
          <tr key={contactId + sessionId}>
            <td>{content.accounts.find(({ details }) => details.Id === contactId)?.details.FirstName}</td>
            <td>{programme.find(({ AgendaItemId }) => AgendaItemId === sessionId)?.Name ?? 'The whole event'}</td>
            <td>
              {Object.values(values)
                .filter((value) => value !== null && value !== '')
                .join(' · ')}
            </td>
          </tr>
        ))}
      </table>
    </section>
  );
}
