/*
 * Lists the guests of a registration with the table of each, and opens the page for a guest's
 * details on a tap. Whether a tap does anything depends on how the registration gets its guests'
 * names, not on whether seats are being chosen.
 */
import { getMessage } from '../../../core/app';
import type { Guest } from '../../../data/records/tables';
import type { OpenAllocation } from '../OpenAllocation';
import { GuestDetailPage } from '../people/GuestDetailPage';
import { Label } from '../pieces/Label';
import { Row, Section } from '../pieces/Row';
import { whenOnline } from '../pieces/whenOnline';
import { fullNameOf } from '../seats';
import { placeLabel } from '../tableNames';

/** Whom the registration seats, and where. Names that belong to contacts of the event are changed there. */
export function Guests({ opened }: { opened: OpenAllocation }) {
  const { Guests: guests, FunctionGuestNamesMethod } = opened.allocation.value;
  // Missing and empty lists are treated alike: no section, so no heading stands without rows.
  if (!guests || guests.length === 0) return null;
  // Only this exact value locks the names. Any other, or none at all, leaves the rows open to a
  // tap.
  const mayEdit = FunctionGuestNamesMethod !== 'MapToContact';
  const refusal = getMessage('UnableToEditGuestsWhileOffline', 'You need to be online to edit guests');
  // The page gets the guest as drawn in the tapped row, not a lookup by id.
  const edit = (guest: Guest) =>
    whenOnline(refusal, () => opened.push(() => <GuestDetailPage opened={opened} guest={guest} />));
  return (
    <Section
      title={guests.length === 1 ? getMessage('MyDetailsCaps', 'MY DETAILS') : getMessage('MyGuestsCaps', 'MY GUESTS')}
    >
      {guests.map((guest) => (
        <Row key={guest.Id} onTap={mayEdit ? () => edit(guest) : undefined}>
          <bdi class="attendeeHeading">{fullNameOf(guest)}</bdi>
          <Label>
            {guest.TableName
              ? placeLabel(guest.TableName)
              : getMessage('NoCurrentTableAssignment', 'No current table assignment')}
          </Label>
        </Row>
      ))}
    </Section>
  );
}
