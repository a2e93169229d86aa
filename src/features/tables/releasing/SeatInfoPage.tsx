/*
 * Lists the tables at which the registration holds seats, one row per table, and offers to release
 * them all. A row opens the page for leaving that table, while the button asks first and then
 * removes the whole allocation. Both work on the same opened allocation, from which the rows are
 * counted anew at each rendering.
 */
import { getMessage } from '../../../core/app';
import type { OpenAllocation } from '../OpenAllocation';
import { ActionButton } from '../pieces/ActionButton';
import { ChoicePage } from '../pieces/ChoicePage';
import { Row, Section } from '../pieces/Row';
import { useLeavingOnce } from '../pieces/useLeavingOnce';
import { hasSeats, seatRowsOf } from '../seats';
import { removeTableAllocation } from '../TableAllocationHelper';
import { RemoveTablePage } from './RemoveTablePage';

/** The seats that the registration holds, to be given back one by one or all at once. */
export function SeatInfoPage({ opened }: { opened: OpenAllocation }) {
  // The condition looks at chairs and not at rows: a chair whose table is missing from the
  // allocation's tables gives no row but keeps the page open.
  useLeavingOnce(opened, !hasSeats(opened.allocation.value));

  async function releaseAll() {
    const text = getMessage('ReleaseSeatsConfirmation', 'Are you sure you would like to release all of your seats?');
    if (!(await opened.confirm(text))) return;
    // The removal is handed over as a function, so it does not start before change calls it.
    await opened.change(() => removeTableAllocation(opened));
  }

  return (
    <ChoicePage opened={opened} title={getMessage('TableAllocation', 'Table Allocation')}>
      <div class="seatInfo seatingPage">
        <Section title={false}>
          {seatRowsOf(opened.allocation.value).map((row) => (
            <Row key={row.TableId} onTap={() => opened.push(() => <RemoveTablePage opened={opened} row={row} />)}>
              <bdi class="attendeeHeading">{row.Name}</bdi>
              {row.Seats > 1 && <span class="greyFont">{`(${row.Seats} ${getMessage('SeatsLower', 'seats')})`}</span>}
            </Row>
          ))}
        </Section>
        <ActionButton opened={opened} onTap={releaseAll}>
          {getMessage('RemoveMyTableAllocation', 'Remove my Table Allocation')}
        </ActionButton>
      </div>
    </ChoicePage>
  );
}
