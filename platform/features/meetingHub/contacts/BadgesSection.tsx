/*
 * Draws the part of the desk where one attendee is made to scan another's badge, with a table of
 * codes to scan from a real device. The scanBadge form sends the two people as "as" and "whose",
 * and the button that was pressed says whether they connect or exchange cards.
 */
import type { EventContent } from '../../../EventContent';
import { appUsersOf } from '../../../event/people/appUsers';
import { guestOf } from '../../../event/people/guest';
import { DeskForm, Do, PersonChoice } from '../../host/Desk';

/** Somebody else scans the badges of those who use the app, and shows their own. */
export function BadgesSection({ content }: { content: EventContent }) {
  const { attendees } = content;
  const holders = appUsersOf(content);
  // Compared as objects and not by id, so appUsersOf has to hand back the very entries of
  // attendees. With copies, a holder could turn up twice in the table, under the same key.
  const others = attendees.filter((attendee) => !holders.includes(attendee));
  return (
    <section id="badges">
      <h2>Badges</h2>
      <DeskForm action="scanBadge">
        <PersonChoice label="As" name="as" people={attendees} chosen={guestOf(content).ContactId} />
        <PersonChoice label="scan the badge of" name="whose" people={holders} />
        <Do what="connect">Connect</Do>
        <Do what="exchange">Exchange cards</Do>
      </DeskForm>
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
