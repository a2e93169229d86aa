import type { Account } from '../EventContent';
import type { RunningEvent } from '../RunningEvent';
import { Refusal } from '../webServer';
import { componentActions } from './component';
import { loginActions, logOut } from './login';

/** Answers the reply's `data`, and may add headers to the reply. */
export type Action = (event: RunningEvent, parameters: URLSearchParams, replyHeaders: Headers) => unknown;
/** Answers the reply's `data`, or the whole reply. */
export type SignedInAction = (event: RunningEvent, caller: Caller, parameters: URLSearchParams) => unknown;

export interface Caller {
  account: Account;
  sessionId: string;
}

const OPEN_TO_ALL: Record<string, Action> = loginActions;
const FOR_SIGNED_IN: Record<string, SignedInAction> = { 'GET Login/LogOut': logOut, ...componentActions };

export async function answerRest(event: RunningEvent, request: Request, path: string) {
  const query = new URL(request.url).searchParams;
  const { eventSlug, slug } = event.content;
  if (query.get('eventSlug') !== eventSlug || query.get('slug') !== slug) throw new Refusal(404, 'No such event.');

  const parameters = request.method === 'POST' ? new URLSearchParams(await request.text()) : query;
  const action = `${request.method} ${path}`;
  const openAction = OPEN_TO_ALL[action];
  if (openAction) {
    const headers = new Headers();
    const data = openAction(event, parameters, headers);
    return Response.json({ data }, { headers });
  }
  const signedInAction = FOR_SIGNED_IN[action];
  if (!signedInAction) throw new Refusal(404, 'No such action.');
  const answer = signedInAction(event, callerOf(event, request), parameters);
  return answer instanceof Response ? answer : Response.json({ data: answer });
}

function callerOf(event: RunningEvent, request: Request): Caller {
  const [, sessionId = ''] = /^Bearer (.+)$/.exec(request.headers.get('authorization') ?? '') ?? [];
  const account = event.sessions.find(sessionId);
  if (!account) throw new Refusal(401, 'Nobody is signed in with this session.');
  return { account, sessionId };
}
