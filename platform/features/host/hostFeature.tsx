/*
 * Lists the sessions that have a host and draws one desk page for each. The list and the page both
 * start from `liveSessions`, so a link shown here leads to a session that the page can find. The
 * page gathers questions, polls and breakout participants from the state of other features, then
 * shows the sections that fit the session. It changes nothing itself: the sections' forms do that.
 */
import type { EventContent } from '../../EventContent';
import type { Feature } from '../../Feature';
import type { RunningEvent } from '../../RunningEvent';
import { Refusal } from '../../webServer';
import { BreakoutSection } from '../breakout/BreakoutSection';
import { breakoutFeature } from '../breakout/breakoutFeature';
import { LivePollingSection } from '../livePolling/LivePollingSection';
import { livePollingFeature } from '../livePolling/livePollingFeature';
import { POLLING_HUB } from '../livePolling/Rounds';
import { liveQuestionsFeature } from '../liveQuestions/liveQuestionsFeature';
import { partitionOf } from '../liveQuestions/QuestionDesk';
import { QuestionsSection } from '../liveQuestions/QuestionsSection';
import { PollsSection } from '../polls/PollsSection';
import { pollsFeature } from '../polls/pollsFeature';
import { Desk } from './Desk';
import { isOnAt, isWebcast, liveSessions } from './liveSessions';

/** The desk at which somebody plays the host of a session. */
export const hostFeature: Feature = (event) => ({
  section: () => <Sessions content={event.content} />,
  pages: { host: (sessionId) => drawDesk(event, sessionId) },
});

/**
 * The clock is read once per row while drawing, so "on stage now" tells how things stood when the
 * page was made. A session counts from its start up to, but not including, its end.
 */
function Sessions({ content }: { content: EventContent }) {
  return (
    <section>
      <h2>Host a session</h2>
      <p>
        Moderate and answer its questions; start, publish and close its polls; send a webcast’s audience into breakout
        rooms.
      </p>
      {liveSessions(content).map((session) => (
        <div key={session.Id}>
          <a href={`/organiser/host/${session.Id}`}>{session.Name}</a>{' '}
          {isOnAt(Date.now())(session) && <strong>on stage now</strong>}
        </div>
      ))}
    </section>
  );
}

async function drawDesk(event: RunningEvent, sessionId: string) {
  // The search runs over the hosted sessions, not the whole programme: the id of a session with no
  // questions, polls or webcast gets the same 404 as an unknown one.
  const session = liveSessions(event.content).find(({ Id }) => Id === sessionId);
  if (!session) throw new Refusal(404, 'No such session.');
  const desk = event.stateOf(liveQuestionsFeature);
  const { breakouts } = event.stateOf(breakoutFeature);
  // The three reads don't depend on each other, so they run together, and a failure in one fails
  // the page. Questions are looked up by the session's partition, the others by its id.
  const [questions, polls, people] = await Promise.all([
    desk.questionsIn(partitionOf(session)),
    event.stateOf(pollsFeature).of(sessionId),
    breakouts.participants(sessionId),
  ]);
  // The `showOfHands` element is drawn even when it is empty. The desk's script replaces live
  // parts by their id, so the section can appear once somebody connects to the polling hub for
  // this session, and go when the last one leaves.
  return (
    <Desk title={session.Name}>
      <div>
        {isWebcast(session) && (
          <BreakoutSection sessionId={sessionId} breakout={breakouts.of(sessionId)} people={people} />
        )}
        {session.EnableLiveQuestions && (
          <QuestionsSection sessionId={sessionId} questions={questions} isModerated={desk.isModerated(sessionId)} />
        )}
      </div>
      {session.EnableLivePolling && (
        <div>
          <PollsSection sessionId={sessionId} polls={polls} />
          {/* Nothing in the demo event leads to its page, so nobody may be there to raise a hand. */}
          <div id="showOfHands" data-live>
            {event.hub.audience({ hub: POLLING_HUB, query: { sessionId } }).length > 0 && (
              <LivePollingSection session={session} round={event.stateOf(livePollingFeature).roundOf(sessionId)} />
            )}
          </div>
        </div>
      )}
    </Desk>
  );
}
