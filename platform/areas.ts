/*
 * Builds the table that decides who answers a request, keyed by the first name of its path. The
 * platform's own answers are gathered with those of the features, then each is wrapped into an
 * area, by a wrapper that depends on whether phones are let in. The storage is added last and
 * unwrapped, because it is handed the response itself.
 */
import { gather } from './Feature';
import { answerDocument } from './files/documents';
import { answerFont } from './files/fonts';
import { answerPicture } from './files/pictures';
import { organiserPages } from './organiser/organiser';
import { lettingPhonesIn } from './phonePages';
import { openApp } from './publication/launchLink';
import { inAskedStyle } from './publication/navigationStyles';
import type { Publication } from './publication/Publication';
import type { RunningEvent } from './RunningEvent';
import { restApi } from './rest/rest';
import { type Answer, type Area, answering, Refusal } from './webServer';

/** The wall's adverts name their pictures among the published files. */
const PICTURES = 'pictures/';

type Setting = 'inDevelopment' | 'letsPhonesIn';

/** Who answers, by the first name of the path. */
export function areasOf(event: RunningEvent, { inDevelopment, letsPhonesIn }: Record<Setting, boolean>) {
  const { origin, content, publication, hub, storage, features } = event;
  // Shared by two ways in: `pictures/x` directly, and `blobs/pictures/x` once the prefix has been
  // cut off. Both reach the same picture under the path `x`.
  const picture: Answer = (request, path) => answerPicture(content, request, path, { mayChange: inDevelopment });
  const own: Record<string, Answer> = {
    [content.eventSlug]: (request) => openApp(event, request),
    kit: (request) => openApp(event, request, 'kit.html'),
    blobs: inAskedStyle(origin, (request, path) =>
      path.startsWith(PICTURES) ? picture(request, path.slice(PICTURES.length)) : answerFile(publication, path),
    ),
    api: inAskedStyle(origin, restApi(event)),
    signalr: (request, path) => hub.answer(request, path),
    pictures: picture,
    documents: (_request, path) => answerDocument(content, path),
    fonts: answerFont,
    organiser: organiserPages(event),
  };
  // Spread and taken apart as pairs below, so what is gathered has to yield names with their
  // answers.
  const answers = gather([own, ...features.map(({ areas }) => areas)]);
  const toArea = letsPhonesIn ? lettingPhonesIn : answering;
  const areas = new Map<string, Area>([...answers].map(([name, answer]) => [name, toArea(answer)]));
  return areas.set('storage', (path, request, response) => storage.answer(path, request, response));
}

function answerFile(publication: Publication, id: string) {
  // Compared with undefined rather than tested for truth, so a file that is empty is still served
  // and only an unknown id gets the 404.
  const text = publication.read(id);
  if (text === undefined) throw new Refusal(404, 'No such file.');
  return new Response(text, { headers: { 'content-type': 'application/json' } });
}
