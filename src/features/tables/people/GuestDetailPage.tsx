import { useState } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { mayDiscard } from '../../../core/mayDiscard';
import type { Guest } from '../../../data/records/tables';
import { Page } from '../../../ui/pages/Pages';
import type { OpenAllocation } from '../OpenAllocation';
import { ActionButton } from '../pieces/ActionButton';
import { PersonText } from '../pieces/people';
import { updateGuestDetails } from '../TableAllocationHelper';

type Field = 'Title' | 'FirstName' | 'LastName' | 'Position' | 'Organization';

const FIELDS: [field: Field, name: string, label: string][] = [
  ['Title', 'title', 'Title'],
  ['FirstName', 'firstName', 'First Name'],
  ['LastName', 'lastName', 'Last Name'],
  ['Position', 'position', 'Position'],
  ['Organization', 'organization', 'Organization'],
];

/** The name of one of the registration's guests, as it stands on the table's card. */
export function GuestDetailPage({ opened, guest }: { opened: OpenAllocation; guest: Guest }) {
  const [typed, setTyped] = useState(guest);
  const update = () => opened.change(() => updateGuestDetails(opened.allocation.peek(), typed));
  return (
    <Page
      title={getMessage('MyGuests', 'My Guests')}
      mayLeave={() => mayDiscard(!opened.isChanging.peek() && typed !== guest)}
    >
      <form
        class="guestDetail seatingPage"
        onSubmit={(event) => {
          event.preventDefault();
          update();
        }}
      >
        <PersonText person={guest} />
        {FIELDS.map(([field, name, label]) => (
          <label key={field}>
            {getMessage(field, label)}
            <input
              name={name}
              dir="auto"
              autocomplete="off"
              readOnly={opened.isChanging.value}
              value={typed[field] ?? ''}
              onInput={({ currentTarget }) => setTyped((known) => ({ ...known, [field]: currentTarget.value }))}
            />
          </label>
        ))}
        <ActionButton opened={opened}>{getMessage('UpdateCaps', 'UPDATE')}</ActionButton>
      </form>
    </Page>
  );
}
