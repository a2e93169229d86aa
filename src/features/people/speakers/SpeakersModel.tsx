import { logFailure } from '../../../core/log';
import { isOnline } from '../../../core/offline/connection';
import { readProgramme } from '../../../data/programme/programme';
import type { Speaker } from '../../../data/records/people';
import { peopleBy } from '../../../data/stores/peopleBy';
import { Speakers } from '../../../data/stores/stores';
import type { Card } from '../../../navigation/cards/Card';
import { DirectoryStore } from '../../../subjects/directories/DirectoryStore';
import { ListModel } from '../../../subjects/lists/ListModel';
import { type DisplayOrder, displayOrderOf, ORGANIZATION_FIRST } from '../directory/displayOrder';
import { SpeakerPage } from './SpeakerPage';

export class SpeakersModel extends ListModel<Speaker> {
  readonly order: DisplayOrder;

  constructor(card: Card) {
    const order = displayOrderOf(card.component.DisplayOrder, ORGANIZATION_FIRST);
    super(card, new DirectoryStore<Speaker>({ ...Speakers, ...peopleBy[order.by] }, card.component.Id));
    this.order = order;
    this.endings.push(this.store.followDevice());
  }

  override onTap(speaker: Speaker) {
    this.card.stack.push(() => <SpeakerPage speaker={speaker} card={this.card} />);
  }

  /** A browser keeps no speakers. Without a network the list itself says that they will come. */
  protected override async open() {
    return (this.store.isStored || isOnline()) && super.open();
  }

  /** Presentations lead into their sessions. */
  protected override onOpened() {
    readProgramme().catch((error) => logFailure('Reading the programme', error));
  }
}
