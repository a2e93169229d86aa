/*
 * Shows the organiser the latest letters to recipients without an account, and a form for writing
 * as one of those recipients to somebody who has one. The form posts to the writeMessage action.
 */
import type { EventContent } from '../../EventContent';
import { type Letter, nameOf } from './conversations';

const LATEST = 10;

/** The organiser's letter box. It also answers for those who can't sign in here, such as the sponsors. */
export function MessagesSection({ event, letters }: { event: EventContent; letters: Letter[] }) {
  // Null matches no account, so letters to the organiser count as received.
  const signsIn = (id: string | null) => event.accounts.some(({ details }) => details.Id === id);
  const received = letters.filter(({ to }) => !signsIn(to));
  // Null goes in first, which makes the organiser the preselected sender even before a letter has
  // come; the set drops repeated recipients.
  const senders = new Set([null, ...received.map(({ to }) => to)]);
  // An option can't hold null, so the organiser's value is empty.
  const option = (id: string | null) => <option value={id ?? ''}>{nameOf(event.attendees, id)}</option>;
  return (
    <section id="messages">
      <h2>Messages</h2>
      {received.length === 0 && <p>Nobody has written to you or to an exhibitor yet.</p>}
      {received.slice(-LATEST).map(({ id, from, to, text }) => (
        <p key={id} style="overflow-wrap: anywhere">
          <strong>{`${nameOf(event.attendees, from)} to ${nameOf(event.attendees, to)}:`}</strong> {text}
        </p>
      ))}
      <form class="row" method="post" action="/organiser/writeMessage">
        <label>
          As
          <select name="from">{[...senders].map(option)}</select>
        </label>
        <label>
          To
          <select name="to">{event.accounts.map(({ details }) => option(details.Id))}</select>
        </label>
        <textarea name="text" required rows={2} placeholder="Message" aria-label="Message" />
        <button type="submit">Send message</button>
      </form>
    </section>
  );
}
