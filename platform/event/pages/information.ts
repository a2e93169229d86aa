/*
 * Holds the fixed texts of the venue, practical, delegate and exhibitor pages, and turns a page
 * into numbered records. The details are HTML fragments that go into the records just as they are
 * written here. Three pages are constants, built when the module loads; the venue page is a
 * function, because the picture of its floor plan needs an origin. All four share one shape, so
 * informationRecords can take any of them.
 */
import { idOf } from '../ids';

/** Pages of fixed text: each is a list of headings with what stands under them. */
type Page = readonly (readonly [heading: string, details: string])[];

/**
 * The path begins with a slash, so the origin is expected without one at its end. The alt text
 * tells in words where the rooms lie and has to change together with the picture. The plan fills
 * the width it is given, up to 520 pixels.
 */
const floorPlan = (origin: string) =>
  `<p><img src="${origin}/pictures/floor-plan" alt="Floor plan: the Foyer with the entrance on the left, Grain Hall and Market Hall at the back, Courtyard, Greenhouse, Workshop and Silo on the right" style="width:100%;max-width:520px;border-radius:8px"></p>`;

/**
 * Each call builds the list anew for its origin. The floor plan brings its own paragraph, so it
 * stands between two closed ones: HTML does not allow a paragraph inside another.
 */
export const venuePage = (origin: string): Page => [
  [
    'Kornhallen',
    `<p>Kerb & Canopy takes place in a grain store from 1897, right on the harbour. Everything is on one floor except the Loft, and no two rooms are more than three minutes apart.</p>${floorPlan(origin)}<p><strong>Kornhallen</strong><br>Kajgade 12<br>2300 Copenhagen</p>`,
  ],
  [
    'On foot and by bicycle',
    '<p>Eleven minutes on foot from the metro station <strong>Islands Brygge</strong>: leave by the southern stairs and keep the water on your left.</p><p>There are 900 places in the bicycle park and pumps at the gate. You can <strong>borrow a bicycle</strong> at the door with your badge, for a morning or for all three days.</p>',
  ],
  [
    'By metro, bus and ferry',
    '<ul><li><strong>Metro M1</strong> to Islands Brygge, every three minutes, day and night</li><li><strong>Bus 14</strong> to Kajgade, the stop with the green roof</li><li><strong>Harbour ferry</strong> to Kornhallen, every ten minutes until 23:00</li></ul><p>Your badge is your ticket on all three, in zones 1 to 4.</p>',
  ],
  [
    'From the airport',
    '<p>Take the metro M2 towards Vanløse and change to M1 at Christianshavn. Allow 25 minutes. A taxi takes just as long and sees less of the sea.</p>',
  ],
  [
    'By car',
    '<p>Please don’t. If you have to, there are twelve spaces for blue badges beside the crane. Write to <a href="mailto:access@kerbcanopy.example.org">access@kerbcanopy.example.org</a> and one of them is yours.</p>',
  ],
];

/**
 * In phone links the number stands twice, without spaces in the address and grouped for reading in
 * the text, and both have to change together. The order here is what readers' records are numbered
 * by: Opening hours becomes 1, Lost and found 6.
 */
export const PRACTICAL_PAGE: Page = [
  [
    'Opening hours',
    '<table><tbody><tr><td><strong>Doors</strong></td><td>08:00 to 18:00</td></tr><tr><td><strong>Market Hall</strong></td><td>09:30 to 17:00</td></tr><tr><td><strong>Foyer Stage</strong></td><td>never closes</td></tr></tbody></table>',
  ],
  [
    'Accessibility',
    '<p>All rooms can be reached without steps. The lift to the Loft is beside the Foyer and holds a wheelchair and three friends.</p><ul><li>Hearing loops in the Grain Hall, the Loft and the Silo</li><li>Live captions in English for every keynote</li><li>Sign language on request: ask at the Foyer desk by noon of the day before</li><li>A quiet room with soft light behind the Greenhouse</li></ul><p>Helpers wear a <strong>yellow lanyard</strong>. They will also simply carry your coffee.</p>',
  ],
  [
    'Code of conduct',
    '<p>We would like everybody to go home with more friends than they came with.</p><ol><li>Listen as long as you speak.</li><li>Disagree with ideas, not with people.</li><li>Ask before you photograph, touch or explain.</li><li>Harassment of any kind ends your visit, whoever you are.</li></ol><p>If something is not right, speak to anyone with a yellow lanyard or call <a href="tel:+4570000112">+45 70 00 01 12</a>. Two people answer, day and night, and they believe you.</p>',
  ],
  [
    'Food',
    '<p>Lunch, soup and fruit are free with your badge. Everything is vegetarian, most of it is vegan, and every dish has a card with its allergens. Please bring your own bottle; the taps in the Courtyard taste of nothing, as they should.</p>',
  ],
  [
    'Children',
    '<p>Children are welcome in every room. From 09:00 to 17:00 the team of <em>Small Wheels</em> runs a play street in the Courtyard for ages three to eleven.</p>',
  ],
  ['Lost and found', '<p>Keys, scarves and one accordion are waiting at the Foyer desk.</p>'],
];

/**
 * The departure of Bus 14 at 18:30 is also told by an alert in messagesToAll.ts. The two are
 * separate strings, so a new time has to be entered in both.
 */
export const DELEGATE_PAGE: Page = [
  [
    'Wi-Fi',
    '<p>Network: <strong>Kornhallen</strong><br>Password: <strong>linden-avenue-1897</strong></p><p>The walls are thick. If the signal is weak, move towards a tree.</p>',
  ],
  [
    'Your evening tickets',
    '<p>The <strong>Welcome Supper</strong> is open to every badge. For the <strong>Canopy Dinner</strong> show the ticket in My Agenda at the gate of the Botanical Garden. Bus 14 leaves from the crane at 18:30 and returns at 22:30 and 23:15.</p>',
  ],
  [
    'Cloakroom and showers',
    '<p>Cyclists find showers and dry towels behind the Workshop; the door code is <strong>2468</strong>. Suitcases can stay in the cloakroom overnight.</p>',
  ],
  [
    'After the forum',
    '<p>Slides and recordings appear in the Library within a week. Your certificate of attendance arrives by email. For landscape architects it counts as 14 hours.</p>',
  ],
];

/**
 * Apostrophes in the texts are curly, as in the entry on waste, because a straight one would end
 * the single-quoted string.
 */
export const EXHIBITOR_PAGE: Page = [
  [
    'Moving in and out',
    '<table><tbody><tr><td><strong>In</strong></td><td>the day before, 12:00 to 20:00, gate C</td></tr><tr><td><strong>Out</strong></td><td>the last day, 15:30 to 19:00, gate C</td></tr></tbody></table><p>Vans may stop for 20 minutes. Cargo bikes may stay.</p>',
  ],
  [
    'Power and water',
    '<p>Each stand has two sockets with 500 watts. The orange ones are on all night; please keep them for plants and fridges. Water comes from the tap behind stand C3.</p>',
  ],
  ['Waste', '<p>There isn’t any, ideally. What you leave behind is weighed and returned to you by cargo bike.</p>'],
  [
    'Your contact',
    '<p>Karen Toft looks after the Market Hall: <a href="tel:+4570000118">+45 70 00 01 18</a> or the desk beside stand A1.</p>',
  ],
];

/**
 * Order is the position counted from 1, so an inserted entry renumbers those after it. The Id
 * rests on the heading alone: moving an entry leaves it as it was, rewording the heading does not.
 * Two entries with the same heading would hand idOf the same text, so headings have to differ
 * across pages as well. An empty page gives an empty list.
 */
export const informationRecords = (page: Page) =>
  page.map(([heading, details], index) => ({
    Id: idOf(`information ${heading}`),
    Heading: heading,
    Details: details,
    Order: index + 1,
  }));
