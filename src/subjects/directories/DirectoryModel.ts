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

  override onTap(contact: Item) {
    this.card.push('meetingHubContact', { contactId: contact.Id, contact, photo: this.hasPhotos });
  }

  /** People change their photos and what they share all day. Nobody waits for this: the list follows the device. */
  protected override async renew() {
    const what = `Looking for changes of ${this.card.component.Type}`;
    downloadIfChanged(this.store).catch((error) => logFailure(what, error));
  }
}
