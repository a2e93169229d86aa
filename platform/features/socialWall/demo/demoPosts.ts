/** What delegates have put on the wall. "@{Name}" tags somebody. */
export interface DemoPost {
  /**
   * The contact id and the portrait are derived from this name, so one person must be spelled
   * alike in posts, comments and tags.
   */
  by: string;
  /**
   * Counted back from the event's `madeAt`. Comments follow a minute apart, so a post needs at
   * least as many minutes as it has comments, or the last would lie in the future: with 4 minutes
   * and two comments, these are 3 and 2 minutes old.
   */
  minutesAgo: number;
  /**
   * Plain text with hashtags as typed. It also goes into the row's key, next to time and author.
   */
  text: string;
  /** One of the event's story pictures. */
  photo?: string;
  /**
   * There is one clip, so each post with this flag shows the same video.
   */
  hasVideo?: boolean;
  /**
   * Written into the post as a bare number; `demoWall` makes no rows for single likes.
   */
  likes: number;
  /**
   * In the order in which they were written. The words may tag people too.
   */
  comments?: [by: string, text: string][];
}

/**
 * Minutes in an hour: `2 * HOURS` is 120.
 */
const HOURS = 60;

/**
 * Listed from the newest to the oldest, though times come from `minutesAgo` and not from the place
 * in the list. No photo is used twice, as `demoWall` makes a file for each post that has one.
 */
export const DEMO_POSTS: DemoPost[] = [
  {
    by: 'Femke Postma',
    minutesAgo: 4,
    text: 'Eleven green lights in a row with @{Bram Dekker} and a hundred others. Nobody put a foot down. #greenwave',
    photo: 'green-wave',
    likes: 24,
    comments: [
      ['Bram Dekker', 'I did put a foot down. For a cinnamon bun.'],
      ['Kenji Fujita', '@{Femke Postma} same time tomorrow?'],
    ],
  },
  {
    by: 'Yaw Boateng',
    minutesAgo: 17,
    text: 'Somebody asked me which tree to plant. My answer is still: the one that you will water. #trees',
    likes: 31,
    comments: [['Greta Lindqvist', 'May I print that on our lorry?']],
  },
  {
    by: 'Orla Kavanagh',
    minutesAgo: 33,
    text: 'The quay, as seen from a slow bicycle. #greenwave',
    hasVideo: true,
    likes: 12,
  },
  {
    by: 'Greta Lindqvist',
    minutesAgo: 58,
    text: 'This one is called Bodil. She is three, likes damp feet, and is looking for a school yard. @{Ida Bruun} perhaps? #trees',
    photo: 'sapling',
    likes: 19,
    comments: [['Ida Bruun', 'Keep her for me until lunch!']],
  },
  {
    by: 'Kwame Mensah',
    minutesAgo: 95,
    text: 'Lost: one green scarf, somewhere between the Loft and the Silo.\n\nFound: three new friends, while looking for it.',
    likes: 8,
  },
  {
    by: 'Mateo Romero',
    minutesAgo: 2 * HOURS,
    text: 'In Seville we would call this weather a national event. #cloudburst',
    photo: 'rain',
    likes: 15,
    comments: [
      ['Emil Skovgaard', 'Here we call it Tuesday.'],
      ['Salma Benali', 'Watch the square: it is meant to fill up.'],
      ['Mateo Romero', 'It did! And it was gone in twenty minutes.'],
    ],
  },
  {
    by: 'Haruka Nakamura',
    minutesAgo: 3 * HOURS,
    text: 'The shade of one lime tree: nine degrees less. We measured it twice. 🌳 #trees',
    likes: 22,
  },
  {
    by: 'Bram Dekker',
    minutesAgo: 4 * HOURS,
    text: 'Delivered, without a drop of diesel. #greenwave #trees',
    photo: 'cargo-bike',
    likes: 17,
  },
  {
    by: 'Niamh Doyle',
    minutesAgo: 5 * HOURS,
    text: 'Does anybody have a budget line for “benches, just because”? Asking for a city. #kerbandcanopy',
    likes: 6,
  },
  {
    by: 'Camille Garnier',
    minutesAgo: 19 * HOURS,
    text: 'One table, four hundred chairs, and not a single slide. Thank you @{Maren Holt} and team! #kerbandcanopy',
    photo: 'long-table',
    likes: 47,
    comments: [['Maren Holt', 'Thank you for carrying the chairs.']],
  },
  {
    by: 'Femke Postma',
    minutesAgo: 22 * HOURS,
    text: 'Nine thousand kerbstones later I can tell Swedish granite from Bornholm’s with my shoes. #kerbandcanopy',
    likes: 11,
  },
  {
    by: 'Yaw Boateng',
    minutesAgo: 25 * HOURS,
    text: 'The hole for the last tree is dug. Bring boots. #trees',
    photo: 'last-tree',
    likes: 28,
  },
  {
    by: 'Femke Postma',
    minutesAgo: 28 * HOURS,
    text: 'Arrived! Who else came by night train? #kerbandcanopy',
    likes: 5,
  },
];
