/*
 * Describes the fields on the contact tab of the search popup. Texts are typed freely, while the
 * choices of state and country are gathered from the contacts handed in, so they are as complete
 * as that list is at the time of the call.
 */
import { getMessage } from '../../../../core/app';
import type { MeetingHubContact } from '../../../../data/records/meetings';
import type { FilterField } from '../../../../subjects/filters/fields';

/**
 * `ContactFilter` reads the typed values by these names and sends them on as criteria, so a field
 * added here has to be added to its `ask` too.
 */
export type ContactField = 'firstName' | 'lastName' | 'position' | 'organization' | 'state' | 'country' | 'orderBy';

/** What contacts can be looked for by. States and countries are those in which somebody is. */
export function contactFields(contacts: readonly MeetingHubContact[]): readonly FilterField<ContactField>[] {
  const firstName = getMessage('FirstName', 'First Name');
  const lastName = getMessage('LastName', 'Last Name');
  const organization = getMessage('Organization', 'Organization');
  return [
    { kind: 'text', name: 'firstName', label: firstName },
    { kind: 'text', name: 'lastName', label: lastName },
    { kind: 'text', name: 'position', label: getMessage('Position', 'Position') },
    { kind: 'text', name: 'organization', label: organization },
    { kind: 'choice', name: 'state', label: getMessage('State', 'State'), options: placesOf(contacts, 'State') },
    {
      kind: 'choice',
      name: 'country',
      label: getMessage('Country', 'Country'),
      options: placesOf(contacts, 'Country'),
    },
    {
      kind: 'choice',
      name: 'orderBy',
      label: getMessage('OrderBy', 'Order By'),
      emptyText: '',
      options: [
        { value: 'FirstName', text: firstName },
        { value: 'LastName', text: lastName },
        { value: 'Organization', text: organization },
      ],
    },
  ];
}

/**
 * The set drops doubles before sorting, so `byCode` needs no answer for equal texts. Missing and
 * empty places fall out: 'Texas', null, 'Ohio', 'Texas' become 'Ohio', 'Texas'.
 */
const placesOf = (contacts: readonly MeetingHubContact[], kind: 'State' | 'Country') =>
  [...new Set(contacts.map((contact) => contact[kind]))]
    .flatMap((text) => (text ? [{ value: text, text }] : []))
    .sort(byCode);

/** As the platform sorts: capitals first. */
const byCode = (one: { value: string }, other: { value: string }) => (one.value < other.value ? -1 : 1);
