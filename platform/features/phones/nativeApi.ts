/*
 * Answers the phone app's requests by their path: looking up an event by its code, and adding or
 * removing a registration for pushes. The registrations map belongs to the caller and is changed
 * in place, so a push sees the change at once.
 */
import type { RunningEvent } from '../../RunningEvent';
import { Refusal } from '../../webServer';
import type { Registrations } from './Phones';

/** What the phone app asks before it knows an event, and where it registers for pushes. */
export function answerNativeApp(event: RunningEvent, registrations: Registrations, request: Request, path: string) {
  const parameters = new URL(request.url).searchParams;
  switch (path) {
    case 'nativeapp/fetch':
      return Response.json({ data: findEvent(event, parameters.get('appCode') ?? '') });
    case 'notifications/register':
      // Replaces the tags the id had before. 'a,,b' gives a and b; without the filter, missing
      // tags would become one empty tag.
      registrations.set(registrationId(parameters), (parameters.get('tags') ?? '').split(',').filter(Boolean));
      return Response.json({ data: null });
    case 'notifications/removeregistration':
      registrations.delete(registrationId(parameters));
      return Response.json({ data: null });
    default:
      throw new Refusal(404, 'No such action.');
  }
}

function findEvent({ content, publication, origin }: RunningEvent, code: string) {
  // 'abc__1' finds the event with the code 'ABC#1'. Only the first double underscore is replaced.
  // An unknown code gives null as data, not an error.
  const appCode = code.replace('__', '#').toLowerCase();
  if (appCode !== content.appCode.toLowerCase()) return null;
  return {
    AttendeeAppConfigurationId: publication.configurationId,
    EventSlug: content.eventSlug,
    Slug: content.slug,
    BlobUri: `${origin}/blobs`,
    PublicBlobUri: `${origin}/blobs`,
  };
}

function registrationId(parameters: URLSearchParams) {
  const id = parameters.get('registrationId');
  // An empty id is refused like a missing one, so no registration is filed under an empty key.
  if (!id) throw new Refusal(400, 'The registration id is missing.');
  return id;
}
