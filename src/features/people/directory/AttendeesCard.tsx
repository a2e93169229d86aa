import { getMessage } from '../../../core/app';
import type { Attendee } from '../../../data/records/people';
import type { Card } from '../../../navigation/cards/Card';
import { useModel } from '../../../navigation/cards/useModel';
import { ListCard } from '../../../subjects/lists/ListCard';
import { PersonRow } from '../../../subjects/people/Person';
import { usePresence } from '../../../subjects/presence/usePresence';
import { AttendeesModel } from './AttendeesModel';
import { DirectorySearch } from './DirectorySearch';

/** Who is here. */
export function AttendeesCard({ card }: { card: Card }) {
  const model = useModel(card, () => new AttendeesModel(card));
  usePresence(card);
  return (
    <ListCard model={model} row={AttendeeRow} frameClass="attendees" emptyText="No matching records found">
      <DirectorySearch
        id="attendeeSearch"
        placeholder={getMessage('SearchAttendees', 'Search Attendees')}
        store={model.store}
      />
    </ListCard>
  );
}

function AttendeeRow({ item, model: { order, hasPhotos } }: { item: Attendee; model: AttendeesModel }) {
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
