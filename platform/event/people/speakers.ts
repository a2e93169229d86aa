/**
 * Holds the speakers' details, keyed by full name, and derives from the keys the type of names
 * that other modules may ask for. `speakerCard` looks an entry up, hands position, organization
 * and country to `personRecord` together with the name, and adds the biography itself.
 * `speakerRecords` walks the keys in the order they are written here, so moving an entry moves
 * that speaker in its result. `satisfies` makes an entry that lacks a field, or has one more, a
 * compile error. The name stands in the key and is not repeated as a field.
 */
interface Speaker {
  /**
   * `speakerCard` spreads this, `organization` and `country` after `name` and `category`. A field
   * added here would reach `personRecord` the same way, and one called `name` or `category` would
   * replace the value set there. The text is free: 'City Treasurer, retired' holds a comma and is
   * still one position.
   */
  position: string;
  /**
   * Plain text, not markup: the ampersand in 'Lindqvist & Daughters' is written as itself, just as
   * in that firm's advert. The type is only `string`, so two spellings of one organization would
   * both compile.
   */
  organization: string;
  /**
   * The name in full, such as 'Netherlands' or 'Türkiye', not a code. Speakers may share a
   * country, as the three from Ireland do, so the key alone tells entries apart.
   */
  country: string;
  /**
   * `speakerCard` splits this off before it calls `personRecord`, which therefore never receives
   * the long text, and returns it as `Biography`. That field follows the spread record and so wins
   * over one of the same name. The texts stand in single quotes and use the curly apostrophe, as
   * in 'son’s': a straight one would end the string unless it were escaped.
   */
  biography: string;
}

/** By name. Their first names stand in `names.ts`, which says what they look like. */
export const SPEAKERS = {
  'Agnieszka Mazur': {
    position: 'Organiser',
    organization: 'Quiet Hour',
    country: 'Poland',
    biography:
      'Agnieszka closed the road outside her son’s school with two chairs and a washing line. Six years later 140 schools in Poland do the same every morning, with better equipment.',
  },
  'Beatriz Azevedo': {
    position: 'Heat Officer',
    organization: 'Recife Climate Office',
    country: 'Brazil',
    biography:
      'Beatriz plans the shade of a city of 1.6 million people. She carries a thermometer everywhere and will happily tell you how warm your chair is.',
  },
  'Bram Dekker': {
    position: 'Founder',
    organization: 'Last Mile First',
    country: 'Netherlands',
    biography:
      'Bram runs 60 cargo bikes and one very old van. He has measured how long couriers look for a place to stop, and what that costs everybody else.',
  },
  'Camille Garnier': {
    position: 'Soil Scientist',
    organization: 'Institut du Sol Vivant',
    country: 'France',
    biography:
      'Camille studies what lives under pavements. Her field kit holds a spade, a stethoscope and a jar of worms that have travelled to eleven countries.',
  },
  'Cormac Byrne': {
    position: 'Stonemason and Historian',
    organization: 'Kerbstone Archive',
    country: 'Ireland',
    biography:
      'Cormac has laid, lifted or photographed nine thousand kerbstones. He reads a street by its edges and can usually name the quarry.',
  },
  'Elif Aydın': {
    position: 'Sound Artist',
    organization: 'Murmur',
    country: 'Türkiye',
    biography:
      'Elif records streets before and after they change. Her archive holds four hundred hours of crossings, markets and one celebrated drain.',
  },
  'Emil Skovgaard': {
    position: 'Ecologist',
    organization: 'Nightjar Lighting',
    country: 'Denmark',
    biography:
      'Emil follows bats through cities and asks lamp makers to do the same. His amber lights line 80 kilometres of Danish cycle paths.',
  },
  'Femke Postma': {
    position: 'Street Engineer',
    organization: 'Studio Rood',
    country: 'Netherlands',
    biography:
      'Femke designs junctions where nobody has to be brave. She learned the trade from her grandfather, who painted the first red cycle lane in Groningen by hand.',
  },
  'Haruka Nakamura': {
    position: 'Play Researcher',
    organization: 'Institute for Street Play',
    country: 'Japan',
    biography:
      'Haruka watches children cross the road for a living. Her studies of the walk home from school changed the width of pavements in three prefectures.',
  },
  'Iker Ibarra': {
    position: 'Head of Public Space',
    organization: 'Vitoria Street Office',
    country: 'Spain',
    biography:
      'Iker took the cars out of an old town and was asked to put the benches closer together. He counts that as his best review.',
  },
  'Jeppe Winther': {
    position: 'Radio Host',
    organization: 'Radio Fortov',
    country: 'Denmark',
    biography:
      'Jeppe makes a weekly programme on one street at a time. He hosts the Long Conversation and has promised to sleep at some point.',
  },
  'Kenji Fujita': {
    position: 'Designer',
    organization: 'Long Bench',
    country: 'Japan',
    biography:
      'Kenji has designed one bench, forty-one times. Each version is tested by his neighbours, aged four to ninety-three.',
  },
  'Kwame Mensah': {
    position: 'Transport Planner',
    organization: 'Accra Walks',
    country: 'Ghana',
    biography:
      'Kwame plans for the eight in ten people in Accra who get about on foot. He was a bus conductor first, and says it was the better school.',
  },
  'Maren Holt': {
    position: 'City Gardener',
    organization: 'Harbour Parks',
    country: 'Denmark',
    biography:
      'Maren looks after 21,000 street trees and knows some of them by name. She opens Kerb & Canopy for the fifth time.',
  },
  'Meera Nair': {
    position: 'Night Planner',
    organization: 'After Dark Kochi',
    country: 'India',
    biography:
      'Meera asks who is on the street at two in the morning, and what they need. The answers are mostly light, toilets and somewhere to sit.',
  },
  'Niamh Doyle': {
    position: 'Barrister',
    organization: 'Right of Way Chambers',
    country: 'Ireland',
    biography:
      'Niamh has defended trees, benches and one skate ramp in court. She writes the column “Is This Pavement Legal?”',
  },
  'Nils Sandberg': {
    position: 'Arborist',
    organization: 'Lindqvist & Daughters',
    country: 'Sweden',
    biography:
      'Nils moves grown trees across cities at night, at walking pace. He has lost two in thirty years and remembers both.',
  },
  'Orla Kavanagh': {
    position: 'Director',
    organization: 'Level Street',
    country: 'Ireland',
    biography:
      'Orla uses a wheelchair and a stopwatch. Level Street times how long a journey takes with a pram, a stick or a chair, and publishes the difference.',
  },
  'Priya Deshpande': {
    position: 'Hydrologist',
    organization: 'Monsoon Lab',
    country: 'India',
    biography:
      'Priya teaches streets to hold their rain. Her sponge crossroads in Pune have taken four monsoons without closing.',
  },
  'Salma Benali': {
    position: 'Architect',
    organization: 'Atelier Ombre',
    country: 'Morocco',
    biography:
      'Salma builds shade: awnings, arcades, rows of orange trees. Her drawings begin with the sun at three in the afternoon.',
  },
  'Solène Perrin': {
    position: 'Tram Driver and Author',
    organization: 'Line 3',
    country: 'France',
    biography:
      'Solène has driven the same eleven kilometres for nineteen years. Her book “Doors Closing” is a portrait of a city through its stops.',
  },
  'Thiago Moreira': {
    position: 'Researcher',
    organization: 'Street Trade Observatory',
    country: 'Brazil',
    biography:
      'Thiago studies people who sell things on pavements. He believes that a street without a snack is only a corridor.',
  },
  'Ulrike Brandt': {
    position: 'City Treasurer, retired',
    organization: 'Long Ledger',
    country: 'Germany',
    biography:
      'Ulrike kept the books of a city for 26 years. She now shows others where in the budget a tree can hide until it has grown.',
  },
  'Valentina Restrepo': {
    position: 'Former Deputy Mayor',
    organization: 'School for Open Streets',
    country: 'Colombia',
    biography:
      'Valentina closed 60 kilometres of road every Sunday and was re-elected. She trains mayors who would like to try.',
  },
  'Wanjiru Kariuki': {
    position: 'Cartographer',
    organization: 'Nairobi Street Data Collective',
    country: 'Kenya',
    biography:
      'Wanjiru maps what timetables leave out: minibus stops, shortcuts, shade. Her maps are drawn by the people who use them.',
  },
  'Yaw Boateng': {
    position: 'Nursery Founder',
    organization: 'Ten Years Early',
    country: 'Ghana',
    biography:
      'Yaw grows street trees for a climate that has not arrived yet. His seedlings are named after the year in which they will be needed.',
  },
} satisfies Record<string, Speaker>;

/**
 * A union of the exact keys above. This works because the object is checked with `satisfies`;
 * annotated as `Record<string, Speaker>` it would have keys of type `string`, and a misspelt name
 * would compile. `Object.keys` still returns plain strings, hence the cast in `speakerRecords`.
 * The type checks nothing at run time: a name forced into it without an entry makes `speakerCard`
 * throw when it destructures `undefined`.
 */
export type SpeakerName = keyof typeof SPEAKERS;
