import { vi } from 'vitest';
import { accountOf, linkFor, type Venue } from './attendees';

/** Signs in on a new device, and waits until it hears what is said to this group: what comes earlier is lost on it. */
export async function arriveListening(
  { platform, arrive }: Venue,
  name: Parameters<typeof accountOf>[1],
  groupOf: (contactId: string) => string,
) {
  const account = accountOf(platform, name);
  const { Id } = account.details;
  const devices = () => platform.hub.members(groupOf(Id)).filter(({ contactId }) => contactId === Id).length;
  const before = devices();
  const page = await arrive(linkFor(platform, account));
  await vi.waitUntil(() => devices() > before, { timeout: 60_000 });
  return page;
}
