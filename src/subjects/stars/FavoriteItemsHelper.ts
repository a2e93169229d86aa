import { batch, signal } from '@preact/signals';
import { getMessage } from '../../core/app';
import { getMyContactId, getUserDetails, loggedIn } from '../../core/attendee';
import { ownDevices as groupId } from '../../core/hub/ownDevices';
import { follow, send, whenConnected } from '../../core/hub/VirtualAttendeeConnectionHelper';
import { logFailure } from '../../core/log';
import * as MessageBox from '../../core/MessageBox';
import { recall, remember } from '../../core/remember';
import { Turns } from '../../core/waiting/Turns';
import { eventTable } from '../../data/cloud/eventTable';
import { where } from '../../data/cloud/values';

/** What the signed-in attendee has starred. The platform keeps the stars, and all devices of the attendee follow. */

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

/** What the attendee has changed and the platform doesn't have yet. */
const wishes = signal<ReadonlyMap<string, boolean>>(new Map());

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
  const kept = recall<[key: string, id: string][]>(groupId());
  if (Array.isArray(kept)) {
    stored.value = new Map(kept);
    refreshed.value = new Date();
  }
  await loadQuietly();
}

const turns = new Turns();

/** Reads all stars anew. Without an answer they stay as they were. */
async function load() {
  const isInTurn = turns.begin();
  const stars = await readStars();
  if (!isInTurn()) return;
  batch(() => {
    keep(stars);
    refreshed.value = new Date();
  });
}

const loadQuietly = () => load().catch((error) => logFailure("can't get favorites from the table storage", error));

function keep(stars: ReadonlyMap<string, string>) {
  stored.value = stars;
  remember(groupId(), JSON.stringify([...stars]));
}

async function readStars() {
  const condition = where`PartitionKey eq ${getMyContactId()} and Enabled eq ${true}`;
  const rows = await table().all({ condition, columns: ['Enabled'] });
  return new Map(rows.map(({ RowKey }) => [keyOf({ ItemId: RowKey }), RowKey]));
}

/** Stars the item, or takes its star away. The star changes at once, and back when it can't be stored. */
export async function toggle(item: Starrable) {
  const key = keyOf(item);
  if (!key || !loggedIn()) return;
  const isBeingStored = wishes.peek().has(key);
  wishes.value = new Map(wishes.peek()).set(key, !isStarred(item));
  if (isBeingStored) return;

  try {
    await storeWish(item);
  } catch (error) {
    logFailure('Storing a star', error);
    const text = 'Your star could not be saved. Please try again when you are online.';
    MessageBox.alert(getMessage('Error', 'Error'), getMessage('UnableToSaveStar', text));
  } finally {
    wishes.value = new Map([...wishes.peek()].filter(([other]) => other !== key));
  }
}

/** The attendee may change the star again while it is being stored. */
async function storeWish(item: Starrable) {
  const key = keyOf(item);
  const isWished = () => wishes.peek().get(key) === true;
  while (isWished() !== stored.peek().has(key)) await storeStar(item, isWished());
}

async function storeStar(item: Starrable, Enabled: boolean) {
  const key = keyOf(item);
  const RowKey = stored.peek().get(key) ?? getItemId(item);
  await table().insertOrMerge({ PartitionKey: getMyContactId(), RowKey, Enabled });

  const stars = new Map(stored.peek());
  if (Enabled) stars.set(key, RowKey);
  else stars.delete(key);
  keep(stars);
  // A request on its way may have been answered before this star was stored.
  if (turns.isWaiting.peek()) {
    turns.outdate();
    loadQuietly();
  }
  const itemType = item.ExhibitionId ? 'ExhibitionPresentation' : (item.AgendaType ?? '');
  whenConnected(() => send('favoriteItemsUpdated', { groupId: groupId(), itemId: RowKey, enabled: Enabled, itemType }));
}

function table() {
  const { TableStorageUriKelmora: TableStorageUri, FavoritesTableSasToken } = getUserDetails() ?? {};
  return eventTable<{ Enabled: boolean }>('fav', FavoritesTableSasToken, { TableStorageUri });
}
