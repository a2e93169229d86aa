/*
 * Shows a table of leads for each account that works at a stand, with the answers and remarks of
 * each lead in one cell. All of it is read from `Leads` at drawing time.
 */
import type { EventContent } from '../../EventContent';
import type { Leads } from './Leads';

/** What companies have made of the badges that they scanned. */
export function LeadsSection({ content, leads }: { content: EventContent; leads: Leads }) {
  // An account with several stands still appears once, since its records already cover all of
  // them. Remarks are fetched by lead id, because the records' questions don't carry them.
  const staff = content.accounts.filter((account) => leads.standsOf(account).length > 0);
  return (
    <section id="leads">
      <h2>Leads</h2>
      <p>
        Sign in on one of the phones above as {staff.map(({ details }) => details.FirstName).join(' or ')} to work at a
        stand, and hold <a href="#badges">badges</a> before its camera.
      </p>
      {staff.map((account) => (
        <table key={account.details.Id}>
          {leads.recordsFor(account).map(({ Id, Date: date, Type, Name, ContactId, Questions }) => (
            <tr key={Id}>
              <td>{new Date(date).toLocaleString('en-US', { dateStyle: 'medium', timeStyle: 'short' })}</td>
              <td>{Name ?? ContactId}</td>
              <td>{Type}</td>
              <td>
                {[...Questions.flatMap(({ ValidResponses }) => ValidResponses), ...leads.remarksIn(Id)].join(', ')}
              </td>
            </tr>
          ))}
        </table>
      ))}
    </section>
  );
}
