/*
 * Draws people for the pages about seats, either one at the head of a page or several as rows
 * under a heading. Neighbours hands its guests on to People once the event allows them to be
 * shown, and People puts each into a Row without a tap handler, so these rows only tell something.
 * withCompany draws nothing itself: it prepares a person whose name carries a count.
 */
import type { ComponentChildren } from 'preact';
import { getMessage } from '../../../core/app';
import type { Person } from '../../../data/records/people';
import type { Guest, TableInvitation } from '../../../data/records/tables';
import { PersonRow } from '../../../subjects/people/Person';
import { RegistrationCategoryChip } from '../../../subjects/people/RegistrationCategory';
import type { OpenAllocation } from '../OpenAllocation';
import { fullNameOf } from '../seats';
import { Row, Section } from './Row';

/** A person at the head of a page. */
export const PersonText = ({ person, children }: { person: Guest | TableInvitation; children?: ComponentChildren }) => (
  <header class="seatingPerson">
    <h2 class="attendeeHeading defaultColor" dir="auto">
      {fullNameOf(person)}
    </h2>
    {[person.Position, person.Organization].map((text) => text && <p dir="auto">{text}</p>)}
    {children}
    {person.RegistrationTypeGroups?.map((category) => (
      <RegistrationCategoryChip key={category.RegistrationTypeGroupId} category={category} />
    ))}
  </header>
);

/** Who else sits at a table, in events that show it. */
export function Neighbours({ opened, people }: { opened: OpenAllocation; people: readonly Guest[] }) {
  // Anything but true hides the guests, so a missing setting counts as a no.
  if (opened.component.ShowGuestNames !== true) return null;
  if (people.length > 0) return <People title={getMessage('TableGuests', 'Table Guests')} people={people} />;
  return <p class="greyFont">{getMessage('NoCurrentGuests', 'No current guests')}</p>;
}

interface PeopleProps {
  title: string;
  people: readonly Guest[];
  /** Follows each of them. */
  label?: (guest: Guest) => ComponentChildren;
}

/**
 * With nobody in the list this yields false, which Preact renders as nothing, so no heading stands
 * over an empty list.
 */
export const People = ({ title, people, label }: PeopleProps) =>
  people.length > 0 && (
    <Section title={title}>
      {people.map((person) => (
        <Row key={person.Id}>
          <PersonRow person={person} photo={false} chips={false}>
            {label?.(person)}
          </PersonRow>
        </Row>
      ))}
    </Section>
  );

/** The person under a name that counts those who come with them: "Ida Bruun + 2". */
export function withCompany<Someone extends Person>(person: Someone & { readonly Guests?: readonly Guest[] | null }) {
  const count = person.Guests?.length ?? 0;
  // The person is copied, so the record itself keeps its name. Without a last name, two guests
  // give "+ 2", since trim takes the leading space away.
  return count > 0 ? { ...person, LastName: `${person.LastName ?? ''} + ${count}`.trim() } : person;
}
