import { reloadPage } from '../../ui/layers/browserBack';
import { decode, getQueryString, getQueryStringFromUrl } from '../app';
import { launchTokenDropped } from '../moments';

/** The address without one parameter; the rest, its fragment included, stays as it was. */
export function removeParameterFromUrl(url: string, parameter: string) {
  const pair = new RegExp(`([?&])${parameter}=[^&#]*(&|(?=#|$))`);
  return url.replace(pair, (_, before: string, after: string) => (after ? before : ''));
}

/** The link that opened the app last, for as long as the page lives. */
export let launchURL: string | null = null;

const LAUNCHING = ['appCode', 'attendeeAppToken'];

/** A link of the app's own scheme: starts anew when it names an event or signs someone in. */
export function handleOpenURL(opened: string) {
  launchURL = opened;
  const address = addressOfLink(opened, location.href);
  if (address !== location.href) location.assign(address);
}

/** Starts anew without the code or the token that opened the app: each is followed once. */
export const startAnew = () => reloadPage(LAUNCHING.reduce(removeParameterFromUrl, location.href));

/** A token opens the attendee's account, so it doesn't stay where it can be read, copied or kept. */
export function dropLaunchToken() {
  if (!getQueryString('attendeeAppToken')) return;
  dropParameter('attendeeAppToken');
  launchTokenDropped.reach();
}

export const dropParameter = (name: string) =>
  history.replaceState(history.state, '', removeParameterFromUrl(location.href, name));

/** The start page's address with the link's parameters in place of its own. */
export function addressOfLink(opened: string, current: string) {
  const given = LAUNCHING.map((name) => [name, getQueryStringFromUrl(name, opened)] as const).filter(
    ([, value]) => value,
  );
  if (given.length === 0) return current;
  const [address = '', fragment] = LAUNCHING.reduce(removeParameterFromUrl, current).split('#');
  const parameters = given.map(([name, value]) => `${name}=${encodeURIComponent(decode(value ?? ''))}`);
  const separator = address.includes('?') ? '&' : '?';
  return address + separator + parameters.join('&') + (fragment === undefined ? '' : `#${fragment}`);
}
