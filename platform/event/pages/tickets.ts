/*
 * Lists what attendees can buy for their guests, as one flat sequence of headings, tickets and a
 * picture. The helper ticket fills in the members that follow from a function, a fee and an
 * amount, rows puts the sequence together, and ticketRecords numbers it. Position matters, because
 * both the ids and the order come from it.
 */
import type { InAppPurchase } from '../../../src/data/records/content';
import type { EventCalendar } from '../EventCalendar';
import { agendaItemIdOf, idOf } from '../ids';

/** Two of the platform's payment statuses. */
export const TO_BE_PAID = 1;
/**
 * For tickets with an amount of 0, such as 'A place at the spade'.
 */
const NO_CHARGE = 0;

type Row = Omit<InAppPurchase, 'Id'>;

/**
 * An amount of 595 is displayed and has to be paid; 0 is hidden and costs nothing. The extra
 * members are spread last, so they can override the defaults, as the sapling's EUR does with DKK.
 * Two fees of one function share its FunctionId and differ in FunctionFeeTypeId.
 */
const ticket = (name: string, fee: string, Amount: number, more: Row): Row => ({
  FunctionId: agendaItemIdOf(name),
  FunctionName: name,
  FunctionFeeTypeId: idOf(`fee ${name} ${fee}`),
  FunctionFeeTypeName: fee,
  Amount,
  CurrencyCode: 'DKK',
  DisplayAmount: Amount > 0,
  PaymentStatus: Amount > 0 ? TO_BE_PAID : NO_CHARGE,
  ...more,
});

const WITH_NAMES = { RecordGuestNames: true, RecordGuestFirstName: true, RecordGuestLastName: true };

/**
 * Where a function has two fees, only the first row carries the name, address and details, so the
 * second has to follow it directly.
 */
const rows = (origin: string, calendar: EventCalendar): Row[] => [
  { Text: 'Bring somebody along', Label: 'Heading' },
  {
    Name: 'Dinner under the palms',
    Address: 'Glasshouse, Botanical Garden',
    Details: 'Four courses, and the bus there and back. The gate has a list, so we need every guest’s name.',
    ...ticket('Canopy Dinner', 'One seat', 595, {
      ...WITH_NAMES,
      RecordGuestEmail: true,
      DefaultGuestNameToContactName: true,
      MaximumTicketCount: 6,
    }),
  },
  ticket('Canopy Dinner', 'Team seat, from four', 495, {
    ...WITH_NAMES,
    RecordGuestTitle: true,
    RecordGuestPosition: true,
    RecordGuestOrganization: true,
    MinimumTicketCount: 4,
    MaximumTicketCount: 10,
  }),
  {
    Name: 'The last tree',
    Address: 'Quay',
    Details: 'Friends and children plant for nothing. The nursery sends its saplings anywhere in Europe.',
    ...ticket('Plant the Last Tree', 'A place at the spade', 0, { MaximumTicketCount: 4 }),
  },
  ticket('Plant the Last Tree', 'With a sapling sent home', 24.5, { CurrencyCode: 'EUR', MaximumTicketCount: 3 }),
  {
    Name: 'Welcome supper',
    Details: 'That was yesterday. Thank you for eating all the herring.',
    ...ticket('Welcome Supper on the Quay', 'Guest', 180, {
      MaximumTicketCount: 2,
      EventTimeZoneVisibleTo: calendar.moment(1, '1200'),
    }),
  },
  { Text: 'Where to collect them', Label: 'Heading' },
  { Label: 'Image', CdnUri: `${origin}/pictures/floor-plan`, DisplayLabel: 'Floor plan of Kornhallen', Alignment: 3 },
];

/**
 * The id depends on the index, so a row inserted in the middle changes the ids of those behind it.
 * Order counts from 1.
 */
export const ticketRecords = (origin: string, calendar: EventCalendar): InAppPurchase[] =>
  rows(origin, calendar).map((row, index) => ({ Id: idOf(`ticket row ${index}`), Order: index + 1, ...row }));
