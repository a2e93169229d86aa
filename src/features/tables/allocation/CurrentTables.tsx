/*
 * Draws the rows that say at which tables a registration sits, and opens the pages that change
 * this. The allocation comes from the signal in `opened`, while `isOpen` is handed in by the
 * parent. Together they decide which rows react to a tap. Choosing a table, for a seated group or
 * for guests without a seat, goes through one function that differs only in the table id it gets.
 * Pages that change seats are pushed by way of `whenOnline`, with a text for when the device is
 * offline; the page with the table's guests is pushed directly.
 */
import { getMessage } from '../../../core/app';
import { SelectTablePage } from '../choosing/SelectTablePage';
import type { OpenAllocation } from '../OpenAllocation';
import { TableGuestsPage } from '../people/TableGuestsPage';
import { Row, Section } from '../pieces/Row';
import { whenOnline } from '../pieces/whenOnline';
import { SeatInfoPage } from '../releasing/SeatInfoPage';
import { hasSeats, hasUnAllocatedGuests } from '../seats';
import { guestRowLabel, rowLabel } from '../tableNames';

interface Props {
  opened: OpenAllocation;
  /** Whether seats are chosen now. */
  isOpen: boolean;
}

/** Where the registration sits. Somebody's guest sees it, and changes nothing. */
export function CurrentTables({ opened, isOpen }: Props) {
  // Reading `.value` while drawing subscribes the component, so the rows follow when the list
  // brings other seats.
  const allocation = opened.allocation.value;
  const tables = allocation.Tables ?? [];
  // A guest of somebody else with `isOpen` true gets `mayChange` false: the table rows don't
  // react, the empty row says "No table", and `OwnSeats` is left out. "View My Table" depends on
  // `isOpen` alone, so it can still appear.
  const mayChange = isOpen && allocation.GuestOf !== true;
  const labelOf = allocation.GuestOf ? guestRowLabel : rowLabel;
  return (
    <Section title={getMessage('CurrentTableAllocationCaps', 'CURRENT TABLE ALLOCATION')}>
      {tables.map((table) => (
        <Row key={table.Id} onTap={mayChange ? () => selectTable(opened, table.Id) : undefined}>
          <bdi class="attendeeHeading">{labelOf(table)}</bdi>
          {mayChange && <span class="greyFont">{`- ${getMessage('ChangeTable', 'Change Table')}`}</span>}
        </Row>
      ))}
      {isOpen && !hasSeats(allocation) && (
        <Row onTap={mayChange ? () => selectTable(opened, null) : undefined}>
          {mayChange
            ? getMessage('NoTableAssignedSelectATable', 'No table assigned - select a table')
            : getMessage('NoTable', 'No table')}
        </Row>
      )}
      {mayChange && hasSeats(allocation) && <OwnSeats opened={opened} />}
      {isOpen && hasSeats(allocation) && opened.component.ShowGuestNames === true && (
        <Row onTap={() => opened.push(() => <TableGuestsPage opened={opened} />)}>
          {getMessage('ViewMyTable', 'View My Table')}
        </Row>
      )}
    </Section>
  );
}

/**
 * Drawn only when `mayChange` holds and there are seats, so neither is checked again here. The
 * second row passes null, because the remaining guests have no table to move from.
 */
function OwnSeats({ opened }: { opened: OpenAllocation }) {
  const refusal = getMessage('UnableToReleaseSeatsWhileOffline', 'You need to be online to release seats');
  return (
    <>
      <Row onTap={() => whenOnline(refusal, () => opened.push(() => <SeatInfoPage opened={opened} />))}>
        {getMessage('ReleaseMySeats', 'Release my seats')}
      </Row>
      {hasUnAllocatedGuests(opened.allocation.value) && (
        <Row onTap={() => selectTable(opened, null)}>
          {getMessage('AllocateRemainingGuests', 'Allocate remaining guests')}
        </Row>
      )}
    </>
  );
}

/** For the guests at this table, or for those who have none. */
function selectTable(opened: OpenAllocation, existingTableId: string | null) {
  const refusal = getMessage('UnableToSelectTableWhileOffline', 'You need to be online to select a table');
  // The id ends up telling a move from a first seating: a tap on the row of table "7" passes "7",
  // a tap on the row for no table passes null.
  whenOnline(refusal, () => opened.push(() => <SelectTablePage opened={opened} existingTableId={existingTableId} />));
}
