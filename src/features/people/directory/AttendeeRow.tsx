/*
 * Draws an attendee as a row, with the lines, the order of names and the photo as the model says.
 */
import type { Attendee } from '../../../data/records/people';
import { PersonRow } from '../../../subjects/people/Person';
import type { DisplayOrder } from './displayOrder';

interface Props {
  item: Attendee;
  /**
   * Only these two members are asked for, so a plain object will do where no full model exists.
   */
  model: { order: DisplayOrder; hasPhotos: boolean };
}

export function AttendeeRow({ item, model: { order, hasPhotos } }: Props) {
  return (
    <PersonRow
      person={item}
      lines={order.lines}
      order={order.name}
      photo={hasPhotos}
      presence="contacts"
      chips="keepLines"
      arrow
    />
  );
}
