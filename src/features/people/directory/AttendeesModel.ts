import { logFailure } from '../../../core/log';
import type { Attendee } from '../../../data/records/people';
import { downloadIfChanged } from '../../../data/stores/pullRefresh';
import { Attendees } from '../../../data/stores/stores';
import type { Card } from '../../../navigation/cards/Card';
import { ListModel } from '../../../subjects/lists/ListModel';
import { DirectoryStore } from './DirectoryStore';
import { arrangementOf, type DisplayOrder, displayOrderOf, POSITION_FIRST } from './displayOrder';

export class AttendeesModel extends ListModel<Attendee> {
  readonly order: DisplayOrder;
  readonly hasPhotos = this.card.component.IncludePhoto === true;

  constructor(card: Card) {
    const order = displayOrderOf(card.component.DisplayOrder, POSITION_FIRST);
    super(card, new DirectoryStore<Attendee>({ ...Attendees, ...arrangementOf(order) }, card.component.Id));
    this.order = order;
    this.endings.push(this.store.followDevice());
  }

  override onTap(contact: Attendee) {
    this.card.push('meetingHubContact', { contactId: contact.Id, contact, photo: this.hasPhotos });
  }

  /** People change their photos and what they share all day. Nobody waits for this: the list follows the device. */
  protected override async renew() {
    downloadIfChanged(this.store).catch((error) => logFailure('Looking for changes of the attendees', error));
  }
}
