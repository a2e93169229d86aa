/*
 * Lets the attendee choose which guests give up their seats at one table, and shows who else sits
 * there. A tap takes the chosen guests, asks for confirmation and then runs the removal through
 * the opened allocation. The page leaves once the choice has nobody left to offer.
 */
import { useState } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import type { OpenAllocation } from '../OpenAllocation';
import { ActionButton } from '../pieces/ActionButton';
import { ChoicePage } from '../pieces/ChoicePage';
import { GuestBoxes, GuestChoice } from '../pieces/GuestChoice';
import { Neighbours } from '../pieces/people';
import { useLeavingOnce } from '../pieces/useLeavingOnce';
import { neighboursAt, type SeatRow } from '../seats';
import { removeFromTable } from '../TableAllocationHelper';

/** Who of the registration is to leave one of its tables. */
export function RemoveTablePage({ opened, row }: { opened: OpenAllocation; row: SeatRow }) {
  // Made in the initialiser so that the same choice, with what has been selected in it, outlives
  // each new rendering.
  const [choice] = useState(() => new GuestChoice(opened.allocation, row.TableId));
  useLeavingOnce(opened, choice.offered.value.length === 0);
  const neighbours = neighboursAt(opened.allocation.value, row.TableId);

  async function remove() {
    // Read before the question, so the answer applies to the guests chosen at the tap. Null ends
    // it without asking.
    const guestIds = choice.getGuestIds();
    if (guestIds === null) return;
    const text = getMessage('TableRemoveConfirmation', 'Are you sure you would like to leave this table?');
    if (!(await opened.confirm(text))) return;
    const seats = { tableId: row.TableId, guestIds, componentId: opened.component.Id };
    await opened.change(() => removeFromTable(opened, seats));
  }

  return (
    <ChoicePage opened={opened} title={row.Name}>
      <div class="removeTableInfo seatingPage">
        <GuestBoxes name="removeGuests" choice={choice} />
        <Neighbours opened={opened} people={neighbours} />
        <ActionButton opened={opened} onTap={remove}>
          {`${getMessage('RemoveMeFrom', 'Remove me from')} ${row.Name}`}
        </ActionButton>
      </div>
    </ChoicePage>
  );
}
