import { useSignal } from '@preact/signals';
import { useRef } from 'preact/hooks';
import { Markup } from '../ui/Markup';
import './submission.css';

/**
 * Sends a form once, however often its button is tapped meanwhile. `send` answers, as markup, what to
 * tell the attendee when it comes to nothing.
 */
export function useSubmission(send: (fields: FormData) => Promise<string | null>) {
  const failure = useSignal<string | null>(null);
  const sending = useRef(false);

  async function onSubmit(event: SubmitEvent) {
    event.preventDefault();
    if (sending.current) return;
    sending.current = true;
    failure.value = null;
    try {
      failure.value = await send(new FormData(event.target as HTMLFormElement));
    } finally {
      sending.current = false;
    }
  }

  return { failure, onSubmit };
}

/** Read aloud when it appears; the text stays until it has faded out. */
export function SignInFailedLabel({ text }: { text: string | null }) {
  const lastText = useRef('');
  if (text) lastText.current = text;
  return (
    <div id="signInFailedLabel" class={text ? 'signInFailed signInFailed--shown' : 'signInFailed'} role="alert">
      <Markup html={lastText.current} />
    </div>
  );
}
