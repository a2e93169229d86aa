/*
 * Takes the attendee's question and, once it has become a ticket, shows it read-only with the
 * place in the queue and a button to cancel. The text lives in a signal of the module and is kept
 * as a draft, so it outlives the component; while waiting, the ticket's own copy is shown.
 * `request` and `cancel` hand the work to `LiveSupportHelper`, whose signals then redraw the form.
 */
import { signal } from '@preact/signals';
import { useLayoutEffect } from 'preact/hooks';
import { getMessage } from '../../core/app';
import { isOnline } from '../../core/offline/connection';
import type { MobileAppComponent } from '../../core/records';
import { followDraft, keepDraft } from '../../data/drafts';
import { PositionBar, QueueBar } from '../../subjects/queues/QueueBar';
import { Markup } from '../../ui/Markup';
import { cancelRequest, createSupportRequest, isAsking, positionInQueue, ticket } from './LiveSupportHelper';
import './supportPage.css';

interface LiveSupportComponent extends MobileAppComponent {
  /** Markup. */
  LiveSupportWelcomeText?: string | null;
}

interface Props {
  component: LiveSupportComponent;
  /** The attendee has asked, or no longer wants to: nothing keeps them here. */
  onDone(): void;
}

const QUESTION_ROWS = 5;

const DRAFT = 'supportQuestion';
/** There again for whoever comes back, also while it is on its way. */
const question = signal('');

/**
 * An empty question is given as null, so there is no draft of it. A restored text fills only an
 * empty field and can't overwrite what the attendee has typed already.
 */
const followQuestion = () =>
  followDraft<{ text: string }>(DRAFT, {
    current: () => (question.value ? { text: question.value } : null),
    restore({ text }) {
      question.value ||= text;
    },
  });

/** Asks for support, and shows the way in the queue. */
export function SupportRequest({ component, onDone }: Props) {
  useLayoutEffect(followQuestion, []);
  const { stage, question: asked } = ticket.value;
  const isWaiting = stage === 'waiting';

  async function request() {
    // Not awaited yet, so that the attendee can go home while the request is on its way. Offline
    // it is bound to fail, and they stay here with their question.
    const answer = createSupportRequest(question.value);
    if (isOnline()) onDone();
    if (!(await answer)) return;
    // Cleared only after success: a failed request leaves the question and its draft for another
    // try.
    question.value = '';
    keepDraft(DRAFT, null);
  }

  function cancel() {
    // Without `isCompleted` it is tracked as a cancelled request, not as a completed one. It comes
    // first, so the ticket is gone before the page is left.
    cancelRequest();
    onDone();
  }

  return (
    <div id="liveSupportRequest" class="supportPage">
      <div class="supportPage__question page__middle noticeFloor">
        <Markup id="liveSupportWelcomeLabel" class="infoContent" html={component.LiveSupportWelcomeText} />
        <textarea
          id="liveSupportQuestion"
          dir="auto"
          rows={QUESTION_ROWS}
          placeholder={getMessage('AskYourQuestionHere', 'Ask your question here...')}
          aria-label={getMessage('AskYourQuestionHere', 'Ask your question here...')}
          readOnly={isWaiting || isAsking.value}
          value={isWaiting ? asked : question.value}
          onInput={({ currentTarget }) => {
            question.value = currentTarget.value;
          }}
        />
      </div>
      {isWaiting ? (
        <>
          <PositionBar
            name="liveSupport"
            text={getMessage('PositionInTheQueue', 'Position in the Queue')}
            position={positionInQueue.value}
          />
          <QueueBar
            itemId="cancelLiveSupportRequestButton"
            name="cancelLiveSupportRequest"
            text={getMessage('CancelRequest', 'Cancel Request')}
            icon="fas fa-times"
            colour="red"
            onTap={cancel}
          />
        </>
      ) : (
        <QueueBar
          itemId="getLiveSupportButton"
          text={getMessage('RequestLiveSupport', 'Request Live Support')}
          icon="fas fa-comments"
          colour="green"
          disabled={question.value === '' || isAsking.value}
          onTap={request}
        />
      )}
    </div>
  );
}
