/*
 * Turns a fixed list of posters into records for a wall and a library, and derives from the same
 * list the keywords and themes that a filter offers. posterRecords repeats the list under new
 * titles when more records are wanted than it holds, and authorMembers adds what is known of the
 * authors from SPEAKERS. A new poster therefore reaches both the records and the filter without
 * further changes.
 */
import type { EventCalendar } from '../EventCalendar';
import { contactIdOf, idOf } from '../ids';
import { portraitOf, splitName } from '../people/Person';
import { SPEAKERS, type SpeakerName } from '../people/speakers';

interface Poster {
  /** Without one it hangs on the wall only. */
  picture?: string;
  title: string;
  /** The first presents it. */
  authors: SpeakerName[];
  theme: string;
  /**
   * Without one the record's Subtheme is null, and the filter gets the theme alone.
   */
  subtheme?: string;
  keywords: string[];
}

const POSTERS: Poster[] = [
  {
    picture: 'where-the-water-went',
    title: 'Where the Water Went',
    authors: ['Priya Deshpande', 'Salma Benali'],
    theme: 'Rain & Heat',
    subtheme: 'Cloudbursts',
    keywords: ['Data'],
  },
  {
    picture: 'four-hundred-hours',
    title: 'Four Hundred Hours of Crossings',
    authors: ['Elif Aydın'],
    theme: 'Streets for People',
    keywords: ['Case study'],
  },
  {
    picture: 'shade-at-three',
    title: 'Shade at Three O’Clock',
    authors: ['Salma Benali'],
    theme: 'Rain & Heat',
    keywords: ['Case study'],
  },
  {
    picture: 'nine-minute-loop',
    title: 'The Nine-Minute Loop',
    authors: ['Bram Dekker'],
    theme: 'Money & Mandate',
    keywords: ['Data'],
  },
  {
    picture: 'what-children-see',
    title: 'What Children See First',
    authors: ['Haruka Nakamura'],
    theme: 'Streets for People',
    keywords: ['For beginners'],
  },
  {
    title: 'Three Cities, One Bench',
    authors: ['Elif Aydın', 'Bram Dekker', 'Haruka Nakamura'],
    theme: 'Streets for People',
    subtheme: 'Places to sit',
    keywords: ['Case study', 'For beginners'],
  },
];

/** What the library's filter offers. */
export const LIBRARY_KEYWORDS = [...new Set(POSTERS.flatMap(({ keywords }) => keywords))];
/**
 * A poster with a subtheme adds two entries, "Rain & Heat" and "Rain & Heat - Cloudbursts". The
 * set removes repeats, and sorting puts a theme right before its subthemes, since the shorter text
 * comes first.
 */
export const LIBRARY_THEMES = [
  ...new Set(POSTERS.flatMap(({ theme, subtheme }) => (subtheme ? [theme, `${theme} - ${subtheme}`] : [theme]))),
].sort();

/** Where `count` asks for more than there are, the studies were repeated in other streets. */
export function posterRecords(origin: string, calendar: EventCalendar, count: number) {
  // Round 0 keeps the titles and later rounds put "Street 1: " and so on before them, which keeps
  // the Ids apart, as these are made from the title. A count of 20 needs 4 rounds, 24 posters, of
  // which 20 are kept. For zero or a negative count there is still one round, and all six posters
  // are returned. The copies are shallow, so repeated posters share their keyword and author
  // lists.
  const rounds = Array.from({ length: Math.max(1, Math.ceil(count / POSTERS.length)) }, (_, round) =>
    POSTERS.map((poster) => (round ? { ...poster, title: `Street ${round}: ${poster.title}` } : poster)),
  );
  // All posters are shown on the calendar's current day, so the date moves along with it.
  const day = calendar.dayOf(calendar.now).Date;
  // Rounds are flattened before numbering, so boards run on: the first poster of round 1 hangs on
  // P7. A poster without a picture gets no document fields at all, instead of empty ones.
  return rounds
    .flat()
    .slice(0, Math.max(count, POSTERS.length))
    .map(({ picture, title, authors, theme, subtheme, keywords }, index) => ({
      Id: idOf(`poster ${title}`),
      DisplayName: title,
      ...(picture && {
        DocumentFormat: 'Image',
        DocumentUri: `${origin}/pictures/posters/${picture}`,
        DocumentId: idOf(`poster document ${title}`),
      }),
      SessionName: 'Poster wall, Market Hall',
      Date: day,
      StartTime: '12:30:00',
      EndTime: '13:30:00',
      PosterBoard: `P${index + 1}`,
      Keywords: keywords,
      Theme: theme,
      Subtheme: subtheme ?? null,
      ...authorMembers(origin, authors),
    }));
}

/**
 * Gives the authors both as full entries and as parallel lists, all in the order of names.
 */
function authorMembers(origin: string, names: SpeakerName[]) {
  // The author's Affiliations is the number of an entry in the list of that name below, as text.
  // Both come from the same index, so colleagues from one organization still get an entry each.
  const Authors = names.map((name, index) => {
    const { FirstName, LastName } = splitName(name);
    return {
      ContactId: contactIdOf(name),
      IsPresenter: index === 0,
      FirstName,
      LastName,
      DisplayName: name,
      ShortName: `${FirstName[0]}. ${LastName}`,
      Position: SPEAKERS[name].position,
      Organization: SPEAKERS[name].organization,
      PhotoUri: portraitOf(origin, name),
      Bio: SPEAKERS[name].biography,
      Affiliations: String(index + 1),
    };
  });
  // The poster's Bio is that of the presenter, who is the first author; with no authors it is
  // undefined.
  return {
    Authors,
    Bio: Authors[0]?.Bio,
    AuthorNames: names.join(', '),
    AuthorFirstNames: Authors.map(({ FirstName }) => FirstName),
    AuthorLastNames: Authors.map(({ LastName }) => LastName),
    Organizations: Authors.map(({ Organization }) => Organization),
    Affiliations: names.map((name, index) => ({
      Number: index + 1,
      Affiliation: `${SPEAKERS[name].organization}, ${SPEAKERS[name].country}`,
    })),
  };
}
