/*
 * Draws one live polling session from the signals of a `LivePollingModel` and hands taps and
 * typing back to it. Reading `.value` while drawing subscribes the component, so a hub message
 * redraws it without further wiring. The PIN form shows until the model needs no PIN, then the
 * current question does. The feedback page goes on the same stack and shares the model. The model
 * is made on the first draw and disposed of when the view goes.
 */
import { useEffect, useState } from 'preact/hooks';
import { getMessage, getQueryString } from '../../../core/app';
import type { LineState } from '../../../core/hub/HubLine';
import type { LivePolling } from '../../../data/records/live';
import type { Place } from '../../../navigation/Place';
import { SurveyFields } from '../../../subjects/surveys/SurveyFields';
import { Icon } from '../../../ui/Icon';
import { Page } from '../../../ui/pages/Pages';
import { SessionHeader } from '../sessions/SessionFacts';
import { LivePollingModel } from './LivePollingModel';
import { type PollState, takesAnswer } from './pollState';
import './livePolling.css';

/**
 * The first text is a message key, the second a CSS class. The `Record` type makes the compiler
 * ask for an entry when a state is added.
 */
const LINES: Record<LineState, [key: string, dot: string]> = {
  connecting: ['ConnectingToLivePollServer', 'yellowDot'],
  connected: ['ConnectedToLivePollServer', 'greenDot'],
  slow: ['PoorConnection', 'yellowDot'],
  reconnecting: ['ReconnectingToLivePollServer', 'yellowDot'],
  disconnected: ['Disconnected', 'redDot'],
};

/**
 * `pin` isn't a stage of the poll but goes before them all. `open` and `warned` share their text,
 * so only the colour tells that time is running out.
 */
const BARS: Record<PollState['stage'] | 'pin', [key: string, colour: string]> = {
  pin: ['WaitingForSessionPin', '#2E8BFA'],
  waiting: ['WaitingForNextQuestion', '#2E8BFA'],
  open: ['WaitingForResponse', '#2E8BFA'],
  warned: ['WaitingForResponse', '#FF0000'],
  closed: ['SorryPollClosed', '#A5A5A5'],
  sent: ['ResponseSent', '#92D050'],
};

interface Props {
  session: LivePolling;
  componentId: string;
  place: Place;
}

export function LivePollingView({ session, componentId, place }: Props) {
  // Made in the initialiser because the constructor may connect at once: a model made on each draw
  // would open one connection after another. A later change of `session` doesn't reach it.
  const [model] = useState(() => new LivePollingModel(session, componentId));
  useEffect(() => () => model.dispose(), [model]);
  const [line, dot] = LINES[model.connection.state.value];
  const [status, background] = BARS[model.needsPin.value ? 'pin' : model.state.value.stage];
  // The text lives in the model, so feedback half typed is still there when the page is opened
  // again.
  const onLiveFeedback = () => place.stack.push(() => <FeedbackPage model={model} place={place} />);

  return (
    <div class="surveyPage livePollingPage">
      {!getQueryString('virtualContext') && <SessionHeader session={session} />}
      <div class="livePollingPage__line">
        <span class={dot}>{getMessage(line)}</span>
        {model.takesFeedback.value && (
          <button type="button" class="nicButtonMinor" onClick={onLiveFeedback}>
            {getMessage('LiveFeedback')} <Icon css="far fa-comment" />
          </button>
        )}
      </div>
      <p class="livePollingPage__status" role="status" style={{ background }}>
        <span>{getMessage(status)}</span>
      </p>
      {model.needsPin.value ? <PinForm model={model} /> : <Question model={model} />}
    </div>
  );
}

function PinForm({ model }: { model: LivePollingModel }) {
  const [pin, setPin] = useState('');
  return (
    <form
      onSubmit={(event) => {
        event.preventDefault();
        // Spaces alone become the empty text, which `enterPin` refuses; untrimmed they would count
        // as the number 0.
        model.enterPin(pin.trim());
      }}
    >
      <label>
        Session PIN
        <input
          name="sessionPin"
          inputMode="numeric"
          autocomplete="off"
          onInput={(event) => setPin(event.currentTarget.value)}
        />
      </label>
      <div class="surveyButtons">
        <button type="submit" class="nicButtonMajor">
          {getMessage('Connect', 'Connect')}
        </button>
      </div>
    </form>
  );
}

function Question({ model }: { model: LivePollingModel }) {
  const state = model.state.value;
  const form = model.asked.value?.form;
  // The form is checked as well because the model changes the state just before it sets `asked`.
  if (state.stage === 'waiting' || !form) return <Icon css="fas fa-ellipsis-h livePollingPage__waiting" />;
  // A question that takes no more answers stays readable with what was filled in; only its button
  // goes.
  return (
    <>
      <SurveyFields form={form} readOnly={!takesAnswer(state) || model.isSending.value} />
      {takesAnswer(state) && (
        <div class="surveyButtons">
          <button
            type="button"
            class="nicButtonMajor submitButton"
            disabled={model.isSending.value}
            onClick={() => model.submit()}
          >
            {getMessage('Submit', 'Submit')}
          </button>
        </div>
      )}
    </>
  );
}

function FeedbackPage({ model, place }: { model: LivePollingModel; place: Place }) {
  const [page] = useState(place.stack.top);
  // Goes back only if the feedback was taken and this page is still on top. Sending takes time,
  // and the attendee may have moved on, in which case `back` would close some other page.
  const post = async () => (await model.onPostMessage()) && place.stack.top === page && place.stack.back();
  return (
    <Page title={getMessage('LiveFeedback') ?? ''}>
      <div class="surveyPage">
        <textarea
          name="liveFeedback"
          rows={6}
          dir="auto"
          aria-label={getMessage('LiveFeedback') ?? undefined}
          placeholder={getMessage('Feedback') ?? undefined}
          readOnly={model.isSending.value}
          value={model.feedback.value}
          onInput={({ currentTarget }) => model.typeFeedback(currentTarget.value)}
        />
        <div class="surveyButtons">
          <button type="button" class="nicButtonMajor" disabled={model.isSending.value} onClick={post}>
            {getMessage('Send')}
          </button>
        </div>
      </div>
    </Page>
  );
}
