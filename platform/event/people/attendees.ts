/*
 * Fills the event with attendees. People who are given, speak, exhibit or have unusual names come
 * first, and generated delegates make up the numbers. The generator combines each country's first
 * and family names and derives job, employer and photo from a running index, without any
 * randomness, so the same input gives the same crowd. Names identify people throughout, and the
 * result is sorted by family name.
 */
import { COMPANIES, type CompanyName, representativesOf } from '../companies/companies';
import { COMPATRIOTS } from './names';
import { type Person, splitName } from './Person';
import { SPEAKERS } from './speakers';

const PROFESSIONS =
  'Street Designer,Tree Officer,Parks Manager,Cycling Coordinator,Traffic Engineer,City Councillor,Landscape Architect,School Travel Adviser,Neighbourhood Organiser,Transport Planner,Journalist,Drainage Engineer,Public Space Researcher'.split(
    ',',
  );
const EMPLOYERS = [
  (city: string) => `City of ${city}`,
  (city: string) => `${city} Tree Office`,
  (city: string) => `${city} Cycling Union`,
  (city: string) => `Friends of the Trees, ${city}`,
  (city: string) => `Studio ${city}`,
];
/**
 * The running index picks students by remainder 4 (4, 13, 22) and people without a photo by
 * remainder 5 (5, 12, 19).
 */
const STUDENT_EVERY = 9;
const NO_PHOTO_EVERY = 7;

const guest = (name: string, position: string, organization: string, country: string): Person => ({
  name,
  position,
  organization,
  country,
  category: 'Delegate',
  withoutPhoto: true,
});

/** Names that are shorter, longer or written otherwise than most. */
const GUESTS = [
  guest('Wulandari', 'Neighbourhood Organiser', 'Kampung Hijau, Surabaya', 'Indonesia'),
  guest('美玲 王', '景观设计师', '上海市绿化管理局', 'China'),
  guest(
    'Hanitriniaina Andrianampoinimerinatsimitoviaminandriana',
    'Parks Manager',
    'City of Antananarivo',
    'Madagascar',
  ),
];

/**
 * Starts again from the front when the index passes the end. The list mustn't be empty, or the
 * cast would hide an undefined.
 */
const take = <Item>(items: readonly Item[], index: number) => items[index % items.length] as Item;

/** Everybody who attends: those given, speakers and exhibitors, and delegates up to `count`. */
export function attendeesOf(known: Person[], count: number): Person[] {
  // Somebody can be in several of the lists. Reversed, because the last of a name stays: the first list is to win.
  const people = new Map(
    [...known, ...speakers(), ...exhibitors(), ...GUESTS].reverse().map((person) => [person.name, person]),
  );
  for (const person of delegates()) {
    // Checked before adding, so the crowd stops at exactly the count. People from the fixed lists
    // aren't cut: if they alone exceed it, they all stay.
    if (people.size >= count) break;
    // The generator can hit upon somebody already listed, such as Ida Bruun. The listed person
    // stays, and the duplicate doesn't count.
    if (!people.has(person.name)) people.set(person.name, person);
  }
  return [...people.values()].sort(byLastName);
}

const speakers = () =>
  Object.entries(SPEAKERS).map(([name, speaker]): Person => ({ name, category: 'Speaker', ...speaker }));

const exhibitors = () => (Object.keys(COMPANIES) as CompanyName[]).flatMap(representativesOf);

/** One from each country in turn, until the names run out after some 7,000 people. */
function* delegates(): Generator<Person> {
  // All names are built up front, because the longest list decides the number of rounds.
  const delegations = COMPATRIOTS.map((compatriots) => ({ ...compatriots, names: fullNames(compatriots) }));
  const longest = Math.max(...delegations.map(({ names }) => names.length));
  let index = 0;
  for (let round = 0; round < longest; round += 1) {
    for (const { country, cities, names } of delegations) {
      const name = names[round];
      // Countries with fewer names run dry earlier and are skipped from then on.
      if (name) yield delegate(name, country, take(cities.split(' '), round), index);
      // Counts skipped turns too. That keeps the index at round times 16 countries plus the
      // country's place, from which delegate works out the round again.
      index += 1;
    }
  }
}

function delegate(name: string, country: string, city: string, index: number): Person {
  const withoutPhoto = index % NO_PHOTO_EVERY === 5;
  if (index % STUDENT_EVERY === 4) {
    const position = 'Student of Landscape';
    return { name, country, position, organization: `University of ${city}`, category: 'Student', withoutPhoto };
  }
  // Index 17 is Sweden's second turn, so round is 1. The job is (85 + 1) % 13 = 8, Neighbourhood
  // Organiser, and the employer is 18 % 5 = 3, Friends of the Trees, Uppsala.
  const round = Math.floor(index / COMPATRIOTS.length);
  const position = take(PROFESSIONS, index * 5 + round);
  return {
    name,
    country,
    position,
    organization: take(EMPLOYERS, index + round)(city),
    category: 'Delegate',
    withoutPhoto,
  };
}

/** Simple family names first, then double ones. */
function fullNames({ women, men, families }: (typeof COMPATRIOTS)[number]): string[] {
  const others = men.split(' ');
  // Alternates women and men. The slice gives an empty list when there are fewer men, where a
  // plain index would give undefined; surplus men are left out.
  const firstNames = women.split(' ').flatMap((name, index) => [name, ...others.slice(index, index + 1)]);
  const simple = families.split(' ');
  // Both orders count, so Denmark's 9 family names make 72 double ones.
  const double = simple.flatMap((one) => simple.filter((other) => other !== one).map((other) => `${one}-${other}`));
  return [...combine(firstNames, simple), ...combine(firstNames, double)];
}

/**
 * Shifts the family names by one on each pass, so neighbours in the list don't share one: Maren
 * Holt, Jeppe Kjær, Freja Bruun. Each first name meets each last name exactly once.
 */
const combine = (firstNames: string[], lastNames: string[]) =>
  lastNames.flatMap((_, shift) =>
    firstNames.map((firstName, index) => `${firstName} ${take(lastNames, index + shift)}`),
  );

const familyOf = ({ name }: Person) => splitName(name).LastName;
const { compare } = new Intl.Collator('en');
/**
 * The full name breaks ties within a family. A name of one word has an empty family name and so
 * comes first.
 */
const byLastName = (one: Person, other: Person) =>
  compare(familyOf(one), familyOf(other)) || compare(one.name, other.name);
