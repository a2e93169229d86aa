/*
 * Holds the layouts for a hotel stay and for a journey, which MyAgendaDetail chooses by the
 * entry's kind. Both take the name from the entry and most other facts from the details for their
 * kind, which may be missing. A journey is drawn as two stops of the same form, departure and
 * arrival. References and names are shown as plain text, the itinerary as HTML.
 */
import { getMessage } from '../../../../core/app';
import { getAgendaDate, getFormattedDateString, getFormattedTime } from '../../../../core/time/EventDates';
import { Fact, Text } from '../../../../subjects/items/detailPieces';
import { WebsiteLink } from '../../../../subjects/people/WebsiteLink';
import { Times } from './EntryHeader';
import type { LayoutProps } from './LayoutProps';
import { PlainSection } from './PlainSection';

/** A hotel and a journey. Their days and times are those of their place. */

export function HotelLayout({ entry }: LayoutProps) {
  const { AccommodationDetails: stay } = entry;
  // State and postcode share a line: 'NSW' and '2000' become 'NSW 2000'. The postcode is only
  // shown together with a state.
  const town = [stay?.State && `${stay.State} ${stay.Postcode ?? ''}`, stay?.Country];
  // Missing parts are dropped, so that no blank lines appear: with only a city and a country, two
  // lines remain. The first address line is not among them, as it stands above with the map icon.
  const furtherLines = [stay?.AddressLineTwo, stay?.AddressLineThree, stay?.City, ...town].filter(Boolean);
  // The date and times of the entry tell of the arrival, and the line with the sign-out icon gives
  // the CheckoutDate from the stay. Phone and map link appear only where the record has them.
  return (
    <>
      <header class="header">
        <h2 class="agendaHeading">{entry.Name}</h2>
        <Fact icon="fas fa-calendar-alt">{getAgendaDate(entry)}</Fact>
        <Times entry={entry} />
        <Fact icon="fas fa-sign-out-alt">{getFormattedDateString(stay?.CheckoutDate ?? '')}</Fact>
        {stay?.AddressLineOne && <Fact icon="fas fa-map-marker-alt">{stay.AddressLineOne}</Fact>}
        {furtherLines.map((line) => (
          <p key={line} class="noAwesomeIcon">
            {line}
          </p>
        ))}
        {stay?.HotelPhoneNumber && (
          <Fact icon="fas fa-phone">
            <a href={`tel:${stay.HotelPhoneNumber}`}>{stay.HotelPhoneNumber}</a>
          </Fact>
        )}
        {stay?.MapLink && (
          <Fact icon="fas fa-map-marker-alt">
            <WebsiteLink address={stay.MapLink} />
          </Fact>
        )}
        <Fact icon="fas fa-ticket-alt">
          {stay?.NumberOfRooms} x {stay?.RoomType}
        </Fact>
      </header>
      <PlainSection title={getMessage('SharingWith')} text={stay?.SharingWith} />
      <Text title={getMessage('Itinerary')} html={stay?.Itinerary} />
    </>
  );
}

/**
 * The two stops take their times from different places: the departure from the entry's StartTime,
 * the arrival from the journey's ArriveTime. Both dates come from the journey, so an arrival on
 * the next day shows its own date.
 */
export function TravelLayout({ entry }: LayoutProps) {
  const { TravelDetails: journey } = entry;
  return (
    <>
      <header class="header">
        <h2 class="agendaHeading">{entry.Name}</h2>
      </header>
      <Stop
        title={getMessage('Departure')}
        port={journey?.DepaturePort}
        terminal={journey?.DepatureTerminal}
        date={journey?.DepatureDate}
        time={entry.StartTime}
      />
      <Stop
        title={getMessage('Arrival')}
        port={journey?.ArrivePort}
        terminal={journey?.ArriveTerminal}
        date={journey?.ArriveDate}
        time={journey?.ArriveTime}
      />
      <section>
        <h3 class="sectionTitle">{getMessage('Service')}</h3>
        <p>{journey?.Carrier}</p>
        <p>{journey?.Service}</p>
      </section>
      <PlainSection title={getMessage('BookingReference')} text={journey?.BookingReference} />
      <PlainSection title={getMessage('AirlineReference')} text={journey?.AirlineReference} />
      <Text title={getMessage('Itinerary')} html={journey?.Itinerary} />
    </>
  );
}

interface StopProps {
  title: string | null;
  port?: string | null;
  terminal?: string | null;
  /**
   * Day and time come separately, and the time is a text in the form that getFormattedTime reads,
   * as with StartTime.
   */
  date?: string | null;
  time?: string | null;
}

/**
 * One end of a journey. Port, terminal and time are each left out when missing, whereas the line
 * for the date is drawn in any case, with an empty text passed on for a missing date.
 */
function Stop({ title, port, terminal, date, time }: StopProps) {
  return (
    <section class="journeyStop">
      <h3 class="sectionTitle">{title}</h3>
      {port && <Fact icon="fas fa-map-marker-alt">{port}</Fact>}
      {terminal && (
        <p class="noAwesomeIcon">
          {getMessage('Terminal', 'Terminal')}: {terminal}
        </p>
      )}
      <Fact icon="fas fa-calendar-alt">{getFormattedDateString(date ?? '')}</Fact>
      {time && <Fact icon="far fa-clock">{getFormattedTime(time)}</Fact>}
    </section>
  );
}
