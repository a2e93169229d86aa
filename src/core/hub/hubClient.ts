import './pageJQuery';
import 'signalr';
import jQuery from 'jquery';

const REQUEST_TIMEOUT_MS = 15_000;

// Without one, a request that a weak network has swallowed would hold up the connection for minutes.
jQuery.signalR.ajaxDefaults.timeout = REQUEST_TIMEOUT_MS;

/** The protocol's own client is large: it is loaded when somebody is signed in. */
export const hubConnection = jQuery.hubConnection;
