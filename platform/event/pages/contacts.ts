/*
 * Produces the records of the help page from a list of rows. Each row states only the members it
 * needs, and the exported function completes it with defaults, an id and a position. The origin is
 * passed in because the floor plan and one document are addressed below it.
 */
import { idOf } from '../ids';

/** Rows of the help page. A row with a `Text` shows nothing else. */
const rows = (origin: string): Record<string, string | number>[] => [
  { Text: 'At any hour', Label: 'Heading' },
  {
    Name: 'Emergency',
    Telephone: '112',
    Details: 'Police, fire and ambulance. Say “Kornhallen, gate A”; somebody will wait for them there.',
    Type: 'Url',
    Url: 'tel:112',
  },
  {
    Name: 'Yellow Lanyard Line',
    Telephone: '+45 70 00 01 12',
    Details: 'For anything that does not feel right, and for first aid.',
    Type: 'Url',
    Url: 'tel:+4570000112',
  },
  { Text: 'During the day', Label: 'Heading' },
  {
    Name: 'Foyer Desk',
    Telephone: '+45 70 00 01 10',
    Details: 'Badges, tickets, lost things, found things. Open from 08:00 to 18:00.',
    Type: 'Url',
    Url: 'tel:+4570000110',
  },
  {
    Name: 'Speaker Desk',
    Details: 'Beside the Loft stairs. Please come by an hour before your talk; there is cake.',
  },
  { Text: 'Find us', Label: 'Heading' },
  { Label: 'Image', CdnUri: `${origin}/pictures/floor-plan`, DisplayLabel: 'Floor plan of Kornhallen', Alignment: 3 },
  {
    Name: 'Kornhallen',
    Address: 'Kajgade 12, 2300 Copenhagen',
    Details: 'Metro Islands Brygge, bus 14 or the harbour ferry.',
    Type: 'Map',
    Url: 'Kajgade 12, 2300 Copenhagen',
  },
  {
    Name: 'By bicycle',
    Details: 'The quiet way along the harbour, in your own map app.',
    Type: 'MapLink',
    Url: 'https://www.openstreetmap.org/search?query=Islands%20Brygge',
  },
  { Text: 'To read', Label: 'Heading' },
  {
    Name: 'The trees around the hall',
    Details: 'All twenty-four, and why they were chosen.',
    Type: 'Document',
    Url: `${origin}/documents/twenty-four-trees.pdf`,
  },
];

/**
 * The row is spread over the defaults, so its own members win. Id and Order follow the position:
 * the first row is 'contact row 0' with Order 1. Inserting a row therefore shifts the ids of the
 * rows after it.
 */
export const contactRecords = (origin: string) =>
  rows(origin).map((row, index) => ({
    Id: idOf(`contact row ${index}`),
    Name: '',
    Address: '',
    Telephone: '',
    Url: '',
    Details: '',
    Type: '',
    Text: '',
    Label: '',
    Order: index + 1,
    ...row,
  }));
