import { accountOf, linkFor, type Venue } from './attendees';

/** Signs in on a new device, and waits until it hears what is said to this group: what comes earlier is lost on it. */
export async function arriveListening(
  { platform, arrive }: Venue,
  name: Parameters<typeof accountOf>[1],
  groupOf: (contactId: string) => string,
) {
  const account = accountOf(platform, name);
  const page = await arrive('about:blank');
  // The platform counts lost devices for a while: only the app itself knows whether this one has joined.
  const joined = page.waitForEvent('console', {
    predicate: (message) => message.text() === `hub - joined group ${groupOf(account.details.Id)}`,
    timeout: 60_000,
  });
  await page.goto(linkFor(platform, account));
  await joined;
  return page;
}
