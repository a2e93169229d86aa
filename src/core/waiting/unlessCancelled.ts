import { showBox } from '../../ui/layers/boxes';
import { getMessage } from '../app';
import { endsInTime } from './patience';

/**
 * For a question whose answer the attendee can't go on without. When it takes long they may give it up, and ask anew:
 * answers undefined then, and a late answer changes nothing. `title`, as markup, says what they wait for.
 */
export async function unlessCancelled<Answer>(title: string, ask: (signal: AbortSignal) => Promise<Answer>) {
  const request = new AbortController();
  const answer = ask(request.signal);
  if (await endsInTime(answer)) return answer;

  const box = showBox({
    title,
    message: getMessage('PleaseWait', 'Please Wait ...'),
    buttons: [{ id: 'cancel', text: getMessage('Cancel', 'Cancel') }],
    escapeButton: 'cancel',
  });
  const cancelled = box.answered.then(() => request.abort());
  try {
    return (await Promise.race([answer, cancelled])) ?? undefined;
  } finally {
    box.hide();
  }
}
