/*
 * Writes personal programmes from two sources. Entries taken from the programme are copies of
 * agenda items found by name; journeys, hotel nights and private meetings are made up by entry.
 * The other methods extend one of these with the details that its type needs, and fullProgramme
 * and shortProgramme choose which to include. The writer only reads the agenda and calendar it was
 * given, so it can write any number of programmes.
 */
import { logoOf } from '../companies/records';
import type { EventCalendar, EventDay } from '../EventCalendar';
import { contactIdOf, EVENT_ID, idOf } from '../ids';
import type { AgendaItem } from '../programme/agenda';
import { ACCOUNT_HOLDERS } from './accounts';
import { personRecord } from './Person';

const NO_AGENDA_ITEM = '00000000-0000-0000-0000-000000000000';

/** Writes what stands in one attendee's personal programme, one entry of a kind at a time. */
export class MyAgendaWriter {
  constructor(
    private readonly origin: string,
    private readonly calendar: EventCalendar,
    private readonly agenda: AgendaItem[],
  ) {}

  /** Every kind of entry that there is. */
  fullProgramme() {
    // hotel gives two entries and is therefore spread. The list isn't sorted by time, so the order
    // written here is the order returned.
    return [
      this.journey(),
      ...this.hotel(),
      this.fromProgramme('Doors, badges and the first coffee'),
      this.fromProgramme('Who Is the Street For?'),
      this.fromProgramme('Digging Where the Pipes Are'),
      this.markedTalk('Shade Before Signs'),
      this.fromProgramme('Nobody Should Have to Be Brave'),
      this.fromProgramme('Lunch, with a plant swap'),
      this.entry('Break', 'A quiet half hour', 'Behind the Greenhouse', 2, '1425', '1455'),
      this.meetingAtStand(),
      this.dinner(),
      this.ownTalk(),
      this.meetingWith('mateo', 3, '1315', '1330'),
    ];
  }

  /** A few sessions and one meeting. */
  shortProgramme(partner: keyof typeof ACCOUNT_HOLDERS) {
    // The meeting has the same day and time as the one in fullProgramme, so the two sides of it
    // agree.
    return [
      this.fromProgramme('Who Is the Street For?'),
      this.fromProgramme('The Sponge Crossroads'),
      this.meetingWith(partner, 3, '1315', '1330'),
    ];
  }

  /**
   * The common shape of entries that don't come from the programme, with one placeholder as
   * AgendaItemId. Times are four digits on a 24-hour clock. The id depends on the name alone, so
   * two entries in one programme need different names, even on different days.
   */
  private entry(type: string, name: string, place: string, day: EventDay, from: string, to: string) {
    return {
      Id: idOf(`my agenda ${name}`),
      AgendaItemId: NO_AGENDA_ITEM,
      EventId: EVENT_ID,
      AgendaType: type,
      Name: name,
      Location: place,
      Sort: 0,
      ...this.calendar.span(this.calendar.moment(day, from), this.calendar.moment(day, to)),
      Track: null,
      CheckInMethod: 'None',
      CheckOutMethod: 'None',
      IsMeetingHubScheduledMeeting: false,
    };
  }

  /**
   * The entry gets an id of its own, while AgendaItemId still points to the session. Id and Sort
   * have to follow the spread, or the item's own values would win. The whole item is attached once
   * more as the details.
   */
  private fromProgramme(name: string) {
    const item = this.find(name);
    return { ...item, Id: idOf(`my agenda ${name}`), Sort: 0, AgendaItemDetails: item };
  }

  /**
   * Names must match exactly. Throwing makes a renamed session show up at once, rather than as a
   * gap in somebody's programme.
   */
  private find(name: string) {
    const item = this.agenda.find((other) => other.Name === name);
    if (!item) throw new Error(`The programme has no "${name}".`);
    return item;
  }

  /**
   * Makes a favourite talk from a session. The details describe its first speaker, and the
   * session's own members are spread behind, so they win where both have one. A session with an
   * empty list of speakers still works: spreading undefined adds nothing.
   */
  private markedTalk(name: string) {
    const { SessionSpeakers, StartTime, EndTime, AgendaItemId, Overview, Details } = this.find(name);
    return {
      ...this.fromProgramme(name),
      AgendaType: 'PresentationFavorite',
      PresentationDetails: { ...SessionSpeakers[0], AgendaItemId, StartTime, EndTime, Overview, Details, Title: name },
    };
  }

  /**
   * Built with entry because the talk isn't looked up in the programme. The title stands in three
   * places, which have to change together.
   */
  private ownTalk() {
    return {
      ...this.entry('Presentation', 'Hedges as Neighbours', 'Poster wall, Market Hall', 3, '1115', '1125'),
      PresentationDetails: {
        Title: 'Hedges as Neighbours',
        PaperTitle: 'Hedges as Neighbours',
        Overview: 'Ten minutes beside your own poster. Bring the small secateurs.',
        Details: '<p>Pins and a stool are waiting at board P6.</p>',
      },
    };
  }

  private journey() {
    // Kept in a variable so that the travel details take their dates and arrival time from the
    // entry. Changing '0901' here moves the arrival in both places.
    const journey = this.entry('TravelBooking', 'Train to Copenhagen', '', 1, '0612', '0901');
    return {
      ...journey,
      TravelDetails: {
        DepaturePort: 'Aarhus Central',
        DepatureTerminal: 'Platform 3',
        DepatureDate: journey.DateString,
        ArrivePort: 'Copenhagen Central',
        ArriveTerminal: 'Platform 7',
        ArriveDate: journey.DateString,
        ArriveTime: journey.EndTime,
        Carrier: 'Nordlys Rail',
        Service: 'NR 24, coach 6, seat 41',
        BookingReference: 'LEAF24',
        AirlineReference: '',
        Itinerary: '<p>The bicycle has its own ticket. It travels in coach 1.</p>',
      },
    };
  }

  private hotel() {
    // Start and end are the same, since a booking marks the moment of arrival and not the stay.
    const booking = this.entry('HotelBooking', 'Hotel Linden', 'Hotel Linden', 1, '1500', '1500');
    // Made before the result because the booking's CheckoutDate comes from it. Moving the checkout
    // to another day keeps both in line.
    const checkout = this.entry('HotelCheckout', 'Check out of Hotel Linden', 'Hotel Linden', 3, '1000', '1000');
    return [
      {
        ...booking,
        AccommodationDetails: {
          CheckoutDate: checkout.DateString,
          AddressLineOne: 'Lindevej 8',
          City: 'Copenhagen',
          Postcode: '2300',
          Country: 'Denmark',
          HotelPhoneNumber: '+45 70 00 03 08',
          MapLink: 'https://www.openstreetmap.org/search?query=Amager%20Copenhagen',
          NumberOfRooms: 1,
          RoomType: 'Single room with a view of a tree',
          SharingWith: '',
          Itinerary: '<p>Breakfast from 06:30. Bicycles may sleep in the lobby.</p>',
        },
      },
      checkout,
    ];
  }

  private dinner() {
    // The texts come from the programme, so the dinner's details can't drift from its session;
    // only the booking itself is written here.
    const { Overview, Details } = this.find('Canopy Dinner');
    return {
      ...this.fromProgramme('Canopy Dinner'),
      FunctionDetails: {
        Overview,
        Details,
        Itinerary: '<ul><li>18:30 bus from the crane</li><li>19:00 doors</li><li>22:30 and 23:15 buses back</li></ul>',
        PaymentStatusDescription: 'Paid',
        PaymentStatus: 'Paid',
        NumberOfTickets: 3,
        FeeType: 'Dinner, vegetarian',
      },
    };
  }

  private meetingAtStand() {
    // The details repeat the entry's date and times, so they are read from it instead of being
    // worked out again.
    const meeting = this.entry('Meeting', 'Rootline', 'Stand A1', 2, '1640', '1655');
    return {
      ...meeting,
      MeetingDetails: {
        Id: idOf('meeting at Rootline'),
        ContactId: contactIdOf('Joost Hoekstra'),
        Name: 'Rootline',
        Details: 'Soil cells for a school yard',
        Exhibitor: true,
        Photo: logoOf(this.origin, 'Rootline'),
        DiaryName: '',
        MeetingType: 'Mutual Request',
        DateString: meeting.DateString,
        StartDateTimeUtc: meeting.StartDateTimeUtc,
        EndDateTimeUtc: meeting.EndDateTimeUtc,
      },
    };
  }

  /** A meeting that two attendees arranged themselves. */
  private meetingWith(partner: keyof typeof ACCOUNT_HOLDERS, day: EventDay, from: string, to: string) {
    // The partner has to be somebody with an account, which the key's type enforces. An ordinary
    // attendee won't do.
    const holder = ACCOUNT_HOLDERS[partner];
    const meeting = this.entry('Meeting', holder.name, 'Courtyard, under the lime tree', day, from, to);
    // The person's record comes first in the details, and its Id is that of the contact; the
    // meeting's own id is MeetingId. That one is made from a fixed text and not from the partner,
    // so both sides carry the same value, whereas the entry's Id differs because it contains the
    // partner's name.
    return {
      ...meeting,
      IsMeetingHubScheduledMeeting: true,
      ScheduledMeetingStartDateTimeUtc: meeting.StartDateTimeUtc,
      ScheduledMeetingEndDateTimeUtc: meeting.EndDateTimeUtc,
      MeetingDetails: {
        ...personRecord(this.origin, holder),
        MeetingId: idOf('meeting of Ida and Mateo'),
        ContactId: contactIdOf(holder.name),
        Name: holder.name,
        Details: holder.organization,
        Exhibitor: false,
        DiaryName: '',
        DateString: meeting.DateString,
        StartDateTimeUtc: meeting.StartDateTimeUtc,
      },
    };
  }
}
