import type { RunningEvent } from '../RunningEvent';
import { Refusal } from '../webServer';
import type { Action, Caller, SignedInAction } from './actions';
import { componentActions } from './component';
import { loginActions, logOut } from './login';

const OPEN_TO_ALL: Record<string, Action> = loginActions;
const FOR_SIGNED_IN: Record<string, SignedInAction> = { 'GET Login/LogOut': logOut, ...componentActions };

export async function answerRest(event: RunningEvent, request: Request, path: string) {
  const query = new URL(request.url).searchParams;
  const { eventSlug, slug } = event.content;
  if (query.get('eventSlug') !== eventSlug || query.get('slug') !== slug) throw new Refusal(404, 'No such event.');

  const parameters = request.method === 'POST' ? new URLSearchParams(await request.text()) : query;
  const action = `${request.method} ${path}`;
  const replyHeaders = new Headers();
  const answer = OPEN_TO_ALL[action]
    ? OPEN_TO_ALL[action](event, parameters, replyHeaders)
    : signedInActionOf(action)(event, callerOf(event, request), parameters, replyHeaders);
  return answer instanceof Response ? answer : Response.json({ data: answer }, { headers: replyHeaders });
}

function signedInActionOf(name: string) {
  const action = FOR_SIGNED_IN[name];
  if (!action) throw new Refusal(404, 'No such action.');
  return action;
}

function callerOf(event: RunningEvent, request: Request): Caller {
  const [, sessionId = ''] = /^Bearer (.+)$/.exec(request.headers.get('authorization') ?? '') ?? [];
  const account = event.sessions.find(sessionId);
  if (!account) throw new Refusal(401, 'Nobody is signed in with this session.');
  return { account, sessionId };
}
