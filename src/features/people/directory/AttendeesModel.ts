/*
 * Sets up the model of an attendee directory from the component's settings, on the store that is
 * kept for that component.
 */
import type { Attendee } from '../../../data/records/people';
import type { Card } from '../../../navigation/cards/Card';
import { DirectoryModel } from '../../../subjects/directories/DirectoryModel';
import { directoryOf, orderOf } from './directories';

export class AttendeesModel extends DirectoryModel<Attendee> {
  /**
   * Field initialisers run after `super` returns, so `this.card` can be read here but not before.
   */
  readonly order = orderOf(this.card.component);
  override readonly hasPhotos = this.card.component.IncludePhoto === true;

  constructor(card: Card) {
    super(card, directoryOf(card.component));
  }
}
