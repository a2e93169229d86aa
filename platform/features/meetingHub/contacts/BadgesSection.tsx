import type { EventContent } from '../../../EventContent';
import { GUEST } from '../../../event/people/guest';
import { Do } from '../../host/HostForm';

/** Somebody else scans the badges of those who use the app, and shows their own. */
export function BadgesSection({ attendees, accounts }: EventContent) {
  const holders = accounts.flatMap(({ details }) => attendees.filter(({ ContactId }) => ContactId === details.Id));
  const others = attendees.filter((attendee) => !holders.includes(attendee));
  return (
    <section id="badges">
      <h2>Badges</h2>
      <form class="row" method="post" action="/organiser/scanBadge">
        <label>
          As
          <select name="as">
            {attendees.map(({ ContactId, DisplayName }) => (
              <option key={ContactId} value={ContactId} selected={DisplayName === GUEST}>
                {DisplayName}
              </option>
            ))}
          </select>
        </label>
        <label>
          scan the badge of
          <select name="whose">
            {holders.map(({ ContactId, DisplayName }) => (
              <option key={ContactId} value={ContactId}>
                {DisplayName}
              </option>
            ))}
          </select>
        </label>
        <Do what="connect">Connect</Do>
        <Do what="exchange">Exchange cards</Do>
      </form>
      <details>
        <summary>Badges to scan in the app</summary>
        <table>
          {[...holders, ...others.slice(0, 10)].map(({ ContactId, ContactIdentifier, DisplayName }) => (
            <tr key={ContactId}>
              <td>
                <a href={`/pictures/codes/${ContactIdentifier},${ContactId}`}>{DisplayName}</a>
              </td>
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
