/*
 * Makes up 5,000 attendees and 500 sessions, puts them into two Collections and renders one of
 * these in a List under a search field. The query decides which one: if it contains 'attendees'
 * the directory is shown, otherwise the programme. Typing passes the field's whole value to search
 * on the collection that is shown, at every input event. The data is computed from the index
 * alone, so each load has the same rows.
 */
import { render } from 'preact';
import '../../../resources/styles.css';
import type { Agenda } from '../../../src/data/records/agenda';
import type { Attendee } from '../../../src/data/records/people';
import { Collection } from '../../../src/data/stores/Collection';
import { Agendas, Attendees } from '../../../src/data/stores/stores';
import { List } from '../../../src/ui/list/List';
import { startFrames, stopFrames } from './frames';
import './page.css';

/** Long lists as an event has them: ?list=attendees or ?list=sessions. */

const FIRST_NAMES = ['Amara', 'Björn', 'Chloé', 'Dmitri', 'Elena', 'Farid', 'Grace', 'Hiro', 'Ines', 'Jonas'];
const LAST_NAMES = [
  'Abbott',
  'Baker',
  'Castillo',
  'Dvořák',
  'Eriksen',
  'Fontaine',
  'García',
  'Haddad',
  'Ito',
  'Jansen',
];
const COMPANIES = ['Northwind Analytics', 'Harbour & Sons', 'Institute for Applied Ecology', 'Lumen'];

/**
 * Starts again from the front when the index runs past the end: of ten first names, index 12 gives
 * the third, 'Chloé'.
 */
const pick = <Value,>(values: readonly Value[], index: number) => values[index % values.length] as Value;

/**
 * Last names change every 500 attendees, so the ten names fill the 5,000 exactly once. Attendee
 * 1503 is Dmitri Dvořák-1503. Every third has no position and every fourth is a speaker, so the
 * rows differ in what they have to draw.
 */
const attendees = Array.from(
  { length: 5000 },
  (_, index): Attendee => ({
    Id: `attendee-${index}`,
    FirstName: pick(FIRST_NAMES, index),
    LastName: `${pick(LAST_NAMES, Math.floor(index / 500))}-${index}`,
    Organization: pick(COMPANIES, Math.floor(index / 7)),
    Position: index % 3 ? 'Head of Research and International Partnerships' : null,
    RegistrationTypeGroups: index % 4 ? [] : [{ RegistrationTypeGroupId: 'speaker', Name: 'Speaker' }],
  }),
);

/**
 * A hundred sessions a day for five days, ten at each full hour from 0800 to 1700. Session 237 is
 * on day 3 at 1100, with the phrase once in its name. The zero in front of the day in Date is
 * fixed, so the days must stay below 10.
 */
const sessions = Array.from({ length: 500 }, (_, index): Agenda => {
  const day = 1 + Math.floor(index / 100);
  return {
    Id: `session-${index}`,
    Date: `2030-06-0${day}T00:00:00+00:00`,
    DateString: `June ${day}, 2030`,
    StartTime: `${String(8 + (Math.floor(index / 10) % 10)).padStart(2, '0')}00`,
    Name: `Session ${index}: ${'what we learnt when everything changed '.repeat((index % 3) + 1)}`,
    Location: `Hall ${index % 9}`,
    TrackName: pick(['Research', 'Practice', 'Policy'], index),
  };
});

function AttendeeRow({ item }: { item: Attendee }) {
  return (
    <div class="benchRow">
      <span class="avatarIcon" />
      <div>
        <h3 class="attendeeHeading">
          {item.FirstName} {item.LastName}
        </h3>
        {item.Position && <p class="greyFont">{item.Position}</p>}
        <p class="greyFont">{item.Organization}</p>
        {item.RegistrationTypeGroups?.map(({ Name }) => (
          <span key={Name} class="contactCategory">
            {Name}
          </span>
        ))}
      </div>
    </div>
  );
}

function SessionRow({ item }: { item: Agenda }) {
  return (
    <div class="benchRow">
      <time>{item.StartTime}</time>
      <div>
        <h3 class="agendaHeading">{item.Name}</h3>
        <p class="greyFont">{item.Location}</p>
        <span class="trackHeading">{item.TrackName}</span>
      </div>
    </div>
  );
}

const directory = new Collection<Attendee>(Attendees);
/**
 * The spread makes a new object with its own searched fields and leaves the imported Agendas as it
 * is. Every Location starts with 'Hall', so that word occurs in all 500 sessions.
 */
const programme = new Collection<Agenda>({ ...Agendas, searched: ['Name', 'Location', 'TrackName'] });
directory.replace(attendees);
programme.replace(sessions);
// As if the attendee had been to the end: everybody is in the list.
for (let page = 1; page < 100; page++) directory.nextPage();

// A module's imports can't be reached from outside. On window, a script that evaluates
// 'startFrames()' in the page finds them by name.
Object.assign(window, { startFrames, stopFrames });

const isDirectory = location.search.includes('attendees');
render(
  <>
    <input
      aria-label="Search"
      onInput={({ currentTarget }) => (isDirectory ? directory : programme).search(currentTarget.value)}
    />
    {isDirectory ? (
      <List source={directory} row={AttendeeRow} label="Attendees" onTap={() => {}} />
    ) : (
      <List source={programme} row={SessionRow} label="Sessions" onTap={() => {}} />
    )}
  </>,
  document.getElementById('app') as HTMLElement,
);
