import type { RunningEvent } from '../RunningEvent';

/**
 * The short address that people open leads to the app with everything it needs to find the event. A phone's app is
 * installed already, and needs the event's code only.
 */
export function openApp({ content, publication }: RunningEvent, request: Request, page = '') {
  const { origin, search } = new URL(request.url);
  const address = new URL(`/${page}`, origin);
  address.search = search;
  if (address.searchParams.has('phone')) {
    address.searchParams.set('appCode', content.appCode);
    return Response.redirect(address, 302);
  }
  const launchValues = {
    id: publication.configurationId,
    eventSlug: content.eventSlug,
    slug: content.slug,
    blobUri: `${origin}/blobs`,
    publicBlobUri: `${origin}/blobs`,
  };
  for (const [name, value] of Object.entries(launchValues)) address.searchParams.set(name, value);
  return Response.redirect(address, 302);
}
