/*
 * Holds the exhibitors and partners of the event as plain constants, and derives the types and
 * lookups from them. A company's name is its key, and the partners' groups refer to companies by
 * that name, whether they have a stand or not. Since the tables are checked with `satisfies` and
 * not annotated, their names remain literal types, so a lookup with a misspelled name doesn't
 * compile. Nothing here changes at run time: the two functions at the end only read.
 */
import type { Person } from '../people/Person';

/**
 * What an entry of `COMPANIES` is checked against. Partners without a stand need just the country,
 * the profile and the people. The type inferred for an entry has only the fields that are written
 * there, so code that wants an optional one from any company has to allow for its absence.
 */
interface Company {
  /**
   * A letter and a number, different for each of the thirteen companies: A1 to A3, B1 to B4, C1 to
   * C3 and D1 to D3. The compiler doesn't notice a stand that is given out twice.
   */
  booth: string;
  /**
   * Also becomes the country of everybody at the stand, so people of one company can't differ in
   * it.
   */
  country: string;
  /**
   * HTML and not plain text: each profile consists of paragraphs, and one has a list as well.
   */
  profile: string;
  /** Who stands at the stand; the first one is in charge. */
  people: readonly [string, ...string[]];
  /**
   * One or more of `TOPICS`, spelled exactly as there. The type would accept an empty list, too.
   */
  topics: Topic[];
  /**
   * `document` is a bare file name with its ending, without a folder.
   */
  brochures?: { name: string; description: string; document: string }[];
  /**
   * `path` has neither an origin nor a leading slash. Its first name decides who answers:
   * `pictures/stories/last-tree` goes to the area `pictures`.
   */
  links?: { name: string; type: 'VideoUrl' | 'Link'; path: string }[];
}

/**
 * `as const` keeps each text as a type of its own. Without it `Topic` would be any string, and a
 * misspelled topic in a company would go unnoticed.
 */
export const TOPICS = [
  'Planting',
  'Paving',
  'Water',
  'Furniture and light',
  'Moving things',
  'Maps and software',
  'For children',
] as const;
/**
 * Indexing with `number` gives the union of all entries, so a topic added to the list is allowed
 * in companies at once.
 */
type Topic = (typeof TOPICS)[number];

/** Exhibitors, by name. */
export const COMPANIES = {
  Rootline: {
    booth: 'A1',
    country: 'Netherlands',
    profile:
      '<p>Rootline makes soil cells: boxes that carry a lorry above and leave loose earth for roots below. 40,000 trees stand on them, most of them in car parks that used to have none.</p><p>Ask to see the tree that grew through a cell, a pipe and a mobile phone.</p>',
    people: ['Joost Hoekstra', 'Sanne Visser'],
    topics: ['Planting', 'Paving'],
    brochures: [{ name: 'Room for roots', description: 'Sizes, loads and prices', document: 'room-for-roots.pdf' }],
  },
  'Lindqvist & Daughters': {
    booth: 'A2',
    country: 'Sweden',
    profile:
      '<p>A family nursery since 1911. Lindqvist & Daughters grow street trees slowly, move them at night and visit them for three summers.</p><ul><li>62 species in full size</li><li>a guarantee that includes drought</li><li>coffee at the stand, roasted by the youngest daughter</li></ul>',
    people: ['Greta Lindqvist', 'Nils Sandberg', 'Saga Lindqvist'],
    topics: ['Planting'],
    brochures: [
      {
        name: 'Trees in full size',
        description: 'The catalogue, with shade at noon',
        document: 'trees-in-full-size.pdf',
      },
    ],
    links: [
      { name: 'From seed to street', type: 'VideoUrl', path: 'videoSites/vimeo/sapling' },
      { name: 'The tree that we will plant', type: 'Link', path: 'pictures/stories/last-tree' },
    ],
  },
  Kantsten: {
    booth: 'A3',
    country: 'Denmark',
    profile:
      '<p>Second-hand kerbs. Kantsten lifts granite from roads that are being narrowed and lays it where pavements grow. Every stone comes with its former address.</p>',
    people: ['Rasmus Kjær'],
    topics: ['Paving'],
  },
  'Drizzle Works': {
    booth: 'B1',
    country: 'Ireland',
    profile:
      '<p>Rain gardens by the metre. Drizzle Works delivers planted troughs that fit between two parked cars and drink the roof of the house behind them.</p>',
    people: ['Maeve Tierney', 'Ronan Keane'],
    topics: ['Water', 'Planting'],
  },
  Murmur: {
    booth: 'B2',
    country: 'Türkiye',
    profile:
      '<p>Murmur measures how streets sound and lets you hear a design before it is built. Bring a plan, borrow headphones, change your mind.</p>',
    people: ['Elif Aydın', 'Emre Kaplan'],
    topics: ['Maps and software'],
  },
  'Long Bench': {
    booth: 'B3',
    country: 'Japan',
    profile:
      '<p>One bench, made well: the right height for knees of every age, arms where hands look for them, and a gap for a wheelchair or a friend.</p>',
    people: ['Kenji Fujita', 'Naoko Mori'],
    topics: ['Furniture and light'],
  },
  'Nightjar Lighting': {
    booth: 'B4',
    country: 'Denmark',
    profile: '<p>Lamps for people that bats can live with. Amber, low and asleep when nobody is there.</p>',
    people: ['Emil Skovgaard', 'Signe Toft'],
    topics: ['Furniture and light'],
  },
  'Last Mile First': {
    booth: 'C1',
    country: 'Netherlands',
    profile:
      '<p>Cargo bikes, riders and small depots for cities that would like their parcels without the vans. Test rides start at the crane on the hour.</p>',
    people: ['Bram Dekker', 'Lotte Mulder'],
    topics: ['Moving things'],
  },
  Crownwise: {
    booth: 'C2',
    country: 'Kenya',
    profile:
      '<p>Crownwise counts canopy from aerial pictures and tells you which street loses its shade next. Free for cities with fewer than 50,000 people.</p>',
    people: ['Makena Mutua'],
    topics: ['Maps and software', 'Planting'],
  },
  'Moss & Mortar': {
    booth: 'C3',
    country: 'Germany',
    profile:
      '<p>Green roofs for bus stops, bin sheds and kiosks. Light enough for old shelters, tough enough for football.</p>',
    people: ['Frieda Vogel', 'Lorenz Krause'],
    topics: ['Planting', 'Furniture and light'],
  },
  'Parklet Press': {
    booth: 'D1',
    country: 'France',
    profile:
      '<p>Books about streets for people who live in them. New this week: “Doors Closing” by Solène Perrin, signed at the stand after her talk.</p>',
    people: ['Margaux Lefort'],
    topics: ['For children'],
  },
  'Small Wheels': {
    booth: 'D2',
    country: 'Spain',
    profile:
      '<p>Everything that a play street needs, in one trailer: chalk, cones, skipping ropes and a sign that drivers respect.</p>',
    people: ['Alba Ferrer', 'Jordi Campos'],
    topics: ['For children', 'Moving things'],
  },
  Openkerb: {
    booth: 'D3',
    country: 'Ghana',
    profile:
      '<p>A map of what you may do at the edge of every road: stop, load, park, sell, sit. Open data, kept up to date by the people who paint the lines.</p>',
    people: ['Kojo Owusu'],
    topics: ['Maps and software', 'Moving things'],
  },
} satisfies Record<string, Company>;

/**
 * The thirteen names with a stand. Partners from `FRIENDS` are not among them, which keeps
 * `representativesOf` from being asked about somebody without a stand.
 */
export type CompanyName = keyof typeof COMPANIES;

/** Partners that have no stand of their own. */
const FRIENDS = {
  'Havnelund Foundation': {
    country: 'Denmark',
    profile:
      '<p>The Havnelund Foundation gives old harbours back to their cities. It pays for half of every student ticket at Kerb & Canopy, and for the soup.</p>',
    people: ['Tove Winther'],
  },
  'Nordlys Rail': {
    country: 'Sweden',
    profile: '<p>Night trains between eleven cities. Show your badge on board and breakfast is on us.</p>',
    people: ['Axel Nyberg'],
  },
} satisfies Record<string, Pick<Company, 'country' | 'profile' | 'people'>>;

/** Partners in the order of what they give. */
export const PARTNERS = [
  { heading: 'Canopy Partner', text: '#FFFFFF', ground: '#17443A', companies: ['Havnelund Foundation'] },
  {
    heading: 'Branch Partners',
    text: '#17443A',
    ground: '#CFE3B4',
    companies: ['Nordlys Rail', 'Lindqvist & Daughters'],
  },
  { heading: 'Root Partners', text: '#5B2E18', ground: '#F3E2D3', companies: ['Drizzle Works', 'Rootline'] },
] as const;

/**
 * Looks in both tables as if they were one. No name is in both; if one were, the entry in
 * `FRIENDS` would win, because it is spread last. The result may come from either table, so only
 * `country`, `profile` and `people` can be counted on, and a partner without a stand has no
 * `booth`. The entry is the one in the table and not a copy, so changing it would change it for
 * everybody.
 */
export const companyNamed = (name: CompanyName | keyof typeof FRIENDS) => ({ ...COMPANIES, ...FRIENDS })[name];

/**
 * Gives one person for each name, in the order of `people`, so whoever is in charge stays first. A
 * company from Ireland with two names gives two exhibitors from Ireland. The list is never empty,
 * since the type of `people` demands at least one name, and it is made anew on every call.
 */
export const representativesOf = (organization: CompanyName): Person[] =>
  COMPANIES[organization].people.map((name) => ({
    name,
    organization,
    country: COMPANIES[organization].country,
    position: 'At the stand',
    category: 'Exhibitor',
  }));
