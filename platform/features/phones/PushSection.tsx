/*
 * Lets the organiser send a push and shows which devices are registered. The chosen value is a
 * tag, and a push goes to the devices whose registered tags include exactly that value. The list
 * below the form comes from the same map that Phones searches.
 */
import type { RunningEvent } from '../../RunningEvent';
import type { Registrations } from './Phones';

interface Props {
  event: RunningEvent;
  registrations: Registrations;
}

/** Reaches phones as the platform's own news do, whether the app is open there or not. */
export function PushSection({ event: { content, publication }, registrations }: Props) {
  // "Everybody" is a tag like the others: it reaches the devices that registered with the
  // configuration id, not simply all that are listed. The item's id may stay empty, whereas the
  // message is required.
  return (
    <section id="push">
      <h2>Push to phones</h2>
      <form method="post" action="/organiser/pushToPhones">
        <div class="row">
          <label>
            To
            <select name="tag">
              <option value={publication.configurationId}>Everybody</option>
              {content.accounts.map(({ details: { Id, FirstName, LastName } }) => (
                <option key={Id} value={Id}>{`${FirstName} ${LastName}`}</option>
              ))}
            </select>
          </label>
          <label>
            Opens
            <select name="componentId">
              {content.configuration.MobileAppComponents.map(({ Id, Heading }) => (
                <option key={Id} value={Id}>
                  {Heading}
                </option>
              ))}
            </select>
          </label>
          <label>
            Item in it (id)
            <input name="itemId" />
          </label>
        </div>
        <textarea name="message" required rows={2} placeholder="Message" aria-label="Message" />
        <button type="submit">Push</button>
      </form>
      <Receivers registrations={registrations} />
    </section>
  );
}

/**
 * Lists registrations, not connections. A device can stand here while its page is closed, and a
 * push to it is then lost.
 */
function Receivers({ registrations }: Pick<Props, 'registrations'>) {
  return (
    <>
      <h2>Devices that receive pushes</h2>
      {registrations.size === 0 && <p>None yet.</p>}
      <ul>
        {[...registrations].map(([id, tags]) => (
          <li key={id}>
            {id}: {tags.join(', ')}
          </li>
        ))}
      </ul>
    </>
  );
}
