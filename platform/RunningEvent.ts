/*
 * Puts together what one running platform serves: the organiser's content, the services built on
 * it, and the parts that the features contribute. The services come first, because a feature is
 * called with this object and may use them at once. Then hubs, groups and first rows are handed
 * on, and only after that is the event published. An attendee's record is built on demand from the
 * account and the features' additions, with the contact id filled in where a function asks for it.
 */
import type { UserDetails } from '../src/core/records';
import type { Account, EventContent } from './EventContent';
import { type Feature, type FeatureParts, gather } from './Feature';
import { Hub } from './hub/Hub';
import type { Memory } from './Memory';
import { Publication } from './publication/Publication';
import { Sessions } from './rest/Sessions';
import { EventStorage } from './storage/EventStorage';
import type { StorageAddresses } from './storage/emulator';
import { StorageTokens } from './storage/StorageTokens';

interface Beginning {
  origin: string;
  /** The moment around which the event was made, in milliseconds since 1970. */
  madeAt: number;
  content: EventContent;
  memory: Memory;
  features: Feature[];
  lastingStorage: StorageAddresses | undefined;
}

/** The event that this platform serves, and what its features are made of. */
export class RunningEvent {
  readonly origin: string;
  readonly madeAt: number;
  /** The organiser's. What attendees do is kept by the features, in `memory`. */
  readonly content: EventContent;
  readonly memory: Memory;
  readonly publication: Publication;
  readonly sessions: Sessions;
  readonly hub: Hub;
  readonly tokens: StorageTokens;
  readonly storage: EventStorage;
  readonly features: FeatureParts[];
  private readonly componentStorage: Map<string, object>;
  /**
   * Null stands for a feature that is listed but not made yet; one without an entry isn't in the
   * list.
   */
  private readonly made = new Map<Feature, FeatureParts | null>();

  constructor({ origin, madeAt, content, memory, features, lastingStorage }: Beginning) {
    this.origin = origin;
    this.madeAt = madeAt;
    this.content = content;
    this.memory = memory;
    this.publication = new Publication(content, memory);
    this.sessions = new Sessions(content.accounts, memory);
    this.hub = new Hub(this.sessions);
    this.tokens = new StorageTokens(
      origin,
      content.configuration,
      content.accounts.map(({ details }) => details.Id),
    );
    this.storage = new EventStorage(this.tokens, memory, lastingStorage);

    // All are entered before the first is made, or a feature that asks for the state of a later
    // one would be told that it isn't listed.
    for (const feature of features) this.made.set(feature, null);
    this.features = features.map((feature) => this.partsOf(feature));
    for (const { hubs = {}, personalGroups = [], privateGroups = {}, rows = [] } of this.features) {
      for (const [name, methods] of Object.entries(hubs)) this.hub.serve(name, methods);
      this.hub.personalGroups.push(...personalGroups);
      Object.assign(this.hub.privateGroups, privateGroups);
      this.storage.firstRows.push(...rows);
    }
    this.componentStorage = gather(this.features.map(({ componentStorage }) => componentStorage));
    this.publication.publish();
  }

  stateOf<State>(feature: Feature<State>): State {
    const { state } = this.partsOf(feature);
    if (state === undefined) throw new Error(`${feature.name} has no state.`);
    return state as State;
  }

  /** The attendee's record as the organiser made it, with what the features add. */
  detailsOf(account: Account): Omit<UserDetails, 'SessionId'> {
    const added = this.features.flatMap(({ attendeeStorage, detailsOf }) => [attendeeStorage, detailsOf?.(account)]);
    const access = { ComponentAccess: this.componentAccessOf(account) };
    // Features' additions are merged with each other, but replace a member of the same name in the
    // organiser's record as a whole.
    return { ...account.details, ...filledIn(merged([...added, access]), account.details.Id) };
  }

  private componentAccessOf({ details: { VisibleComponentIds } }: Account) {
    const entries = this.content.configuration.MobileAppComponents.flatMap(({ Id, Type, RequiresLogin }) => {
      const storage = this.componentStorage.get(Type);
      // Only a list that lacks the component locks it: with `VisibleComponentIds` null the
      // comparison is with undefined, and the component stays open.
      const isLocked = RequiresLogin && VisibleComponentIds?.includes(Id) === false;
      return storage && !isLocked ? [[Id, storage]] : [];
    });
    return Object.fromEntries(entries);
  }

  /** A feature is made when it is first asked for, so that it can use one that stands behind it in the list. */
  private partsOf(feature: Feature) {
    if (!this.made.has(feature)) throw new Error(`${feature.name} is not in the list of features.`);
    // Parts are noted only when they are complete, so two features must not ask for each other
    // while they are being made: the calls would never end.
    const parts = this.made.get(feature) ?? feature(this);
    this.made.set(feature, parts);
    return parts;
  }
}

/** Features share members such as `KelmoraAppServiceSettings`: each adds its own settings. */
function merged(records: (object | undefined)[]) {
  const all: Record<string, unknown> = {};
  for (const [name, value] of records.flatMap((record) => Object.entries(record ?? {}))) {
    const known = all[name];
    // One level deep: `{ A: { x: 1 } }` and `{ A: { y: 2 } }` give `{ A: { x: 1, y: 2 } }`. Below
    // that, and for lists and plain values, the later one wins. The spread makes a new object, so
    // the features' own records stay as they are.
    all[name] = isRecord(known) && isRecord(value) ? { ...known, ...value } : value;
  }
  return all;
}

function filledIn(record: object, contactId: string): Record<string, unknown> {
  const fill = (value: unknown): unknown => {
    // The answer is taken as it is; functions inside it would not be asked.
    if (typeof value === 'function') return value(contactId);
    if (Array.isArray(value)) return value.map(fill);
    return isRecord(value) ? filledIn(value, contactId) : value;
  };
  return Object.fromEntries(Object.entries(record).map(([name, value]) => [name, fill(value)]));
}

const isRecord = (value: unknown): value is object =>
  typeof value === 'object' && value !== null && !Array.isArray(value);
