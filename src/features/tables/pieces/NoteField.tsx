interface NoteProps {
  placeholder: string;
  text: string;
  onInput: (text: string) => void;
}

export const NoteField = ({ placeholder, text, onInput }: NoteProps) => (
  <textarea
    name="noteBody"
    rows={3}
    dir="auto"
    placeholder={placeholder}
    aria-label={placeholder}
    value={text}
    onInput={({ currentTarget }) => onInput(currentTarget.value)}
  />
);
