import { once } from 'node:events';
import { createServer, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { CheckIns } from './checkIn/CheckIns';
import { Entrance } from './checkIn/Entrance';
import type { CreateEvent, EventContent } from './EventContent';
import { demoEvent } from './event/demoEvent';
import { appInDevelopment, builtApp } from './files/appFiles';
import { answerDocument } from './files/documents';
import { answerFont } from './files/fonts';
import { answerPicture } from './files/pictures';
import { Hub } from './hub/Hub';
import { openApp } from './launchLink';
import { inAskedStyle } from './navigationStyles';
import { answerOrganiser } from './organiser/organiser';
import { welcomeRows } from './personalNews';
import { answerPhones } from './phones/organisationAccounts';
import { Phones } from './phones/Phones';
import { push } from './phones/phoneActions';
import { Publication } from './publication/Publication';
import { followQueue } from './queues';
import type { RunningEvent } from './RunningEvent';
import { answerAppService } from './rest/appService';
import { answerNativeApp } from './rest/nativeApi';
import { answerRest } from './rest/rest';
import { Sessions } from './rest/Sessions';
import { EventStorage } from './storage/EventStorage';
import { StorageTokens } from './storage/StorageTokens';
import { attendeeStorage, componentStorage } from './storage/storageMembers';
import { type AnsweredRequest, type Area, answering, answerRequests, Refusal } from './webServer';

export interface PlatformOptions {
  /** Any free port when left out. */
  port?: number;
  /** The built app, or its sources for development. */
  app?: 'built' | 'dev';
  event?: CreateEvent;
  attendees?: number;
  sessions?: number;
}

export interface Platform {
  origin: string;
  /** The short address that people open. */
  link: string;
  event: EventContent;
  /** Applies a change to the event and tells the world. */
  publish(change?: (event: EventContent) => void): void;
  /** The live connection of the attendees' devices. */
  hub: Hub;
  /** The simulated phones on which the app is open. */
  phones: Phones;
  /** Who has come through the doors of sessions. */
  checkIns: CheckIns;
  entrance: Entrance;
  /** What attendees keep beside the published event. */
  storage: EventStorage;
  /** What the app told the platform of its attendees' doings, the latest last. */
  activity: RunningEvent['activity'];
  /** The latest requests, without what follows the path: that may hold tokens. */
  requests: AnsweredRequest[];
  close(): Promise<void>;
}

export async function startPlatform(options: PlatformOptions = {}): Promise<Platform> {
  const { port = 0, event: createEvent = demoEvent, attendees, sessions } = options;
  const server = createServer();
  const origin = await listen(server, port);

  const content = createEvent({ origin, now: Date.now(), attendees, sessions });
  const tokens = new StorageTokens(origin, content.configuration);
  const storageOfAttendee = attendeeStorage(tokens);
  const storage = new EventStorage(tokens, welcomeRows(content.accounts));
  const attendeeSessions = new Sessions(content.accounts);
  const registrations = new Map<string, string[]>();
  const hub = new Hub(attendeeSessions, content.accounts);
  const phones = new Phones(registrations);
  const event: RunningEvent = {
    origin,
    content,
    publication: new Publication(content, componentStorage(tokens)),
    sessions: attendeeSessions,
    hub,
    storage,
    attendeeStorage() {
      storage.start();
      return storageOfAttendee;
    },
    registrations,
    phones,
    checkIns: new CheckIns(content.accounts, hub),
    entrance: new Entrance(content, phones),
    passwordResets: [],
    activity: [],
  };
  const queues = ['tracking-points', 'viewings'].map((queue) =>
    followQueue(storage, queue, (message) => event.activity.push(message)),
  );
  queues.push(followQueue(storage, 'notifications', (message) => push(event, message)));
  queues.push(followQueue(storage, 'background-jobs', (message) => event.checkIns.receive(message)));

  // A page that is asked for before the app is ready waits for it.
  const app = options.app === 'dev' ? appInDevelopment(server) : Promise.resolve(builtApp());
  const requests = answerRequests(server, areasOf(event), async (...request) => (await app).answer(...request));
  hub.listen(server);
  phones.listen(server);
  await app;

  return {
    origin,
    link: `${origin}/${content.eventSlug}`,
    event: content,
    publish: (change) => event.publication.publish(change),
    hub,
    phones,
    checkIns: event.checkIns,
    entrance: event.entrance,
    storage,
    activity: event.activity,
    requests,
    async close() {
      const closed = once(server.close(), 'close');
      server.closeAllConnections();
      hub.close();
      phones.close();
      for (const stop of queues) stop();
      await Promise.all([closed, storage.stop(), (await app).close?.()]);
    },
  };
}

const areasOf = (event: RunningEvent) =>
  new Map<string, Area>([
    [event.content.eventSlug, answering((request) => openApp(event, request))],
    ['kit', answering((request) => openApp(event, request, 'kit.html'))],
    ['blobs', answering(inAskedStyle(event.origin, (_request, path) => answerFile(event.publication, path)))],
    ['api', answering(inAskedStyle(event.origin, (request, path) => answerRest(event, request, path)))],
    ['app-service', answering(answerAppService)],
    ['native', answering((request, path) => answerNativeApp(event, request, path))],
    ['signalr', answering((request, path) => event.hub.answer(request, path))],
    ['phones', answering((request, path) => answerPhones(event, request, path))],
    ['pictures', answering((request, path) => answerPicture(event.content, request, path))],
    ['documents', answering((_request, path) => answerDocument(event.content, path))],
    ['fonts', answering(answerFont)],
    ['storage', (path, request, response) => event.storage.answer(path, request, response)],
    ['organiser', answering((request, path) => answerOrganiser(event, request, path))],
  ]);

function answerFile(publication: Publication, id: string) {
  const text = publication.read(id);
  if (text === undefined) throw new Refusal(404, 'No such file.');
  return new Response(text, { headers: { 'content-type': 'application/json' } });
}

/** On this machine only: the organiser's page asks for no password. */
async function listen(server: Server, port: number) {
  server.listen(port, '127.0.0.1');
  await once(server, 'listening');
  return `http://localhost:${(server.address() as AddressInfo).port}`;
}
