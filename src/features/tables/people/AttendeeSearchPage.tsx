/*
 * Lists the people registered for a function and opens a RegistrantPage for the one tapped. The
 * same page serves the plain search and the search for somebody to invite: the type goes along
 * with the request and picks the title. Typed text goes to the requested list, whose store feeds
 * the rows, so nothing is filtered here.
 */
import { useCallback } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import type { TableAllocationAttendee } from '../../../data/records/tables';
import { pullRefresh, pullRefreshUpdateTexts } from '../../../data/stores/pullRefresh';
import { TableAllocationAttendees } from '../../../data/stores/stores';
import { SearchField } from '../../../subjects/lists/SearchField';
import { PersonRow } from '../../../subjects/people/Person';
import { List } from '../../../ui/list/List';
import { Page } from '../../../ui/pages/Pages';
import type { OpenAllocation } from '../OpenAllocation';
import { SeatLabel } from '../pieces/Label';
import { withCompany } from '../pieces/people';
import { RequestedList, useRequestedList } from '../RequestedList';
import { placeLabel } from '../tableNames';
import { RegistrantPage } from './RegistrantPage';
import './AttendeeSearchPage.css';

/** "invite" offers those who have no seat. */
interface Props {
  opened: OpenAllocation;
  /**
   * Sent as it is with the request, so these words are also values that the other side reads.
   */
  type: 'invite' | 'search';
}

/** The others who are registered for the function. */
export function AttendeeSearchPage({ opened, type }: Props) {
  const { component } = opened;
  const list = useRequestedList(opened, () => {
    // The allocation is peeked at, not followed: the two ids describe the request, and a later
    // change of seats needn't redraw this page on their account.
    const { AgendaItemId: functionId, FunctionRegistrationId: functionRegistrationId } = opened.allocation.peek();
    return new RequestedList(TableAllocationAttendees, component.Id, { functionId, functionRegistrationId, type });
  });
  const title = type === 'invite' ? getMessage('Invitations', 'Invitations') : getMessage('Search', 'Search');
  // Photos need an explicit true; a missing setting leaves them out.
  const hasPhotos = component.ShowPhotos === true;
  // A row is a component, and Preact takes a new function for a different component. Without
  // useCallback each redraw of the page could build all rows afresh; now that happens just when
  // hasPhotos changes.
  const row = useCallback(
    ({ item }: { item: TableAllocationAttendee }) => <RegistrantRow registrant={item} photo={hasPhotos} />,
    [hasPhotos],
  );
  return (
    <Page title={title}>
      <div class="attendeeSearchContainer">
        <SearchField placeholder={getMessage('Search', 'Search')} onSearch={(text) => list.search(text)} />
        <List
          source={list.store}
          row={row}
          label={title}
          emptyText={list.emptyText('No matching records found')}
          onTap={(registrant) => opened.push(() => <RegistrantPage opened={opened} registrant={registrant} />)}
          onRefresh={() => pullRefresh(list.store)}
          pullTexts={pullRefreshUpdateTexts(list.store.refreshed.value)}
        />
      </div>
    </Page>
  );
}

/**
 * The && passes a missing or empty TableName on untouched, so placeLabel is called for real names
 * alone and SeatLabel can show the person as available. The name carries the number of guests, so
 * LastName "Holm" with 3 guests reads "Holm + 3".
 */
const RegistrantRow = ({ registrant, photo }: { registrant: TableAllocationAttendee; photo: boolean }) => (
  <PersonRow person={withCompany(registrant)} photo={photo} arrow>
    <SeatLabel place={registrant.TableName && placeLabel(registrant.TableName)} />
  </PersonRow>
);
