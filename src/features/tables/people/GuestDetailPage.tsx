/*
 * Edits the name and position of one guest in a form. The typed copy lives in useUnsent, apart
 * from the guest that was passed in, and each input replaces one field of it. Submitting sends the
 * copy through opened.change, during which the inputs are read-only.
 */
import { getMessage } from '../../../core/app';
import type { Guest } from '../../../data/records/tables';
import { Page } from '../../../ui/pages/Pages';
import type { OpenAllocation } from '../OpenAllocation';
import { ActionButton } from '../pieces/ActionButton';
import { PersonText } from '../pieces/people';
import { useUnsent } from '../pieces/useUnsent';
import { updateGuestDetails } from '../TableAllocationHelper';

type Field = 'Title' | 'FirstName' | 'LastName' | 'Position' | 'Organization';

/**
 * The first entry of each does double duty, as the property of the guest and as the key of its
 * message, so renaming one changes both. The order here is the order on the page.
 */
const FIELDS: [field: Field, name: string, label: string][] = [
  ['Title', 'title', 'Title'],
  ['FirstName', 'firstName', 'First Name'],
  ['LastName', 'lastName', 'Last Name'],
  ['Position', 'position', 'Position'],
  ['Organization', 'organization', 'Organization'],
];

/** The name of one of the registration's guests, as it stands on the table's card. */
export function GuestDetailPage({ opened, guest }: { opened: OpenAllocation; guest: Guest }) {
  // The guest's Id is part of the key, which keeps the drafts of two guests apart.
  const { typed, mayLeave, send } = useUnsent(`guest-${guest.Id}`, guest);
  // The whole typed guest is sent, Id included, and not just the five fields. It is peeked at when
  // the callback runs, so it has the latest input.
  const update = () => opened.change(() => send(() => updateGuestDetails(opened, typed.peek())));
  return (
    <Page title={getMessage('MyGuests', 'My Guests')} mayLeave={() => mayLeave(!opened.isChanging.peek())}>
      <form
        class="guestDetail seatingPage"
        onSubmit={(event) => {
          // Otherwise the browser would submit the form itself and load the page anew.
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
              value={typed.value[field] ?? ''}
              onInput={({ currentTarget }) => {
                // A new object each time, since a signal notices a new value and not a change
                // inside the old one. The spread keeps the other fields, the Id among them.
                typed.value = { ...typed.peek(), [field]: currentTarget.value };
              }}
            />
          </label>
        ))}
        <ActionButton opened={opened}>{getMessage('UpdateCaps', 'UPDATE')}</ActionButton>
      </form>
    </Page>
  );
}
