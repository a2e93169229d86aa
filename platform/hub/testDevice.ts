import { setAppConfiguration } from '../../src/core/app';
import type { HubEvent } from '../../src/core/hub/hubEvents';
import * as live from '../../src/core/hub/VirtualAttendeeConnectionHelper';
import type { LoginResponse, MobileAppConfiguration } from '../../src/core/records';

/** The app's own live connection on an otherwise foreign page, for the hub's test to drive. */

export { live };

/** The items that messages were about, in the order of their arrival. */
export const heard: unknown[] = [];

export const listen = (event: HubEvent) =>
  live.follow({ on: { [event]: ({ ItemId }: Record<string, unknown>) => heard.push(ItemId) } });

export async function signIn(action: string, credentials: Record<string, string>, event: MobileAppConfiguration) {
  const reply = await fetch(action, { method: 'POST', body: new URLSearchParams(credentials) });
  const { UserDetails }: LoginResponse = (await reply.json()).data;
  setAppConfiguration({ ...event, UserDetails });
}
