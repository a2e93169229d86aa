import type { RunningEvent } from '../../RunningEvent';
import { secretFor } from '../../secrets';
import { Refusal } from '../../webServer';

/** The organisation behind the event: whoever can sign in to the event has an account there too. */

const HOUR_MS = 60 * 60 * 1000;

/** Answers the simulated phones, which leave the sign-in itself to this. */
export async function answerPhones(event: RunningEvent, request: Request, path: string) {
  if (request.method !== 'POST' || path !== 'organisationToken') throw new Refusal(404, 'There is nothing here.');
  const email = (await request.text()).trim().toLowerCase();
  if (!event.content.accounts.some((account) => account.email === email)) throw new Refusal(403, 'No such account.');
  return Response.json({ accessToken: tokenOf(email), expires: new Date(Date.now() + HOUR_MS).toISOString() });
}

export function accountOfToken({ content }: RunningEvent, accessToken: string | null) {
  return content.accounts.find(({ email }) => tokenOf(email.toLowerCase()) === accessToken);
}

const tokenOf = (email: string) => secretFor(`organisation ${email}`);
