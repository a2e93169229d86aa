import type { EventContent } from '../../EventContent';
import type { Leads } from './Leads';

const BADGES_SHOWN = 30;

/** The badges to scan, and what the companies have made of them. */
export function LeadsSection({ content, leads }: { content: EventContent; leads: Leads }) {
  const staff = content.accounts.filter((account) => leads.standsOf(account).length > 0);
  return (
    <section id="leads">
      <h2>Leads</h2>
      <p>
        Sign in on one of the phones above as {staff.map(({ details }) => details.FirstName).join(' or ')} to work at a
        stand, and hold badges before its camera.
      </p>
      {staff.map((account) => (
        <table key={account.details.Id}>
          {leads.recordsFor(account).map(({ Id, Date: date, Type, Name, ContactId, Questions }) => (
            <tr key={Id}>
              <td>{new Date(date).toLocaleString('en-GB', { dateStyle: 'short', timeStyle: 'short' })}</td>
              <td>{Name ?? ContactId}</td>
              <td>{Type}</td>
              <td>{Questions.flatMap(({ ValidResponses }) => ValidResponses).join(', ')}</td>
            </tr>
          ))}
        </table>
      ))}
      <details>
        <summary>Badges</summary>
        <table>
          {content.attendees.slice(0, BADGES_SHOWN).map(({ ContactId, ContactIdentifier, DisplayName }) => (
            <tr key={ContactId}>
              <td>{DisplayName}</td>
              <td>
                <code>{`${ContactIdentifier},${ContactId}`}</code>
              </td>
            </tr>
          ))}
        </table>
      </details>
    </section>
  );
}
