import { once } from 'node:events';
import { createServer, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { areasOf } from './areas';
import type { CreateEvent, EventContent } from './EventContent';
import { demoEvent } from './event/demoEvent';
import type { Feature } from './Feature';
import { ALL_FEATURES } from './features/allFeatures';
import type { Phones } from './features/phones/Phones';
import { phonesFeature } from './features/phones/phonesFeature';
import { trackingFeature } from './features/tracking/trackingFeature';
import { appInDevelopment, builtApp } from './files/appFiles';
import type { Hub } from './hub/Hub';
import { Memory } from './Memory';
import { RunningEvent } from './RunningEvent';
import type { EventStorage } from './storage/EventStorage';
import type { StorageAddresses } from './storage/emulator';
import { followQueues } from './storage/followQueues';
import { type AnsweredRequest, answerRequests } from './webServer';

export interface PlatformOptions {
  /** Any free port when left out. */
  port?: number;
  /** The built app, or its sources for development. */
  app?: 'built' | 'dev';
  /** Whether the installed app may come from its own origin. Only in development when left out. */
  letsPhonesIn?: boolean;
  event?: CreateEvent;
  attendees?: number;
  sessions?: number;
  /** How many the library holds at least. */
  documents?: number;
  exhibitors?: number;
  /** Beside those that every platform has. */
  moreFeatures?: Feature[];
  /** An empty one when left out. */
  memory?: Memory;
  /** An emulator that outlasts the platform. Without one it starts its own, empty. */
  lastingStorage?: StorageAddresses;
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
  /** What attendees keep beside the published event. */
  storage: EventStorage;
  /** A feature's own state, as in `stateOf(checkInFeature).doors`. */
  stateOf<State>(feature: Feature<State>): State;
  /** The simulated phones on which the app is open: journeys of every feature use them. */
  phones: Phones;
  /** What the app told the platform of its attendees' doings, the latest last: every feature reports some. */
  activity: Record<string, unknown>[];
  /** The latest requests, without what follows the path: that may hold tokens. */
  requests: AnsweredRequest[];
  close(): Promise<void>;
}

/** An order of tickets carries all of its guests in its address. */
const LONGEST_REQUEST_HEAD = 256 * 1024;

export async function startPlatform(options: PlatformOptions = {}): Promise<Platform> {
  const server = createServer({ maxHeaderSize: LONGEST_REQUEST_HEAD });
  const origin = await listen(server, options.port ?? 0);
  const event = makeEvent(origin, options);
  const inDevelopment = options.app === 'dev';
  const areas = areasOf(event, { inDevelopment, letsPhonesIn: options.letsPhonesIn ?? inDevelopment });

  // A page that is asked for before the app is ready waits for it.
  const app = inDevelopment ? appInDevelopment(server) : Promise.resolve(builtApp());
  const requests = answerRequests(server, areas, async (...request) => (await app).answer(...request));
  const appFiles = await app;
  // Not earlier: a socket that asks whether the development server is back would be taken up, and never answered.
  event.hub.listen(server);
  const stops = [followQueues(event), ...event.features.map(({ start }) => start?.(server))];

  return {
    origin,
    link: `${origin}/${event.content.eventSlug}`,
    event: event.content,
    publish: (change) => event.publication.publish(change),
    hub: event.hub,
    storage: event.storage,
    stateOf: (feature) => event.stateOf(feature),
    phones: event.stateOf(phonesFeature),
    activity: event.stateOf(trackingFeature).activity,
    requests,
    async close() {
      const closed = once(server.close(), 'close');
      server.closeAllConnections();
      event.hub.close();
      await Promise.all([closed, ...stops.map((stop) => stop?.()), event.storage.stop(), appFiles.close?.()]);
    },
  };
}

function makeEvent(origin: string, options: PlatformOptions) {
  const {
    event: createEvent = demoEvent,
    attendees,
    sessions,
    documents,
    exhibitors,
    moreFeatures = [],
    memory = new Memory(),
  } = options;
  // Kept, so that the programme doesn't slide away under those who have checked in to it.
  const { madeAt } = memory.keep('event', { madeAt: Date.now() });
  const content = createEvent({ origin, now: madeAt, attendees, sessions, documents, exhibitors });
  const features = [...ALL_FEATURES, ...moreFeatures];
  return new RunningEvent({ origin, madeAt, content, memory, features, lastingStorage: options.lastingStorage });
}

/** On this machine only: the organiser's page asks for no password. */
async function listen(server: Server, port: number) {
  server.listen(port, '127.0.0.1');
  await once(server, 'listening');
  return `http://localhost:${(server.address() as AddressInfo).port}`;
}
