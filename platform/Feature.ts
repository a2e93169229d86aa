import type { Server } from 'node:http';
import type { ComponentChild } from 'preact';
import type { UserDetails } from '../src/core/records';
import type { Account } from './EventContent';
import type { PrivateGroups } from './hub/Hub';
import type { HubMethods } from './hub/HubMethod';
import type { RunningEvent } from './RunningEvent';
import type { OpenAction, SignedInAction } from './rest/actions';
import type { FirstFile, TableRow } from './storage/EventStorage';
import type { ForAttendee } from './storage/StorageTokens';
import type { Answer } from './webServer';

/**
 * The platform's side of one feature: a folder in `features/`, and a line in `features/allFeatures.ts`. It is called
 * once at each start, and answers the parts that it has.
 */
export type Feature<State = unknown> = (event: RunningEvent) => FeatureParts<State>;

export interface FeatureParts<State = unknown> {
  /** What tests and other features get from `stateOf`. */
  state?: State;

  /** Actions for signed-in attendees, as in "GET Component/GetMessages". */
  rest?: Record<string, SignedInAction>;
  /** Actions for everybody; one that is in `rest` too serves only those who aren't signed in. */
  openRest?: Record<string, OpenAction>;
  /** Addresses beside the REST API, by the first name of their path. */
  areas?: Record<string, Answer>;

  /** Methods by the name of their hub. A new name makes a new hub. */
  hubs?: Record<string, HubMethods>;
  /** Groups that are called "<name>_<contact id>", and that only this attendee may join. */
  personalGroups?: string[];
  /** Groups that only some attendees may join and speak to. Every other group is open to all who are signed in. */
  privateGroups?: PrivateGroups;

  /**
   * Members of every signed-in attendee's record. What `event.tokens` gives access to is made in the storage. A function,
   * at any depth, is asked with the contact id: what belongs to one attendee gets `tokens.ownTable`, and a table that
   * several write to `tokens.shared`.
   */
  attendeeStorage?: Record<string, unknown>;
  /** Members of a component's record, by the component's type. Never published: they come with the sign-in. */
  componentStorage?: Record<string, Record<string, string | ForAttendee>>;
  /** What stands in the tables from the beginning. */
  rows?: TableRow[];
  /** The same for containers. */
  files?: FirstFile[];
  /**
   * Takes what the app puts on a queue, by the queue's name. Several features may read the same one. Only a
   * `tokens.ownQueue` knows the contact id of the sender.
   */
  queues?: Record<string, (message: Record<string, unknown>, sender: string | null) => unknown>;

  /** What the feature knows about an attendee by now, as members of their record. */
  detailsOf?(account: Account): Partial<UserDetails>;

  /** Its section of the organiser's page, and what its forms do that are sent to "/organiser/<name>". */
  section?(): ComponentChild | Promise<ComponentChild>;
  forms?: Record<string, (form: URLSearchParams) => unknown>;
  /** Pages of its own at "/organiser/<name>/<id>". */
  pages?: Record<string, (id: string) => ComponentChild | Promise<ComponentChild>>;

  /** Simulated people, and whatever else runs as long as the platform does. Answers the function that ends it. */
  start?(server: Server): () => unknown;
}

/** What all features have of one kind, by name. */
export function gather<Part>(parts: (Record<string, Part> | undefined)[]) {
  const gathered = new Map<string, Part>();
  for (const [name, part] of parts.flatMap((named) => Object.entries(named ?? {}))) {
    if (gathered.has(name)) throw new Error(`"${name}" is served twice.`);
    gathered.set(name, part);
  }
  return gathered;
}
