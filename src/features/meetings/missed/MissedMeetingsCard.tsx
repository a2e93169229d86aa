/*
 * Lists the missed meetings and opens a page for the one tapped. The card creates a model, the
 * model creates a store for the card's component, and the store adds the attendee's own parameter
 * to each load.
 */
import { getMessage } from '../../../core/app';
import { getUserDetails } from '../../../core/attendee';
import type { MissedMeeting } from '../../../data/records/meetings';
import { RecordStore } from '../../../data/stores/RecordStore';
import { MissedMeetings } from '../../../data/stores/stores';
import type { Card } from '../../../navigation/cards/Card';
import { useModel } from '../../../navigation/cards/useModel';
import { ListCard } from '../../../subjects/lists/ListCard';
import { ListModel } from '../../../subjects/lists/ListModel';
import { MissedMeetingPage } from './MissedMeetingPage';
import { MissedMeetingRow } from './MissedMeetingRow';

/** Meetings that were asked for and never took place, by who had asked. */
export function MissedMeetingsCard({ card }: { card: Card }) {
  const model = useModel(card, () => new MissedMeetingsModel(card));
  return (
    <ListCard
      model={model}
      row={MissedMeetingRow}
      rowClass="meeting"
      emptyText={getMessage('NoMissedMeetings', 'You have missed no meeting.')}
    />
  );
}

class MissedMeetingsModel extends ListModel<MissedMeeting> {
  /**
   * The store is made for this component's id, so two such cards with different components do not
   * share one through this model.
   */
  constructor(card: Card) {
    super(card, new MissedMeetingStore(MissedMeetings, card.component.Id));
  }

  override onTap(meeting: MissedMeeting) {
    const { stack, component } = this.card;
    // The record is looked up inside the function given to the stack, so the page gets what the
    // store holds when that function runs, not the copy that was tapped.
    stack.push(() => <MissedMeetingPage meeting={this.store.latest(meeting)} component={component} />);
  }
}

class MissedMeetingStore extends RecordStore<MissedMeeting> {
  override load() {
    // The user details are read at each load rather than once at construction, so a later load
    // uses the details of that moment. Without any the parameter is undefined.
    return super.load({ exhibitorGroupCoordintatorId: getUserDetails()?.ExhibitorGroupCoordintatorId });
  }
}
