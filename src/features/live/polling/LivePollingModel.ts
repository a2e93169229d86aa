/*
 * Drives one live polling session. Hub messages pass through `events`, which reduces their
 * arguments to an id, a question or a flag, and then through the handlers in `connect`, which move
 * the state on and set the signals that a view reads. Those handlers are in place only once
 * `connect` has run, from the constructor or from `enterPin`. Answers and feedback go out through
 * `send`, which marks the model as busy and reports failures. Whoever makes a model has to call
 * `dispose`.
 */
import { signal } from '@preact/signals';
import { getMessage, getQueryString } from '../../../core/app';
import { getMyContactId } from '../../../core/attendee';
import { getComponent, getEventId } from '../../../core/event';
import { LiveConnection } from '../../../core/hub/LiveConnection';
import * as MessageBox from '../../../core/MessageBox';
import { isOnline } from '../../../core/offline/connection';
import { membersOf, textOf } from '../../../core/outsideData';
import { remember } from '../../../core/remember';
import { underBriefMask } from '../../../core/waiting/underMask';
import { keepDraft, readDraft } from '../../../data/drafts';
import type { LivePolling, QuestionComponent } from '../../../data/records/live';
import { confirmSecond, isUnanswered, sendWithoutKey, tellFailedTry } from '../../../data/unanswered';
import { getContactDetails } from '../../../subjects/liveQuestions/contactDetails';
import { checkIfRewardAvailable } from '../../../subjects/rewards/GamificationHelper';
import { SurveyForm } from '../../../subjects/surveys/SurveyForm';
import { nextState, type PollEvent, WAITING } from './pollState';

declare module '../../../core/records' {
  interface MobileAppComponent {
    EnableSessionPin?: boolean;
  }
}

type PollQuestion = QuestionComponent & { AnonymousResponse?: boolean };

const isQuestion = (value: unknown): value is PollQuestion => Boolean(textOf(membersOf(value).QuestionId));
/**
 * Ids come as numbers or texts and are compared as texts: 7 and "7" are the same poll, and 0 is an
 * id too. An empty text is none.
 */
const idOf = (id: unknown) => (typeof id === 'number' ? String(id) : textOf(id) || null);
/**
 * These messages carry the id of the poll as their second argument, the two below inside the
 * question.
 */
const givenId = (_question: unknown, pollId: unknown) => idOf(pollId);
const questionsId = (question: unknown) => idOf(membersOf(question).Id);

const events = {
  // Without both a question that has an id and the id of the poll there is nothing to show, so the
  // result is null.
  startQuestionPoll(question: unknown, id: unknown) {
    const pollId = idOf(id);
    return isQuestion(question) && pollId ? { question, pollId } : null;
  },
  timeWarnQuestionPoll: givenId,
  endQuestionPoll: givenId,
  closeQuestionSubmission: questionsId,
  questionClosed: questionsId,
  liveFeedbackStatusUpdated: (enabled: unknown) => enabled === true,
};

/** One open session of the Live Polling page, with a connection of its own. */
export class LivePollingModel {
  readonly connection;
  readonly needsPin = signal(true);
  readonly state = signal(WAITING);
  /**
   * Replaced as a whole for each new question, so that `submit` can tell by identity whether its
   * question is still the current one.
   */
  readonly asked = signal<{ question: PollQuestion; form: SurveyForm }>();
  readonly takesFeedback = signal(false);
  readonly feedback = signal('');
  readonly isSending = signal(false);
  private readonly pinKey: string;
  private readonly draftName: string;
  private isOpen = true;

  constructor(
    private readonly session: LivePolling,
    componentId: string,
  ) {
    this.connection = new LiveConnection({ hub: 'livePollingHub', events, query: { sessionId: session.Id } });
    this.pinKey = `${session.Id}_pin_lp`;
    this.draftName = `feedback-${session.Id}`;
    this.restoreFeedback();
    // Only an explicit `false` waives the PIN; a component that doesn't mention it still asks.
    const isWaived = getComponent(componentId)?.EnableSessionPin === false || getQueryString('virtualContext');
    // A PIN kept from an earlier visit counts only while it equals the session's, so a changed PIN
    // has to be entered again.
    if (isWaived || !session.SessionPin || localStorage.getItem(this.pinKey) === session.SessionPin) this.connect();
  }

  /** Leading zeros don't matter. */
  enterPin(pin: string) {
    // Both are compared as numbers: "0042" fits "42". The empty text is ruled out first because it
    // would count as 0, and letters become NaN, which equals nothing.
    if (pin !== '' && Number(pin) === Number(this.session.SessionPin)) this.connect();
    else tell(getMessage('InvalidPin'));
  }

  async submit() {
    const asked = this.asked.value;
    if (!asked) return;
    const Values = asked.form.values();
    // Unlike a survey, this page takes the number 0 for no answer. The option "0" is a text, and counts.
    if (!Values[asked.question.QuestionId]) return tell(getMessage('PleaseCompleteAllFields'));
    const { AnonymousResponse } = asked.question;
    const answer = { ContactId: getMyContactId(), EventId: getEventId(), Values, AnonymousResponse };
    // After a failure the state stays as it was, so the attendee can submit the same form again.
    if (!(await this.send('Answering a poll', () => this.call('submitQuestionPoll', answer)))) return;
    // The host may have gone on to the next question meanwhile.
    if (this.asked.value === asked) this.on('submitted', '');
    checkIfRewardAvailable('LivePollParticipation', this.session.Id);
  }

  typeFeedback(text: string) {
    // The draft follows each change, and emptying the text removes it.
    this.feedback.value = text;
    keepDraft(this.draftName, text ? { text } : null);
  }

  /** Answers whether the feedback was taken. */
  async onPostMessage() {
    const Feedback = this.feedback.value;
    if (!Feedback) {
      tell(getMessage('PleaseEnterFeedback'));
      return false;
    }
    if (!isOnline() || !this.connection.isConnected) {
      MessageBox.alert(getMessage('Offline'), getMessage('OfflineLivePollingMessage'));
      return false;
    }
    if (this.isSending.peek()) return false;
    // Set before `mayPost`, which may wait for an answer from the attendee: a second tap meanwhile
    // ends at the check above.
    this.isSending.value = true;
    const said = { SessionPin: this.session.SessionPin, ContactDetails: getContactDetails(), Feedback };
    // Uses the same name as `isUnanswered` in `mayPost`, which is how a try without an answer is
    // recognised next time.
    const post = () => sendWithoutKey(this.draftName, () => this.call('postLiveFeedback', said));
    const isTaken = (await this.mayPost()) && (await this.send('Giving feedback', post));
    // `send` resets this itself, but it never runs when the attendee decides against posting.
    this.isSending.value = false;
    if (isTaken) this.typeFeedback('');
    return isTaken;
  }

  private async mayPost() {
    const text = 'Your last feedback got no answer, but it may have arrived. Send this one anyway?';
    return !(await isUnanswered(this.draftName)) || confirmSecond(getMessage('FeedbackMayHaveArrived', text));
  }

  dispose() {
    // Comes before closing, so that an attempt to connect that fails because of it raises no
    // alert.
    this.isOpen = false;
    this.connection.close();
  }

  private async restoreFeedback() {
    const kept = await readDraft<{ text: string }>(this.draftName);
    // Reading the draft takes a while; what has been typed by then wins over it.
    if (kept) this.feedback.value ||= kept.text;
  }

  private async connect() {
    remember(this.pinKey, this.session.SessionPin ?? '');
    this.needsPin.value = false;
    // The handlers are in place before the connection opens, so no early message is lost.
    this.connection.follow({
      on: {
        startQuestionPoll: ({ question, pollId }) => {
          // A start that leaves the state as it is also leaves the form alone, with what has been
          // filled in.
          if (this.on('startQuestionPoll', pollId)) this.asked.value = { question, form: new SurveyForm([question]) };
        },
        timeWarnQuestionPoll: (pollId) => this.on('timeWarnQuestionPoll', pollId),
        endQuestionPoll: (pollId) => this.on('endQuestionPoll', pollId),
        closeQuestionSubmission: (pollId) => this.on('closeQuestionSubmission', pollId),
        questionClosed: (pollId) => this.on('questionClosed', pollId),
        liveFeedbackStatusUpdated: (enabled) => {
          this.takesFeedback.value = enabled;
        },
      },
      // A change of this status is pushed only when it happens, so the current one has to be asked
      // for.
      catchUp: () => this.fetchLiveFeedbackStatus(),
    });
    if (!(await this.connection.open()) && this.isOpen) tell(getMessage('CouldNotConnect'));
  }

  private async fetchLiveFeedbackStatus() {
    const about = { SessionId: this.session.Id, EventId: getEventId() };
    this.takesFeedback.value = (await this.connection.call('fetchLiveFeedbackStatus', about)) === true;
  }

  /** Answers whether it changed anything. */
  private on(event: PollEvent, pollId: string) {
    const before = this.state.value;
    this.state.value = nextState(before, event, pollId);
    // Compares by identity, so this relies on `nextState` returning the same object when an event
    // changes nothing.
    return this.state.value !== before;
  }

  private call(method: string, fields: object) {
    return this.connection.call(method, { SessionId: this.session.Id, ...fields });
  }

  /** Answers whether the hub took it. */
  private async send(what: string, request: () => Promise<unknown>) {
    this.isSending.value = true;
    try {
      // Whatever the hub replies counts as taken; only an exception is a failure.
      await underBriefMask(request);
      return true;
    } catch (error) {
      tellFailedTry({ what, text: getMessage('UnableToSubmitAThisTime') }, error);
      return false;
    } finally {
      this.isSending.value = false;
    }
  }
}

function tell(text: string | null) {
  MessageBox.alert(getMessage('Error', 'Error'), text);
}
