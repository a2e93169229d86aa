import { logFailure } from '../../core/log';
import { downloadIfChanged } from '../../data/stores/pullRefresh';
import type { Contact } from '../contacts/contacts';
import { ListModel } from '../lists/ListModel';

/**
 * An open list of people, which may be thousands. Its records come from a `DirectoryStore`, which narrows and orders
 * them, too: `features/meetingHub/contacts` does both.
 */
export class DirectoryModel<Item extends Contact> extends ListModel<Item> {
  /** With them come the green dots. */
  readonly hasPhotos: boolean = true;

  override onTap(tapped: Item) {
    const { store, hasPhotos: photo } = this;
    this.card.push('meetingHubContact', {
      contactId: tapped.Id,
      photo,
      // Asked for whenever the page is drawn, which newer data brings about.
      get contact() {
        return store.latest(tapped);
      },
    });
  }

  /** People change their photos and what they share all day. Nobody waits for this: the list follows the device. */
  protected override async renew() {
    const what = `Looking for changes of ${this.card.component.Type}`;
    downloadIfChanged(this.store).catch((error) => logFailure(what, error));
  }
}
