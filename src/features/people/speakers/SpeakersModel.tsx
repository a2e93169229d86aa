import { logFailure } from '../../../core/log';
import { isOnline } from '../../../core/offline/connection';
import { readProgramme } from '../../../data/programme/programme';
import type { Speaker } from '../../../data/records/people';
import { Speakers } from '../../../data/stores/stores';
import type { Card } from '../../../navigation/cards/Card';
import { ListModel } from '../../../subjects/lists/ListModel';
import { DirectoryStore } from '../directory/DirectoryStore';
import { arrangementOf, type DisplayOrder, displayOrderOf, ORGANIZATION_FIRST } from '../directory/displayOrder';
import { SpeakerPage } from './SpeakerPage';

export class SpeakersModel extends ListModel<Speaker> {
  readonly order: DisplayOrder;

  constructor(card: Card) {
    const order = displayOrderOf(card.component.DisplayOrder, ORGANIZATION_FIRST);
    super(card, new DirectoryStore<Speaker>({ ...Speakers, ...arrangementOf(order) }, card.component.Id));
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
