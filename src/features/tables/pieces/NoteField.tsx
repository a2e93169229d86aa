/*
 * Ties a text area to a signal that the caller owns: each input is written there, and its value is
 * shown.
 */
import type { Signal } from '@preact/signals';

interface NoteProps {
  placeholder: string;
  text: Signal<string>;
}

export const NoteField = ({ placeholder, text }: NoteProps) => (
  <textarea
    name="noteBody"
    rows={3}
    dir="auto"
    placeholder={placeholder}
    aria-label={placeholder}
    value={text.value}
    onInput={({ currentTarget }) => {
      text.value = currentTarget.value;
    }}
  />
);
