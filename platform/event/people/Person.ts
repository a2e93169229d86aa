/*
 * Describes a person as the event's data states them and turns that into the record that the lists
 * and accounts build on. Ids and picture addresses derive from the name, so the name works as the
 * key: two people with the same name would be one.
 */
import { contactIdOf, plainName } from '../ids';
import { type CategoryName, categoriesOf } from './categories';

export interface Person {
  name: string;
  position: string;
  organization: string;
  country: string;
  category: CategoryName;
  biography?: string;
  /** Some people never got round to sending a photo. */
  withoutPhoto?: boolean;
}

export const portraitOf = (origin: string, name: string) => `${origin}/pictures/people/${plainName(name)}`;

/**
 * Splits at the first space: 'Hanna Vogel' gives 'Hanna' and 'Vogel', and later words all go to
 * the last name. A single word such as 'Wulandari' leaves LastName empty, so callers must cope
 * with that.
 */
export function splitName(name: string) {
  const [FirstName = '', ...rest] = name.split(' ');
  return { FirstName, LastName: rest.join(' ') };
}

/** The members that every list of people shares. */
export function personRecord(origin: string, { name, position, organization, country, ...person }: Person) {
  // The rest of the person stays in its own object, since only its category and withoutPhoto are
  // needed below. The biography isn't copied; each list adds it under its own key.
  const { FirstName, LastName } = splitName(name);
  return {
    Id: contactIdOf(name),
    FirstName,
    LastName,
    Organization: organization,
    Position: position,
    State: null,
    Country: country,
    Photo: person.withoutPhoto ? null : portraitOf(origin, name),
    RegistrationTypeGroups: categoriesOf(person.category),
  };
}

export const socialMediaOf = (name: string) => [
  { Font: 'fab fa-linkedin', Link: `https://social.example.org/in/${plainName(name)}`, Color: '#0A66C2' },
  { Font: 'fab fa-mastodon', Link: `https://social.example.org/@${plainName(name)}`, Color: '#5A4FCF' },
];
