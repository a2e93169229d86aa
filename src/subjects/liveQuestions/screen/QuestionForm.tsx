/*
 * Draws the form in which a question is written or changed. What is typed goes to the editor and
 * comes back through its signals, so the text survives a redraw and the form keeps no state of its
 * own. Submitting goes through the model, which checks the text and locks the editor while it
 * sends; cancelling and the anonymous switch act on the editor directly.
 */
import { useEffect, useRef } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { Icon } from '../../../ui/Icon';
import { LONGEST_QUESTION } from '../data/questions';
import { type Editor, mayAskAnonymously } from './Editor';
import type { LiveQuestionModel } from './LiveQuestionModel';

/**
 * The field grows with its line breaks: none or one gives 2 rows, three give 4.
 */
const FEWEST_ROWS = 2;

export function QuestionForm({ model }: { model: LiveQuestionModel }) {
  const { editor } = model;
  const { editRecord } = editor;
  const field = useRef<HTMLTextAreaElement>(null);
  const text = editor.text.value;
  // Locks the field and disables the other buttons. The submit button is merely marked with
  // `aria-disabled`, so it keeps the focus, and `onPostQuestion` drops a tap meanwhile.
  const isSending = editor.isSending.value;
  // Goes below zero, as typing isn't cut off: 5 characters too many show -5, and submitting is
  // refused.
  const remaining = LONGEST_QUESTION - text.length;
  const prompt = getMessage('EnterQuestion', 'Enter Question');

  // Runs when the record changes, not at each keystroke, and puts the cursor in the field once a
  // question is chosen for editing.
  useEffect(() => {
    if (editRecord) field.current?.focus();
  }, [editRecord]);

  return (
    <div class="liveQuestionForm">
      <div class="liveQuestionForm__field">
        <textarea
          ref={field}
          class="postContent"
          dir="auto"
          rows={Math.max(FEWEST_ROWS, text.split('\n').length)}
          aria-label={prompt}
          placeholder={editRecord ? '' : prompt}
          readOnly={isSending}
          value={text}
          onInput={({ currentTarget }) => editor.type(currentTarget.value)}
        />
        <span class={`postCharactersRemaining ${remaining < 0 ? 'postCharactersRemainingMax' : ''}`}>{remaining}</span>
      </div>
      <div class="liveQuestionForm__buttons">
        {mayAskAnonymously() && <AnonymousButton editor={editor} />}
        {editRecord && (
          <button type="button" class="nicButtonMinor" disabled={isSending} onClick={() => editor.stopEditing()}>
            {getMessage('Cancel', 'Cancel')}
          </button>
        )}
        <button
          type="button"
          class="nicButtonMajor postQuestion"
          aria-disabled={isSending}
          onClick={() => model.onPostQuestion()}
        >
          {editRecord ? getMessage('Update', 'Update') : getMessage('Submit', 'Submit')}
        </button>
      </div>
      <p class="liveQuestionForm__outcome" role="status">
        {editor.outcome.value}
      </p>
    </div>
  );
}

function AnonymousButton({ editor }: { editor: Editor }) {
  const isAnonymous = editor.isAnonymous.value;
  const text = getMessage('SubmitAnonymously', 'Submit Anonymously');
  // Some events were published with the forum's name in this text's place.
  const isMixedUp = text === getMessage('DiscussionForum', 'DiscussionForum');
  return (
    <button
      type="button"
      class="anonymousButton"
      aria-pressed={isAnonymous}
      disabled={editor.isSending.value}
      onClick={() => editor.toggleAnonymous()}
    >
      <Icon css={isAnonymous ? 'fas fa-check-circle' : 'far fa-circle'} />
      <span class="anonymousButtonText">{isMixedUp ? 'Submit Anonymously' : text}</span>
    </button>
  );
}
