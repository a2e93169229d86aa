import { useLayoutEffect, useRef } from 'preact/hooks';
import { getMessage } from '../../../../core/app';
import type { Attendee } from '../../../../data/records/people';
import { PersonRow } from '../../../../subjects/people/Person';
import { moveFocus } from '../../../../ui/focus';
import { List } from '../../../../ui/list/List';
import { Runs } from '../post/PostText';
import { charactersLeft } from './draft';
import type { Editor } from './Editor';
import './EditorView.css';

interface Props {
  editor: Editor;
  class: 'socialWallNewPostContent' | 'socialWallNewCommentContent';
  placeholder: string;
  isLocked: boolean;
  /** Whoever opens the page has come to write. */
  hasFocus?: boolean;
}

/** A plain text field, which every keyboard knows. A copy of its text lies behind it, marks the tags and sets the height. */
export function EditorView({ editor, class: css, placeholder, isLocked, hasFocus }: Props) {
  const field = useRef<HTMLTextAreaElement>(null);
  const draft = editor.draft.value;
  const left = charactersLeft(draft);
  const onTyped = ({ value, selectionEnd }: HTMLTextAreaElement) => editor.onTyped(value, selectionEnd);

  useLayoutEffect(() => {
    if (hasFocus) moveFocus(field.current);
  }, []);

  function onBeforeInput(event: InputEvent) {
    if (event.inputType !== 'insertLineBreak' || !field.current) return;
    event.preventDefault();
    field.current.setRangeText('\n\n', field.current.selectionStart, field.current.selectionEnd, 'end');
    onTyped(field.current);
  }

  function onTag(attendee: Attendee) {
    const caret = editor.tag(attendee);
    if (!field.current) return;
    field.current.value = editor.draft.value.text; // at once: a text set later would take the caret to its end
    field.current.focus();
    field.current.setSelectionRange(caret, caret);
  }

  return (
    <div class="wallEditor">
      <div class={`wallEditor__frame ${css}`}>
        <div class="wallEditor__text">
          <div aria-hidden="true" dir="auto">
            <Runs draft={draft} />{' '}
          </div>
          <textarea
            ref={field}
            rows={1}
            dir="auto"
            value={draft.text}
            placeholder={placeholder}
            aria-label={placeholder}
            aria-invalid={left < 0}
            readOnly={isLocked}
            onBeforeInput={onBeforeInput}
            onInput={({ currentTarget }) => onTyped(currentTarget)}
            onKeyDown={({ key }) => key === 'Escape' && editor.stopTagging()}
          />
        </div>
      </div>
      <p class={`postCharactersRemaining ${left < 0 ? 'postCharactersRemainingMax' : ''}`}>{left}</p>
      {editor.isTagging.value && !isLocked && <TagList editor={editor} onTag={onTag} />}
    </div>
  );
}

function TagList({ editor, onTag }: { editor: Editor; onTag(attendee: Attendee): void }) {
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: only keeps the phone's keyboard from closing
    <div class="tagList" onMouseDown={(event) => event.preventDefault()}>
      <List source={editor.people} row={TagRow} label={getMessage('Attendees', 'Attendees')} onTap={onTag} />
    </div>
  );
}

/** The organisation tells two people of one name apart. */
const TagRow = ({ item }: { item: Attendee }) => (
  <PersonRow person={item} lines={['Name', 'Organization']} order="LastName" chips={false} arrow />
);
