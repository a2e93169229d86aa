/*
 * Gives a form both a drop-down for its tables and a way to ask which one is meant. The form draws
 * the field and calls getTableId when it is sent.
 */
import { useState } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import * as MessageBox from '../../../core/MessageBox';
import type { Table } from '../../../data/records/tables';
import { choiceLabel } from '../tableNames';

/** Which of several tables is meant. One alone is no choice. */
export function useTableChoice(tables: readonly Table[]) {
  const [chosen, choose] = useState('');
  // A single table wins whatever was chosen before. Among several, the Id is compared as text
  // because a select's value is text. A choice that has since left the tables finds nothing and
  // counts as not made.
  const tableId = tables.length === 1 ? tables[0]?.Id : tables.find(({ Id }) => String(Id) === chosen)?.Id;

  /** Undefined when the attendee has been asked to choose first. */
  function getTableId() {
    if (tableId) return tableId;
    const text = getMessage('PleaseSelectATable', 'Please select a table');
    MessageBox.alert(getMessage('Error', 'Error'), text);
  }

  const label = getMessage('PleaseSelectTable', 'Please select a table');
  // False for a single table, which draws nothing, as getTableId already knows the answer.
  const field = tables.length > 1 && (
    <select
      name="tableLookup"
      aria-label={label}
      value={tableId ?? ''}
      onChange={({ currentTarget }) => choose(currentTarget.value)}
    >
      <option value="">{label}</option>
      {tables.map((table) => (
        <option key={table.Id} value={table.Id}>
          {choiceLabel(table)}
        </option>
      ))}
    </select>
  );
  return { field, getTableId };
}
