/*
 * Serves one page that greets an attendee with their registration, or asks them to log in to the
 * app when the token in the address matches no account.
 */
import type { Account } from '../../EventContent';
import type { Feature } from '../../Feature';
import { sitePage } from '../../sitePage';

/** The event's own web site, which knows an attendee by the token that the app hands it. */
export const eventSiteFeature: Feature = ({ content }) => ({
  areas: {
    site({ url }) {
      const token = new URL(url).searchParams.get('Token');
      // Without the parameter the token is null, which the strict comparison keeps apart from an
      // account whose Token is undefined.
      const account = content.accounts.find(({ details }) => details.Token === token);
      return sitePage(content.configuration.MobileAppPreferences.ApplicationName, <Registration account={account} />);
    },
  },
});

function Registration({ account }: { account: Account | undefined }) {
  if (!account) return <section>Log in to the app and come again, and your registration will be here.</section>;
  const { FirstName, LastName, Organization, ContactIdentifier } = account.details;
  // The keys become the row headings, in this order.
  const facts = {
    Name: `${FirstName} ${LastName}`,
    Organisation: Organization,
    Mail: account.email,
    Badge: ContactIdentifier,
  };
  return (
    <section>
      <h1>{`Welcome, ${FirstName}`}</h1>
      <p>The app has told us who you are. This is your registration.</p>
      <table>
        {Object.entries(facts).map(([name, value]) => (
          <tr key={name}>
            <th>{name}</th>
            <td>{value}</td>
          </tr>
        ))}
      </table>
    </section>
  );
}
