/*
 * Turns requests into action calls and their results into JSON. The event is checked first, then
 * the action is looked up by method and path, and then the session is checked where the action
 * needs one. Actions get their parameters together with a Headers object that they may fill.
 */
import { gather } from '../Feature';
import { hubCookie } from '../hub/hubCookie';
import type { RunningEvent } from '../RunningEvent';
import { type Answer, Refusal } from '../webServer';
import type { OpenCall } from './actions';

/** The actions of all features. */
export function restApi(event: RunningEvent): Answer {
  const openToAll = gather(event.features.map(({ openRest }) => openRest));
  const forSignedIn = gather(event.features.map(({ rest }) => rest));

  function act(name: string, call: OpenCall, request: Request) {
    const open = openToAll.get(name);
    const action = forSignedIn.get(name);
    // A name found in both maps runs the signed-in action when the request has an authorization
    // header, and the open one otherwise.
    if (open && !(action && request.headers.has('authorization'))) return open(call);
    if (!action) throw new Refusal(404, 'No such action.');
    const caller = callerOf(event, request);
    // An installed app has nothing else for the hub, and loses it when it is killed soon after the sign-in.
    call.replyHeaders.set('set-cookie', hubCookie(caller.sessionId));
    return action({ ...call, ...caller });
  }

  return async (request, path) => {
    const query = new URL(request.url).searchParams;
    const { eventSlug, slug } = event.content;
    if (query.get('eventSlug') !== eventSlug || query.get('slug') !== slug) throw new Refusal(404, 'No such event.');

    const parameters = request.method === 'POST' ? new URLSearchParams(await request.text()) : query;
    const replyHeaders = new Headers();
    const answer = await act(`${request.method} ${path}`, { parameters, replyHeaders }, request);
    // A whole Response goes out unchanged, so what stands in replyHeaders reaches the other
    // replies only. Undefined becomes null.
    return answer instanceof Response ? answer : Response.json({ data: answer ?? null }, { headers: replyHeaders });
  };
}

function callerOf(event: RunningEvent, request: Request) {
  // Without a bearer header the id is empty, has no signature and ends in the 401 below.
  const [, sessionId = ''] = /^Bearer (.+)$/.exec(request.headers.get('authorization') ?? '') ?? [];
  const account = event.sessions.find(sessionId);
  if (!account) throw new Refusal(401, 'Nobody is signed in with this session.');
  return { account, sessionId };
}
