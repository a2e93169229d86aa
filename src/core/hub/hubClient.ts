import './pageJQuery';
import 'signalr';
import jQuery from 'jquery';
import { getUserDetails } from '../attendee';

const REQUEST_TIMEOUT_MS = 15_000;

// Without one, a request that a weak network has swallowed would hold up the connection for minutes.
jQuery.signalR.ajaxDefaults.timeout = REQUEST_TIMEOUT_MS;
// A killed browser may have lost the cookie that says who opens a connection. A platform elsewhere need not take this.
jQuery.ajaxSetup({
  beforeSend(request, { crossDomain }) {
    const session = getUserDetails()?.SessionId;
    if (session && !crossDomain) request.setRequestHeader('Authorization', `Bearer ${session}`);
  },
});

/** The protocol's own client is large: it is loaded when the first connection opens. */
export const createClient = (address: string, query?: Record<string, string>) =>
  jQuery.hubConnection(address, { useDefaultPath: false, qs: new URLSearchParams(query).toString() });

export async function startClient(client: SignalR.Hub.Connection) {
  await client.start();
  // Every start leaves listeners on the window, which would keep the connections of closed screens for good.
  jQuery(window).off('unload beforeunload');
}
