import { logFailure } from '../../../core/log';
import type { Attendee } from '../../../data/records/people';
import { downloadIfChanged } from '../../../data/stores/pullRefresh';
import type { Card } from '../../../navigation/cards/Card';
import { ListModel } from '../../../subjects/lists/ListModel';
import { directoryOf, orderOf } from './directories';

export class AttendeesModel extends ListModel<Attendee> {
  readonly order = orderOf(this.card.component);
  readonly hasPhotos = this.card.component.IncludePhoto === true;

  constructor(card: Card) {
    super(card, directoryOf(card.component));
  }

  override onTap(contact: Attendee) {
    this.card.push('meetingHubContact', { contactId: contact.Id, contact, photo: this.hasPhotos });
  }

  /** People change their photos and what they share all day. Nobody waits for this: the list follows the device. */
  protected override async renew() {
    downloadIfChanged(this.store).catch((error) => logFailure('Looking for changes of the attendees', error));
  }
}
