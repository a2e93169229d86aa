/*
 * Seats the attendee's chosen guests at a table of the registrant. Guests, table and confirmation
 * are settled in this order before anything is sent, and a stop at one of them leaves the seats as
 * they are.
 */
import { useState } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { ActionButton } from '../pieces/ActionButton';
import { GuestBoxes, GuestChoice } from '../pieces/GuestChoice';
import { addToTable } from '../TableAllocationHelper';
import type { TogetherProps } from './Invite';
import { useTableChoice } from './TableLookup';

/** Sits down at somebody's table, with those guests for whom there is room. */
export function Join({ opened, registrant, tables }: TogetherProps) {
  // The null stands for guests without a table, the same as in the request below. The room is the
  // registrant's Available, taken once when the form appears, and a missing number counts as 0.
  const [choice] = useState(() => new GuestChoice(opened.allocation, null, registrant.Available ?? 0));
  const { field, getTableId } = useTableChoice(tables);

  async function join() {
    const guestIds = choice.getGuestIds();
    // The table is asked for just when the guests are in order, so one tap doesn't bring up
    // complaints about both.
    const tableId = guestIds === null ? undefined : getTableId();
    if (guestIds === null || !tableId) return;
    const text = getMessage('TableSelectConfirmation', 'Are you sure you would like to join this table?');
    if (!(await opened.confirm(text))) return;
    const seats = { tableId, existingTableId: null, guestIds, componentId: opened.component.Id };
    await opened.change(() => addToTable(opened, seats));
  }

  return (
    <>
      <GuestBoxes name="searchSelectGuests" choice={choice} />
      {field}
      <ActionButton opened={opened} onTap={join}>
        {getMessage('AddMeToThisTable', 'ADD ME TO THIS TABLE')}
      </ActionButton>
    </>
  );
}
