/*
 * Offers the tables that guests can move to, by way of a requested list or the drawn plan. Both
 * ways end in openTable, which pushes a TableInfoPage where the guests are chosen and the join is
 * sent. A tap on the plan brings just an id, so the table is first sought in the list's store. The
 * page leaves by itself once nobody is left to be moved.
 */
import { getMessage } from '../../../core/app';
import * as MessageBox from '../../../core/MessageBox';
import { tellFailure } from '../../../core/waiting/underMask';
import type { Table } from '../../../data/records/tables';
import { pullRefresh, pullRefreshUpdateTexts } from '../../../data/stores/pullRefresh';
import { Tables } from '../../../data/stores/stores';
import { Icon } from '../../../ui/Icon';
import { List } from '../../../ui/list/List';
import { usePageEntry } from '../../../ui/pages/Pages';
import type { OpenAllocation } from '../OpenAllocation';
import { ChoicePage } from '../pieces/ChoicePage';
import { useLeavingOnce } from '../pieces/useLeavingOnce';
import { TablePlanPage } from '../plan/TablePlanPage';
import { RequestedList, useRequestedList } from '../RequestedList';
import { guestsAt } from '../seats';
import { freeSeats, rowLabel } from '../tableNames';
import { TableInfoPage } from './TableInfoPage';
import './SelectTablePage.css';

interface Props {
  opened: OpenAllocation;
  /** The table that its guests are to leave, or null for guests who have none yet. */
  existingTableId: string | null;
}

/** The tables with free seats, as a list and on the function's drawn floor. */
export function SelectTablePage({ opened, existingTableId }: Props) {
  // The list, the plan and the leaving rule all work from this one opened, so a change of seats
  // made on a page above shows here too.
  const { component } = opened;
  // Kept so that onPlanTable can come back to exactly this page, whatever lies above it.
  const page = usePageEntry();
  const list = useRequestedList(opened, () => {
    // Read with peek, as the id is needed just for making the request and should not tie the page
    // to further changes here.
    const functionRegistrationId = opened.allocation.peek().FunctionRegistrationId;
    return new RequestedList(Tables, component.Id, { functionRegistrationId, existingTableId });
  });
  // Turns true when no guest is found at existingTableId any more. If the last guest of a table
  // has just moved away through TableInfoPage, the count is 0 and there is nothing left to choose
  // here.
  useLeavingOnce(opened, guestsAt(opened.allocation.value, existingTableId).length === 0);
  const title = existingTableId
    ? getMessage('ChangeTable', 'Change Table')
    : getMessage('SelectATable', 'Select a table');

  const openTable = (table: Table) =>
    opened.push(() => <TableInfoPage opened={opened} table={table} existingTableId={existingTableId} />);

  /** The plan shows tables to which the list may not have come yet. */
  async function onPlanTable(tableId: string) {
    const { stack } = opened.card;
    // Remembers which page was on top when the search began, for the comparison after the wait.
    const plan = stack.top;
    try {
      const table = await list.store.seek(tableId);
      // The attendee may have gone elsewhere while seek was waiting. Going on would pull them away
      // from the page they are on now, so the answer is dropped.
      if (stack.top !== plan) return;
      // The plan has to go before the table's page is pushed. The table then lies directly on the
      // list, and going back from it doesn't lead through the plan.
      stack.backTo(page);
      // A table drawn on the plan need not be among those offered. Then seek gives nothing, and
      // the attendee is told so on the list.
      if (table) openTable(table);
      else MessageBox.alert(title, getMessage('TableNotOffered', 'This table can’t be chosen. Please take another.'));
    } catch (error) {
      // When seek fails, backTo has not run, so the search itself takes nobody off the plan and
      // another table can be tapped.
      tellFailure({ what: 'Looking for a table', text: getMessage('UnableToLoadData', 'Unable to load data') }, error);
    }
  }

  function openPlan() {
    list.load(); // so that both know the same free seats
    opened.push(() => (
      <TablePlanPage componentId={component.Id} allocation={opened.allocation.value} onTableClick={onPlanTable} />
    ));
  }

  return (
    <ChoicePage opened={opened} title={title}>
      <div class="selectTable">
        <button type="button" class="viewTablePlan" onClick={openPlan}>
          <Icon css="fas fa-map bodyIcon" />
          <span>{getMessage('ViewTablePlan', 'View Table Plan')}</span>
          <Icon css="fas fa-angle-right rightArrow" />
        </button>
        <List
          source={list.store}
          row={TableRow}
          label={title}
          emptyText={list.emptyText(getMessage('NoTablesAvailable', 'No tables available'))}
          onTap={openTable}
          onRefresh={() => pullRefresh(list.store)}
          pullTexts={pullRefreshUpdateTexts(list.store.refreshed.value)}
        />
      </div>
    </ChoicePage>
  );
}

/**
 * Declared outside the page so that it stays the same component from one draw to the next.
 */
const TableRow = ({ item }: { item: Table }) => (
  <div class="tableRow">
    <span>
      <bdi class="attendeeHeading">{rowLabel(item)}</bdi> <span class="greyFont">({freeSeats(item)})</span>
    </span>
    <Icon css="fas fa-angle-right rightArrow" />
  </div>
);
