/*
 * Offers the days of a DayChoice as tabs with short dates or as a field with long ones, and hands
 * over its signal, so that a pick is written straight into the choice.
 */
import { getMessage } from '../../core/app';
import type { DayChoice } from './DayChoice';
import { dayLabel } from './days';
import { hasTabs, Selector } from './Selector';

/** Chooses the day that a list shows. */
export function DaySelector({ choice: { days, chosen } }: { choice: DayChoice }) {
  const form = hasTabs() ? 'short' : 'long';
  return (
    <Selector
      name="dateFilter"
      label={getMessage('Date', 'Date')}
      options={days.value.map((day) => ({ value: day, text: dayLabel(day, form) }))}
      chosen={chosen}
      allText={getMessage('AllDates', 'All Dates')}
    />
  );
}
