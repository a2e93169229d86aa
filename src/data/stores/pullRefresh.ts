import { getMessage } from '../../core/app';
import { getComponent } from '../../core/event';
import type { MobileAppManifest } from '../../core/records';
import { getFancyFormattedDateString } from '../../core/time/EventDates';
import { getServerInstant } from '../../core/time/TimeProvider';
import { tellFailure, underBriefMask } from '../../core/waiting/underMask';
import type { PullTexts } from '../../ui/list/PullToRefresh';
import { isConfigurationOf, loadManifest } from '../configuration';
import { download } from '../download/download';
import { endingRefusedSession } from '../endSession';
import type { RecordStore } from './RecordStore';
import { failureTextOf } from './StoreEntry';

/**
 * Brings newer data of a list when the attendee asks for it. Whatever goes wrong is shown, and the list
 * stays as it was. Answers whether it is up to date.
 */
export async function pullRefresh<Item extends object>(store: RecordStore<Item>): Promise<boolean> {
  try {
    if (store.entry.source.from === 'blob') await pullRefreshCheckManifest(store);
    else await store.load();
    store.refreshed.value = new Date(getServerInstant());
    return true;
  } catch (error) {
    tellFailure({ what: 'Refreshing a list', text: failureTextOf(store.entry) }, error);
    return false;
  }
}

/** While the event's data is unchanged, a refresh reads nothing but the manifest. */
async function pullRefreshCheckManifest<Item extends object>(store: RecordStore<Item>) {
  const { source, searched } = store.entry;
  const manifest = await loadManifest();
  const isAlwaysRead = source.from === 'blob' && source.always;
  if (!isAlwaysRead && (await isCurrent(store, manifest))) return;
  if (!searched) return getRemotePullRefreshData(store, manifest);

  await underBriefMask(() => getRemotePullRefreshData(store, manifest));
  store.search('');
}

async function isCurrent<Item extends object>(store: RecordStore<Item>, manifest: MobileAppManifest) {
  if (!isConfigurationOf(manifest) || !store.isOpen) return false;
  return (await store.shownBlob()) === getStorageId(store, manifest);
}

async function getRemotePullRefreshData<Item extends object>(store: RecordStore<Item>, manifest: MobileAppManifest) {
  const storageId = getStorageId(store, manifest);
  if (!store.isStored) return store.openBlob(storageId);
  const component = getComponent(store.componentId);
  if (!component) throw new Error('The event has no such component any more');
  await endingRefusedSession(download({ component, storageId }));
  await store.open();
  await store.store(); // the download kept all that the platform sent; this keeps only what the app knows
}

/**
 * Brings newer data without a sign on the screen: to the device, whose stores follow it, or to the store alone where the
 * device keeps none.
 */
export async function downloadIfChanged<Item extends object>(store: RecordStore<Item>) {
  const storageId = getStorageId(store, await loadManifest());
  const component = getComponent(store.componentId);
  if (!component || (await store.shownBlob()) === storageId) return;
  if (!store.isStored) return store.openBlob(storageId);
  await endingRefusedSession(download({ component, storageId }));
}

function getStorageId<Item extends object>({ componentId }: RecordStore<Item>, manifest: MobileAppManifest) {
  const entry = manifest.ComponentDataManifests.find(({ ComponentId }) => ComponentId === componentId);
  if (!entry) throw new Error('The manifest has no data for this component');
  return entry.DataStorageId;
}

/** What a list says while it is pulled down. */
export function pullRefreshUpdateTexts(refreshed: Date | null): PullTexts {
  return {
    pull: getMessage('PullDownToRefresh') ?? '',
    release: getMessage('ReleaseToRefresh') ?? '',
    loading: getMessage('Loading') ?? '',
    loaded: getMessage('Loaded') ?? '',
    lastUpdated: refreshed ? `${getMessage('LastUpdated') ?? ''}: ${getFancyFormattedDateString(refreshed)}` : '',
  };
}
