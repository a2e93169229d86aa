/*
 * Shows the attendee directory as a list with a search field above it. Both work on the store of
 * one model, which is how the text typed there narrows the rows.
 */
import { getMessage } from '../../../core/app';
import type { Card } from '../../../navigation/cards/Card';
import { useModel } from '../../../navigation/cards/useModel';
import { DirectorySearch } from '../../../subjects/lists/DirectorySearch';
import { ListCard } from '../../../subjects/lists/ListCard';
import { usePresence } from '../../../subjects/presence/usePresence';
import { AttendeeRow } from './AttendeeRow';
import { AttendeesModel } from './AttendeesModel';

/** Who is here. */
export function AttendeesCard({ card }: { card: Card }) {
  const model = useModel(card, () => new AttendeesModel(card));
  // Separate from the model: it is tied to the card, while the rows ask for the presence
  // themselves.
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
