/*
 * Shows the latest entries of the activity list as a table, newest first, with contact ids turned
 * into first names where an account is found.
 */
import type { EventContent } from '../../EventContent';

const SHOWN = 50;

/** What the app reports of its attendees: tracking points, and viewings that are billed. */
export function ActivitySection({ content, activity }: { content: EventContent; activity: Record<string, unknown>[] }) {
  const nameOf = (contactId: unknown) =>
    content.accounts.find(({ details }) => details.Id === contactId)?.details.FirstName ?? String(contactId);
  // `slice` copies before `reverse` works in place, so the shared list stays in order. Characters
  // 11 to 18 of an ISO timestamp are the time, such as 09:30:00.
  return (
    <section>
      <h2>What attendees do</h2>
      {activity.length === 0 && <p>Nothing yet.</p>}
      <table>
        {activity
          .slice(-SHOWN)
          .reverse()
          .map(({ timestamp, contactId, context, contextId, ping, quantity }, position) => (
            <tr key={position}>
              <td>{String(timestamp).slice(11, 19)}</td>
              <td>{nameOf(contactId)}</td>
              <td>
                {String(context)}
                {ping ? ', still' : ''}
                {quantity ? ' (billed)' : ''}
              </td>
              <td>{String(contextId ?? '')}</td>
            </tr>
          ))}
      </table>
    </section>
  );
}
