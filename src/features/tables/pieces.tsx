import type { ComponentChildren } from 'preact';
import { getMessage } from '../../core/app';
import * as MessageBox from '../../core/MessageBox';
import { isOnline } from '../../core/offline/connection';
import { readableOn } from '../../core/theme/contrast';
import type { Person } from '../../data/records/people';
import type { Guest, TableInvitation } from '../../data/records/tables';
import { PersonRow } from '../../subjects/people/Person';
import { RegistrationCategoryChip } from '../../subjects/people/RegistrationCategory';
import { Icon } from '../../ui/Icon';
import type { OpenAllocation } from './OpenAllocation';
import { fullNameOf } from './seats';
import './tables.css';

/** What the pages around a table are made of. */

interface RowProps {
  /** Without it the row only tells something. */
  onTap?: () => unknown;
  /** False for a row that opens something of no great interest. */
  arrow?: boolean;
  children: ComponentChildren;
}

export function Row({ onTap, arrow = Boolean(onTap), children }: RowProps) {
  const content = (
    <>
      <span class="seatingRow__text">{children}</span>
      {arrow && <Icon css="fas fa-angle-right rightArrow" />}
    </>
  );
  return (
    <li>
      {onTap ? (
        <button type="button" class="seatingRow" onClick={onTap}>
          {content}
        </button>
      ) : (
        <div class="seatingRow">{content}</div>
      )}
    </li>
  );
}

/** Rows under a heading. Without one they go on with the section before. */
export const Section = ({ title, children }: { title: string | false; children: ComponentChildren }) => (
  <section>
    {title && <h3 class="sectionTitle">{title}</h3>}
    <ul class="seatingRows">{children}</ul>
  </section>
);

const WHITE = '#FFFFFF';

/** A word on a coloured ground: where somebody sits, or what has become of an invitation. */
export const Label = ({ ground = '#999999', children }: { ground?: string; children: string }) => (
  <span class="seatingLabel" style={{ background: ground, color: readableOn(ground, WHITE) }}>
    {children}
  </span>
);

/** Where a person sits, as the platform calls it, or that they have no seat yet. */
export const SeatLabel = ({ place }: { place: string | null | undefined }) =>
  place ? <Label>{place}</Label> : <Label ground="#0FB862">{getMessage('AmAvailable', 'Available')}</Label>;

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

interface PeopleProps {
  title: string;
  people: readonly Guest[];
  /** Follows each of them. */
  label?: (guest: Guest) => ComponentChildren;
}

/** Those at a table, or those who come with somebody. */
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
  return count > 0 ? { ...person, LastName: `${person.LastName ?? ''} + ${count}`.trim() } : person;
}

interface NoteProps {
  placeholder: string;
  text: string;
  onInput: (text: string) => void;
}

export const NoteField = ({ placeholder, text, onInput }: NoteProps) => (
  <textarea
    name="noteBody"
    rows={3}
    dir="auto"
    placeholder={placeholder}
    aria-label={placeholder}
    value={text}
    onInput={({ currentTarget }) => onInput(currentTarget.value)}
  />
);

interface ButtonProps {
  opened: OpenAllocation;
  isMinor?: boolean;
  /** Without it the button submits its form. */
  onTap?: () => unknown;
  children: string;
}

/** Changes the seats. While a change is on its way there is no other. */
export const ActionButton = ({ opened, isMinor, onTap, children }: ButtonProps) => (
  <button
    type={onTap ? 'button' : 'submit'}
    class={isMinor ? 'nicButtonMinor' : 'nicButtonMajor'}
    aria-busy={opened.isChanging.value}
    onClick={() => !opened.isChanging.peek() && onTap?.()}
  >
    {opened.isChanging.value && <Icon css="fas fa-circle-notch fa-spin" />}
    {children}
  </button>
);

/** For a tap that needs the network: says what can't be done without it. */
export const whenOnline = (refusal: string, act: () => unknown) =>
  isOnline() ? act() : MessageBox.alert(getMessage('Error', 'Error'), refusal);
