/*
 * Keeps the state of the polling round in each session and tells the pages of that session about
 * every change the host makes. The host's calls (`start`, `step`, `allowFeedback`) first change
 * the round and then send the event, while attendees' calls (`takeAnswer`, `takeFeedback`) change
 * the round without telling anybody. A page that connects is brought up to date by `greet`, which
 * works from the stored round alone. The rounds live in a map from the event's memory, keyed by
 * session id.
 */
import { randomUUID } from 'node:crypto';
import { membersOf, textOf } from '../../../src/core/outsideData';
import { oneOf } from '../../event/pages/surveys';
import type { HubCall } from '../../hub/HubMethod';
import type { RunningEvent } from '../../RunningEvent';
import { Refusal } from '../../webServer';
import { liveSessions, sessionIdOf } from '../host/liveSessions';

export const POLLING_HUB = 'livePollingHub';

/** What goes on in one session. */
export interface Round {
  /**
   * Undefined while nothing is asked, both before the first question and after one was taken away.
   */
  question?: ReturnType<typeof oneOf> & { Id: string; AnonymousResponse: boolean };
  /**
   * Can be false while `question` is still set: time is up, but the question stays on the screens.
   */
  takesAnswers: boolean;
  /** The id of the last question that was taken off the screens. */
  closedId?: string;
  /** By contact id. */
  answers: Map<string, string>;
  /**
   * Independent of the question: feedback can be taken between questions too.
   */
  takesFeedback: boolean;
  /**
   * Newest first.
   */
  feedback: string[];
}

/** The host of the Live Polling page: one question at a time, all of it over the hub. */
export class Rounds {
  private readonly rounds: Map<string, Round>;

  constructor(private readonly event: RunningEvent) {
    this.rounds = event.memory.keep('livePolling', { rounds: new Map<string, Round>() }).rounds;
  }

  /**
   * The round is made at the first call and stored at once, so callers may change the object they
   * get and the next call will see it.
   */
  roundOf(sessionId: string): Round {
    const round = this.rounds.get(sessionId) ?? {
      takesAnswers: false,
      answers: new Map(),
      takesFeedback: false,
      feedback: [],
    };
    this.rounds.set(sessionId, round);
    return round;
  }

  start(sessionId: string, text: string, options: string[]) {
    // Each option serves as both halves of its pair.
    const asked = oneOf(
      text,
      options.map((option) => [option, option]),
    );
    const question = { ...asked, Id: randomUUID(), AnonymousResponse: true };
    // The answers get a fresh map, because those to the previous question must not count for this
    // one. `closedId` may stay: `greet` looks at it just when no question is up.
    Object.assign(this.roundOf(sessionId), { question, takesAnswers: true, answers: new Map() });
    this.tell(sessionId, 'startQuestionPoll', question, question.Id);
  }

  /** `event` is the hub's own name for the step. */
  step(sessionId: string, event: string) {
    const round = this.roundOf(sessionId);
    const { question } = round;
    if (!question) return;
    // A time warning leaves the answers open; any other step ends them.
    if (event !== 'timeWarnQuestionPoll') round.takesAnswers = false;
    // The question leaves the round here, but the constant taken above still holds it for the
    // message below.
    if (event === 'questionClosed') Object.assign(round, { question: undefined, closedId: question.Id });
    this.tell(sessionId, event, question, question.Id);
  }

  allowFeedback(sessionId: string, isOn: boolean) {
    this.roundOf(sessionId).takesFeedback = isOn;
    this.tell(sessionId, 'liveFeedbackStatusUpdated', isOn);
  }

  /** Every page asks this when it has connected: who comes late, or was away, is told how things stand. */
  greet(call: HubCall) {
    const { question, closedId, takesAnswers, takesFeedback } = this.roundOf(sessionIdOf(call));
    // A question that is up but takes no more answers is announced as ended, so a late page shows
    // it without asking for an answer.
    const step = takesAnswers ? 'startQuestionPoll' : 'endQuestionPoll';
    // The current question comes before the last closed one. The closed id matters to a page that
    // was away when its question was taken off and may still be showing it.
    if (question) call.caller.tell(POLLING_HUB, step, question, question.Id);
    else if (closedId) call.caller.tell(POLLING_HUB, 'questionClosed', { Id: closedId });
    return takesFeedback;
  }

  takeAnswer(call: HubCall) {
    const { question, takesAnswers, answers } = this.roundOf(sessionIdOf(call));
    // The values are looked up by the id of the question that is up now, so an answer filed under
    // an earlier question's id is not found and is refused below.
    const answer = question && membersOf(call.fields.Values)[question.QuestionId];
    if (!takesAnswers || typeof answer !== 'string') throw new Refusal(409, 'This question takes no answer.');
    // Somebody who answers again replaces their first answer and is still counted once.
    answers.set(call.caller.contactId, answer);
  }

  takeFeedback(call: HubCall) {
    const sessionId = sessionIdOf(call);
    const { takesFeedback, feedback } = this.roundOf(sessionId);
    // The PIN comes from the event's programme, not from the round.
    const pin = liveSessions(this.event.content).find(({ Id }) => Id === sessionId)?.SessionPin ?? '';
    if (!takesFeedback || textOf(call.fields.SessionPin) !== pin) throw new Refusal(403, 'No feedback is taken.');
    feedback.unshift(textOf(call.fields.Feedback));
  }

  private tell(sessionId: string, event: string, ...values: unknown[]) {
    this.event.hub.tell({ hub: POLLING_HUB, query: { sessionId } }, event, ...values);
  }
}
