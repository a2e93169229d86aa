/*
 * Shows the agenda filter in a box and answers with what closed it. The values do not travel with
 * the answer: each keystroke or choice is written to the shared `fields` at once, so they outlive
 * the box and are read from there. The box takes its body from FilterFields, which draws from
 * `fields` and from the options that were handed in when the box was opened.
 */
import { getMessage } from '../../../core/app';
import type { MobileAppComponent } from '../../../core/records';
import * as IconHelper from '../../../core/theme/IconHelper';
import { type Box, showBox } from '../../../ui/layers/boxes';
import { fields } from './AgendaFilterHelper';
import { type FilterOptions, keepOffered } from './filterOptions';
import './FilterPopup.css';

const HEIGHT = 425;

/** Answers "apply", "clear" or "close". What stands in the fields stays there. */
export function showFilterPopup(component: MobileAppComponent, options: FilterOptions) {
  return showBox({
    title: component.Heading,
    icon: IconHelper.getIconCss(component.Icon) ?? undefined,
    css: 'notificationPopup filterPopup',
    maxHeight: HEIGHT,
    closeLabel: getMessage('Close', 'Close') ?? '',
    escapeButton: 'close',
    content: (box) => <FilterFields box={box} options={options} />,
    buttons: [
      { id: 'clear', text: getMessage('Clear', 'Clear') ?? '' },
      { id: 'apply', text: getMessage('Apply', 'Apply') ?? '', bold: true },
    ],
  }).answered;
}

function FilterFields({ box, options }: { box: Box; options: FilterOptions }) {
  const search = getMessage('Search', 'Search') ?? '';
  // The order here is the order on screen. `as const` keeps the names as literals, so that they
  // can index both the options and the values. A name without options gets no select at all.
  const selects = [
    { name: 'type', label: getMessage('Type', 'Type') },
    { name: 'track', label: getMessage('Track', 'Track') },
    { name: 'keyword', label: 'Keyword' },
    { name: 'searchDate', label: getMessage('Date', 'Date') },
    { name: 'time', label: getMessage('Time', 'Time') },
  ] as const;
  // Reading `.value` makes this component draw again after each change. A choice that is not
  // offered shows as "All": with track '#99#' and only '#3#' on offer, the select gets '', while
  // `fields` itself keeps '#99#'.
  const values = keepOffered(fields.value, options);
  const change = (name: string, value: string) => {
    // The object is copied, not changed in place, because a signal only tells its readers about a
    // new value. The copy also keeps what the other fields hold.
    fields.value = { ...fields.peek(), [name]: value };
  };

  return (
    <div class="filterFields">
      <input
        type="search"
        name="searchFilter"
        placeholder={search}
        aria-label={search}
        value={values.search}
        onInput={({ currentTarget }) => change('search', currentTarget.value)}
        onKeyUp={({ key }) => key === 'Enter' && box.press('apply')}
      />
      {selects
        .filter(({ name }) => options[name].length > 0)
        .map(({ name, label }) => (
          <label key={name} class="filterField">
            {label}
            <select
              name={`${name}Filter`}
              value={values[name]}
              onChange={({ currentTarget }) => change(name, currentTarget.value)}
            >
              <option value="">{getMessage('All', 'All')}</option>
              {options[name].map(({ text, value }) => (
                <option key={text + value} value={value}>
                  {text}
                </option>
              ))}
            </select>
          </label>
        ))}
    </div>
  );
}
