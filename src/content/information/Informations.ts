/*
 * Loads the pages of one component into a record store that belongs to the instance. The mask lies
 * over the screen for as long as the store opens.
 */
import { getMessage } from '../../core/app';
import { logFailure } from '../../core/log';
import * as MessageBox from '../../core/MessageBox';
import type { Information } from '../../data/records/content';
import { RecordStore } from '../../data/stores/RecordStore';
import * as stores from '../../data/stores/stores';
import { mask, unmask } from '../../ui/screen';

/** A page that the organiser wrote, section by section. */
export class Informations {
  readonly store: RecordStore<Information>;

  constructor(componentId: string) {
    this.store = new RecordStore(stores.Informations, componentId);
  }

  async load() {
    mask();
    try {
      await this.store.open();
    } catch (error) {
      // The failure ends here: `load` resolves all the same, so its caller can't tell from the
      // promise.
      logFailure('Reading a page of information', error);
      MessageBox.alert(getMessage('Error'), getMessage('UnableToLoadData'));
    } finally {
      unmask();
    }
  }
}
