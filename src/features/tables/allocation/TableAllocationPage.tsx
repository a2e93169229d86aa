/*
 * Draws one function's seating page for an OpenAllocation, which is handed on to the seats, guests
 * and invitations below, so they share one state. The allocation and isOpen are read once at the
 * top through .value, which makes the page redraw when either changes. Who the attendee is and
 * whether the allocation is open decide which sections appear; the current tables and guests are
 * shown in either case.
 */
import { useEffect } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { getAgendaDate } from '../../../core/time/EventDates';
import type { TableAllocation } from '../../../data/records/tables';
import { Fact, Text } from '../../../subjects/items/detailPieces';
import { Page } from '../../../ui/pages/Pages';
import type { OpenAllocation } from '../OpenAllocation';
import { AttendeeSearchPage } from '../people/AttendeeSearchPage';
import { BusyButton } from '../pieces/ActionButton';
import { Row, Section } from '../pieces/Row';
import { whenOnline } from '../pieces/whenOnline';
import { CurrentTables } from './CurrentTables';
import { Guests } from './Guests';
import { Invitations } from './Invitations';
import { TimeAndPlace } from './TimeAndPlace';
import './TableAllocationPage.css';

interface Props {
  opened: OpenAllocation;
}

/** One function: where the attendee and their guests sit, and all that they can do about it. */
export function TableAllocationPage({ opened }: Props) {
  const allocation = opened.allocation.value;
  const isOpen = opened.isOpen.value;
  // The arrow hands back what followOwnDevices returns, and useEffect takes a returned function as
  // the cleanup for when the page goes or gets another opened. Braces around the call would lose
  // it.
  useEffect(() => opened.followOwnDevices(), [opened]);
  // A missing or null GuestOf counts as own; just true takes away the invitations and the search.
  const isOwn = allocation.GuestOf !== true;
  return (
    <Page title={allocation.Name ?? ''}>
      <article class="tableAllocation">
        {opened.isOutdated.value && <OutdatedNote opened={opened} />}
        <Header allocation={allocation} />
        <Text title={getMessage('Overview', 'Overview')} html={allocation.Overview} />
        <Text title={getMessage('Details', 'Details')} html={allocation.AdditionalInformation} />
        <CurrentTables opened={opened} isOpen={isOpen} />
        {isOpen && isOwn && <Invitations opened={opened} />}
        <Guests opened={opened} />
        {isOwn && <FindAttendees opened={opened} />}
      </article>
    </Page>
  );
}

/**
 * Its button is locked by isLoading, not by isChanging as the ActionButton is. The button calls
 * refresh detached from opened, so refresh must not rely on being called as a method.
 */
function OutdatedNote({ opened }: Props) {
  const text = 'We could not read the latest seats. This page may be out of date.';
  return (
    <div class="outdatedSeats" role="status">
      <p>{getMessage('SeatsMayBeOutOfDate', text)}</p>
      <BusyButton isBusy={opened.isLoading} isMinor onTap={opened.refresh}>
        {getMessage('Refresh', 'Refresh')}
      </BusyButton>
    </div>
  );
}

function Header({ allocation }: { allocation: TableAllocation }) {
  // Without a day the fact is left out, icon and all.
  const day = getAgendaDate(allocation);
  return (
    <header class="tableAllocation__header">
      <h2 class="agendaHeading">{allocation.Name}</h2>
      {day && <Fact icon="fas fa-calendar-alt">{day}</Fact>}
      <TimeAndPlace allocation={allocation} />
    </header>
  );
}

function FindAttendees({ opened }: Props) {
  const refusal = getMessage('UnableToSearchAttendeesWhileOffline', 'You need to be online to search for attendees');
  // Runs after whenOnline has checked the connection at the moment of the tap; offline, the
  // refusal is shown and no page is pushed.
  const search = () => opened.push(() => <AttendeeSearchPage opened={opened} type="search" />);
  return (
    <Section title={getMessage('FindAttendeesCaps', 'FIND ATTENDEES')}>
      <Row onTap={() => whenOnline(refusal, search)}>{getMessage('SearchForAttendees', 'Search for attendees')}</Row>
    </Section>
  );
}
