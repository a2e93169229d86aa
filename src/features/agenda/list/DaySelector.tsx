/*
 * Lets the attendee choose the day of the list, in one of two forms. Both work on `list.day`: the
 * tabs are handed it whole, the select reads and writes its value. So the choice lives in the list
 * and not in this component.
 */
import { getMessage } from '../../../core/app';
import { TabStrip } from '../../../ui/tabs/TabStrip';
import type { AgendaList } from './AgendaList';
import { dayLabel } from './days';
import './DaySelector.css';

const DAY_TAB = { tab: 'dateDataViewItemContainer', title: 'dateDataViewItem' };

/** Chooses the day: by tabs, or in a field that offers all days too, as the event prefers. */
export function DaySelector({ list }: { list: AgendaList }) {
  const days = list.days.value;
  const isDeviceTime = list.isDeviceTime.value;
  const label = getMessage('Date', 'Date') ?? '';
  if (list.hasTabs) {
    // Tabs get the short form of the label, the select below the longer one. The day itself is the
    // id in both.
    const tabs = days.map((day) => ({ id: day, title: dayLabel(day, isDeviceTime, 'short') }));
    return (
      <div class="dateDataView">
        <TabStrip tabs={tabs} active={list.day} label={label} css={DAY_TAB} />
      </div>
    );
  }
  return (
    <div class="dateFilter">
      <select
        name="dateFilter"
        aria-label={label}
        value={list.day.value}
        onChange={({ currentTarget }) => {
          // The first option writes the empty text, which stands for all dates.
          list.day.value = currentTarget.value;
        }}
      >
        <option value="">{getMessage('AllDates', 'All Dates')}</option>
        {days.map((day) => (
          <option key={day} value={day}>
            {dayLabel(day, isDeviceTime)}
          </option>
        ))}
      </select>
    </div>
  );
}
