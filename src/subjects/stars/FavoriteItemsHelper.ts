import { batch, computed, signal } from '@preact/signals';
import { getMessage } from '../../core/app';
import { getMyContactId, getUserDetails, loggedIn } from '../../core/attendee';
import { getEventId } from '../../core/event';
import { ownDevices as groupId } from '../../core/hub/ownDevices';
import { follow, send, whenConnected } from '../../core/hub/VirtualAttendeeConnectionHelper';
import { logFailure } from '../../core/log';
import { guid } from '../../core/random';
import { getServerInstant } from '../../core/time/TimeProvider';
import { Turns } from '../../core/waiting/Turns';
import { tellFailure } from '../../core/waiting/underMask';
import { getHeldComponentData, storeComponentData } from '../../data/ComponentDataHelper';
import type { Keys } from '../../data/cloud/CloudTable';
import { eventTable } from '../../data/cloud/eventTable';
import { isAnswer } from '../../data/cloud/untilAnswered';
import { where } from '../../data/cloud/values';
import { Outbox } from '../../data/outbox/Outbox';
import { refreshAttendee } from '../../login/attendeeData';

/**
 * What the signed-in attendee has starred. The platform keeps the stars, and all devices of the attendee follow. A star
 * that is set or taken away shows at once, and waits on the device until the platform has it.
 */

declare module '../../core/records' {
  interface UserDetails {
    FavoritesTableSasToken?: string;
  }
}

/** Any record that can be starred. */
export interface Starrable {
  AgendaItemId?: string | null;
  ItemId?: string | null;
  Id?: string | null;
  AgendaType?: string | null;
  /** On an entry of the attendee's own agenda that stands for a talk. */
  PresentationDetails?: { AgendaItemId?: string | null } | null;
  /** On a presentation of an exhibitor. */
  ExhibitionId?: string | null;
  /** On a document of the library. */
  GalleryType?: number | null;
  AttachedAuthors?: unknown;
  SessionId?: string | null;
}

export const NO_ITEM = '00000000-0000-0000-0000-000000000000';
const SPEAKERS_DOCUMENT = 0;

/** The id by which an item is starred, whatever list it stands in. */
export function getItemId(item: Starrable) {
  const { PresentationDetails, AttachedAuthors, GalleryType, SessionId, AgendaItemId, ItemId, Id } = item;
  const sessionOfDocument = AttachedAuthors && GalleryType === SPEAKERS_DOCUMENT ? SessionId : null;
  const ids = [PresentationDetails?.AgendaItemId, sessionOfDocument, AgendaItemId, ItemId, Id];
  return ids.find((id) => id && id !== NO_ITEM) ?? '';
}

/** Equal for records of the same item: their ids may differ in capitals. */
export const keyOf = (item: Starrable) => getItemId(item).toLowerCase();

/** The stars that the platform has: the item's id, as its row there has it, by the item's key. */
const stored = signal<ReadonlyMap<string, string>>(new Map());

/** A star that was set or taken away. */
interface Wish {
  id: string;
  ContactId: string;
  EventId: string;
  itemId: string;
  itemType: string;
  isSet: boolean;
  /** By the server's clock, in milliseconds since 1970. */
  madeAt: number;
}

const keyOfWish = ({ itemId }: Wish) => keyOf({ ItemId: itemId });

/** What the attendee has changed and the platform doesn't have yet, the latest last. */
const waiting = signal<readonly Wish[]>([]);
const wishes = computed(() => new Map(waiting.value.map((wish) => [keyOfWish(wish), wish.isSet])));
/** The outbox still has these for a moment. */
const settled = new Set<string>();

const outbox = new Outbox<Wish>({ name: 'unsentStars', deliver, isFilledOnLeaving: true });

/** When all stars were last read; null while they are unknown. */
export const refreshed = signal<Date | null>(null);

/** Components that call this while drawing follow the star. */
export function isStarred(item: Starrable) {
  const key = keyOf(item);
  return wishes.value.get(key) ?? stored.value.has(key);
}

/** From the sign-in on. Until the platform answers, and without a network, the stars are those of last time. */
export async function init() {
  follow({ groupId: groupId(), on: { favoriteItemsUpdated: load }, catchUp: load });
  const [kept] = await Promise.all([getHeldComponentData<[key: string, id: string][]>(copyId()), followOutbox()]);
  if (kept && !refreshed.peek()) {
    stored.value = new Map(kept);
    refreshed.value = new Date();
  }
  outbox.start();
  await loadQuietly();
}

const turns = new Turns();

/** Reads all stars anew. Without an answer they stay as they were. */
async function load() {
  const isInTurn = turns.begin();
  await followOutbox();
  const stars = await readStars();
  if (!isInTurn()) return;
  batch(() => {
    keep(stars);
    refreshed.value = new Date();
  });
}

const loadQuietly = () => load().catch((error) => logFailure("can't get favorites from the table storage", error));

const copyId = () => `stars-${getMyContactId()}`;

/** Ends when the device has them too. */
function keep(stars: ReadonlyMap<string, string>) {
  stored.value = stars;
  return storeComponentData(copyId(), JSON.stringify([...stars]), { isShown: true }).catch((error) =>
    logFailure('Keeping the stars', error),
  );
}

/** Other windows add to the outbox too, and send from it. */
async function followOutbox() {
  const before = waiting.peek();
  const held = await outbox.entries();
  const added = waiting.peek().filter((wish) => !before.includes(wish));
  waiting.value = [...held, ...added].filter(({ id }) => !settled.has(id));
}

async function readStars() {
  const condition = where`PartitionKey eq ${getMyContactId()} and Enabled eq ${true}`;
  const rows = await table().all({ condition, columns: ['Enabled'] });
  return new Map(rows.map(({ RowKey }) => [keyOf({ ItemId: RowKey }), RowKey]));
}

/** Stars the item, or takes its star away. */
export async function toggle(item: Starrable) {
  if (!getItemId(item) || !loggedIn()) return;
  const wish: Wish = {
    id: guid(),
    ContactId: getMyContactId(),
    EventId: getEventId(),
    itemId: getItemId(item),
    itemType: item.ExhibitionId ? 'ExhibitionPresentation' : (item.AgendaType ?? ''),
    isSet: !isStarred(item),
    madeAt: getServerInstant(),
  };
  waiting.value = [...waiting.peek(), wish];
  // Where the device takes no more, only the platform can keep it.
  await outbox.send(wish).catch(() => store(wish).catch((failure) => takeBack(wish, failure)));
}

/** Only the last wish about an item is sent: an earlier one would come and go on the attendee's other devices. */
async function deliver(wish: Wish) {
  const last = (await outbox.entries()).findLast((other) => keyOfWish(other) === keyOfWish(wish));
  if (last?.id !== wish.id) return settle(wish);
  try {
    await store(wish);
  } catch (failure) {
    if (!isAnswer(failure)) throw failure;
    await refreshAttendee(); // the key to the table may have expired
    await store(wish).catch((refusal) => {
      if (!isAnswer(refusal)) throw refusal;
      takeBack(wish, refusal);
    });
  }
}

function settle({ id }: Wish) {
  settled.add(id);
  waiting.value = waiting.peek().filter((wish) => wish.id !== id);
}

function takeBack(wish: Wish, failure: unknown) {
  settle(wish);
  tellFailure(
    { what: 'Storing a star', text: getMessage('UnableToSaveStar', 'Your star could not be saved.') },
    failure,
  );
}

async function store(wish: Wish) {
  const { itemId, itemType, isSet } = wish;
  const key = keyOfWish(wish);
  const row = { PartitionKey: getMyContactId(), RowKey: stored.peek().get(key) ?? itemId };
  if (await isOutdated(wish, row)) await load();
  else {
    await table().insertOrMerge({ ...row, Enabled: isSet });
    const stars = new Map(stored.peek());
    if (isSet) stars.set(key, row.RowKey);
    else stars.delete(key);
    await keep(stars);
  }
  settle(wish);
  // A request on its way may have been answered before this star was stored.
  if (turns.isWaiting.peek()) {
    turns.outdate();
    loadQuietly();
  }
  const enabled = stored.peek().has(key);
  whenConnected(() => send('favoriteItemsUpdated', { groupId: groupId(), itemId: row.RowKey, enabled, itemType }));
}

/** The device may tell another time than the storage. */
const CLOCKS_DIFFER_MS = 60_000;

/** What has waited for long may be older than what the attendee has chosen on another device. */
async function isOutdated({ madeAt }: Wish, keys: Keys) {
  const latest = madeAt + CLOCKS_DIFFER_MS;
  if (getServerInstant() < latest) return false;
  const row = await table().get(keys);
  return Date.parse(row?.Timestamp ?? '') > latest;
}

function table() {
  const { TableStorageUriKelmora: TableStorageUri, FavoritesTableSasToken } = getUserDetails() ?? {};
  return eventTable<{ Enabled: boolean }>('fav', FavoritesTableSasToken, { TableStorageUri });
}
