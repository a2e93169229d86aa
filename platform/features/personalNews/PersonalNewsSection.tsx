/*
 * Renders the organiser's form for personal news, which posts to the personalNews handler. That
 * handler finds the values by the field names, so both have to change together.
 */
import type { Account } from '../../EventContent';

/** Writes a news item or an alert that only the chosen attendees see. */
export function PersonalNewsSection({ accounts }: { accounts: Account[] }) {
  // The options for the kind have no value of their own, so their visible text is what is sent.
  // The list of attendees sends one attendee field for each chosen person.
  return (
    <section>
      <h2>Write to single attendees</h2>
      <form class="row" method="post" action="/organiser/personalNews">
        <label>
          As
          <select name="kind">
            <option>News</option>
            <option>Alert</option>
          </select>
        </label>
        <label>
          To
          <select name="attendee" multiple required size={accounts.length}>
            {accounts.map(({ details: { Id, FirstName, LastName } }) => (
              <option key={Id} value={Id}>{`${FirstName} ${LastName}`}</option>
            ))}
          </select>
        </label>
        <input name="headline" required placeholder="Headline" aria-label="Headline" />
        <textarea name="text" required rows={3} placeholder="Text" aria-label="Text" />
        <button type="submit">Send</button>
      </form>
    </section>
  );
}
