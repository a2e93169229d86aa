import { useEffect, useRef } from 'preact/hooks';
import { getMessage } from '../../core/app';
import { isOnline } from '../../core/offline/connection';
import { shell } from '../../shell/shell';
import { Icon } from '../../ui/Icon';
import type { DraftStatus, NoteDraft } from './NoteDraft';
import './NoteEditor.css';

/** A column of a cloud table holds 32,768 characters; the rest is room for lines from another device. */
const LONGEST_NOTE = 30_000;

interface Props {
  draft: NoteDraft;
  placeholder?: string;
  /** For a new note, where there is nothing to read first. */
  takesFocus?: boolean;
}

/** The field of every kind of note. It saves when the attendee leaves the field, the page or the app. */
export function NoteEditor({ draft, placeholder, takesFocus }: Props) {
  const field = useRef<HTMLTextAreaElement>(null);
  useEffect(() => {
    if (!takesFocus) return;
    // After the page has put the focus on its heading.
    const focusing = setTimeout(() => field.current?.focus({ preventScroll: true }));
    return () => clearTimeout(focusing);
  }, [takesFocus]);
  useEffect(() => saveOnLeaving(draft), [draft]);
  const isLocked = draft.isLocked.value;
  return (
    <div class="cNoteContainer">
      <textarea
        ref={field}
        name="noteBody"
        class="noteBody"
        dir="auto"
        aria-label={getMessage('Notes', 'Notes')}
        placeholder={isLocked ? undefined : placeholder}
        maxLength={LONGEST_NOTE}
        readOnly={isLocked}
        value={draft.text.value}
        onInput={({ currentTarget }) => draft.type(currentTarget.value)}
        onBlur={draft.save}
      />
      <Status draft={draft} />
    </div>
  );
}

function saveOnLeaving({ save }: NoteDraft) {
  const listening = new AbortController();
  document.addEventListener('visibilitychange', save, listening);
  window.addEventListener('pagehide', save, listening);
  const endPause = shell.on('pause', save);
  return () => {
    listening.abort();
    endPause();
    save();
  };
}

const LINES: Partial<Record<DraftStatus, { icon: string; key: string; text: string }>> = {
  reading: { icon: 'fas fa-circle-notch fa-spin', key: 'Loading', text: 'Loading…' },
  unreadable: { icon: 'fas fa-lock', key: 'UnableToReadNote', text: 'Your note could not be loaded yet.' },
  sending: { icon: 'fas fa-cloud-upload-alt', key: 'NoteIsBeingSent', text: 'Saved on this device. Sending…' },
  onDevice: {
    icon: 'fas fa-mobile-alt',
    key: 'NoteWaitsOnDevice',
    text: 'Saved on this device. It will be sent when you are online.',
  },
  saved: { icon: 'fas fa-check', key: 'NoteSaved', text: 'Saved' },
};

function Status({ draft }: { draft: NoteDraft }) {
  const status = draft.status.value;
  const line = LINES[status];
  return (
    <p class={`noteStatus noteStatus--${status}`} role="status">
      <Icon css={line?.icon} />
      {line && getMessage(line.key, line.text)}
      {status === 'unreadable' && isOnline() && (
        <button type="button" onClick={() => draft.open()}>
          {getMessage('TryAgain', 'Try again')}
        </button>
      )}
    </p>
  );
}
