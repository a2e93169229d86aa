import { getMessage } from '../../core/app';
import { logFailure } from '../../core/log';
import * as MessageBox from '../../core/MessageBox';
import type { RecordStore } from '../../data/stores/RecordStore';
import { mask, unmask } from '../../ui/screen';

/** Fills the list of a card that has just been opened. Without any data the attendee is told so. */
export async function openStore<Item extends object>(store: RecordStore<Item>) {
  mask();
  try {
    await store.open();
  } catch (error) {
    logFailure(`Reading ${store.entry.data}`, error);
    MessageBox.alert(getMessage('Error'), getMessage('UnableToLoadData'));
  } finally {
    unmask();
  }
}
