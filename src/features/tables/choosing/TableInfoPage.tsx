/*
 * Shows one table with its neighbours and lets the attendee tick the guests who are to sit there.
 * A tap on Join collects the ticked ids, asks for confirmation and sends the change through
 * opened.change, which the ActionButton follows to show that it is busy.
 */
import { useState } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import type { Table } from '../../../data/records/tables';
import type { OpenAllocation } from '../OpenAllocation';
import { ActionButton } from '../pieces/ActionButton';
import { ChoicePage } from '../pieces/ChoicePage';
import { GuestBoxes, GuestChoice } from '../pieces/GuestChoice';
import { Neighbours } from '../pieces/people';
import { addToTable } from '../TableAllocationHelper';
import { tableTitle } from '../tableNames';

interface Props {
  opened: OpenAllocation;
  table: Table;
  existingTableId: string | null;
}

/** A table with free seats: who sits there, and which guests of the attendee are to join them. */
export function TableInfoPage({ opened, table, existingTableId }: Props) {
  // Made once through useState, so the ticks outlast every redraw. It gets the allocation's signal
  // and not its present value, while the number of free seats stays as it was when the page
  // opened; an unknown number counts as 0.
  const [choice] = useState(() => new GuestChoice(opened.allocation, existingTableId, table.Available ?? 0));
  const title = tableTitle(table);
  const componentId = opened.component.Id;

  async function join() {
    const guestIds = choice.getGuestIds();
    // Null means that the choice can't be sent as it stands, so the question isn't asked at all.
    if (guestIds === null) return;
    const question = 'Are you sure you would like to join this table?';
    const text = getMessage('AreYouSureYouWouldLikeToJoinThisTable', question);
    if (!(await opened.confirm(text))) return;
    // With an existingTableId the guests move from that table; null means that they had none.
    const seats = { tableId: table.Id, existingTableId, guestIds, componentId };
    await opened.change(() => addToTable(opened, seats));
  }

  return (
    <ChoicePage opened={opened} title={title}>
      <div class="tableInfo seatingPage">
        <GuestBoxes name="selectGuests" choice={choice} />
        <Neighbours opened={opened} people={table.Guests ?? []} />
        <ActionButton opened={opened} onTap={join}>{`${getMessage('Join', 'Join')} ${title}`}</ActionButton>
      </div>
    </ChoicePage>
  );
}
