import { getMessage } from '../../core/app';
import { shorten } from '../../core/shorten';
import type { Table } from '../../data/records/tables';

/**
 * What a table is called. Organisers name it, number it or do both, and each place has its own rule. Every text
 * that names a table comes from here.
 */

type Named = Pick<Table, 'Name' | 'Number'>;

const ROW_LENGTH = 20;

const withWord = (name: unknown) => `${getMessage('Table', 'Table')} ${name ?? ''}`.trimEnd();
const isNumeric = (name: string) => name.trim() !== '' && !Number.isNaN(Number(name));

/** In a row of the attendee's own tables, or of those to choose from. */
export const rowLabel = ({ Name, Number: number }: Named) =>
  Name && String(Name) !== String(number) ? shorten(String(Name), ROW_LENGTH) : withWord(number);

/** In the same row for somebody who came as a guest: a name that is only the number again stays as it is. */
export const guestRowLabel = ({ Name, Number: number }: Named) =>
  Name ? shorten(String(Name), ROW_LENGTH) : withWord(number);

/** The whole name: the title of a table's page. */
export function tableTitle({ Name, Number: number }: Named) {
  if (Name === null || Name === undefined) return withWord(number);
  return placeLabel(Name);
}

/** Where a person sits: the platform sends the table's name alone. */
export const placeLabel = (TableName: string) =>
  isNumeric(String(TableName)) ? withWord(TableName) : String(TableName);

/** "4 seats left". Organisers may seat more people at a table than it has seats for. */
export const freeSeats = ({ Available }: Pick<Table, 'Available'>) =>
  Available === 1
    ? `1 ${getMessage('SeatLeft', 'seat left')}`
    : `${Math.max(0, Available ?? 0)} ${getMessage('SeatsLower', 'seats')} ${getMessage('AvailableLower', 'left')}`;

/** One of several tables in a field. */
export const choiceLabel = ({ Name, Number: number }: Named) => Name ?? withWord(number);
