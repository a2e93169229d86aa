/*
 * Lists the guests at all of the allocation's tables, grouped by table. The people come from the
 * allocation and their photos from the device's own attendee list, joined by ContactId. The rows
 * appear before that list has been read and are built again with photos when it arrives.
 */
import { useEffect, useMemo, useState } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { getMyContactId } from '../../../core/attendee';
import { getAttendeeList, type ListedAttendee } from '../../../data/attendeeList';
import type { SeatedGuest, TableAllocation } from '../../../data/records/tables';
import { Collection } from '../../../data/stores/Collection';
import { PersonRow } from '../../../subjects/people/Person';
import { List } from '../../../ui/list/List';
import { Page } from '../../../ui/pages/Pages';
import type { OpenAllocation } from '../OpenAllocation';
import { withCompany } from '../pieces/people';
import { placeLabel } from '../tableNames';

/**
 * FormattedTableName is stored on each person because the collection sorts and groups by it.
 */
type TableGuest = SeatedGuest & { readonly Photo?: string | null; readonly FormattedTableName: string };

/** Everybody at the attendee's tables. It opens without a network, too. */
export function TableGuestsPage({ opened }: { opened: OpenAllocation }) {
  const allocation = opened.allocation.value;
  const attendees = useAttendees();
  const title = getMessage('TableGuests', 'Table Guests');
  // The collection is built anew just when one of its two sources changes, so other redraws keep
  // the one that the List already has.
  const source = useMemo(() => {
    // The heading is also the first sort key, which keeps the people of one table together; within
    // a table they go by name.
    const people = new Collection<TableGuest>({
      sort: ['FormattedTableName', 'FirstName', 'LastName'],
      group: { heading: ({ FormattedTableName }) => FormattedTableName },
    });
    people.replace(tableGuestsOf(allocation, attendees));
    return people;
  }, [allocation, attendees]);

  // The Id is taken out before the rest is passed on, so the contact page gets the person's
  // ContactId as the one to go by.
  const openContact = ({ Id, ...contact }: TableGuest) =>
    opened.card.push('meetingHubContact', { contactId: contact.ContactId ?? '', contact });

  return (
    <Page title={title}>
      <List source={source} row={TableGuestRow} label={title} onTap={openContact} />
    </Page>
  );
}

/**
 * Missing Tables or Guests count as empty. Two tables with 3 and 2 guests give one flat list of 5.
 */
const tableGuestsOf = ({ Tables }: TableAllocation, attendees: ReadonlyMap<string, ListedAttendee>) =>
  (Tables ?? []).flatMap(({ Guests }) =>
    (Guests ?? []).map((guest): TableGuest => {
      const known = attendees.get(guest.ContactId ?? '');
      // Stays undefined for somebody who isn't on the list; spreading that below adds nothing, and
      // the guest is still shown.
      const photo = known && { Photo: known.PhotoUri };
      return { ...guest, ...photo, FormattedTableName: placeLabel(guest.TableName ?? '') };
    }),
  );

/** Nobody until the device's list has been read, and where it has none. */
function useAttendees() {
  // Being state, the empty map stays the same object until the list arrives, so the useMemo above
  // doesn't run for nothing.
  const [attendees, setAttendees] = useState<ReadonlyMap<string, ListedAttendee>>(new Map());
  useEffect(() => {
    getAttendeeList().then(setAttendees);
  }, []);
  return attendees;
}

function TableGuestRow({ item }: { item: TableGuest }) {
  // No arrow for the attendee's own row, nor for a guest without a ContactId.
  const isOther = Boolean(item.ContactId) && item.ContactId !== getMyContactId();
  return <PersonRow person={withCompany(item)} arrow={isOther} />;
}
