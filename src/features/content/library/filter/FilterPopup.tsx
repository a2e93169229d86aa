/*
 * Lets the attendee edit the shared filter in a popup. onFilter copies the filter into a signal of
 * its own, the fields write into that copy at every input, and the answer of the box decides what
 * becomes of it: apply publishes the copy, clear empties the shared filter, and any other answer
 * drops the copy. Which fields appear, and in which order, comes from fieldsOf for the gallery at
 * hand.
 */
import { type Signal, signal } from '@preact/signals';
import { getMessage } from '../../../../core/app';
import * as IconHelper from '../../../../core/theme/IconHelper';
import { showBox } from '../../../../ui/layers/boxes';
import type { GalleryComponent, GalleryName } from '../galleries';
import { type FilterField, fieldsOf, filter, type ResourceGalleryFilter } from './ResourceGalleryFilter';
import './FilterPopup.css';

const HEIGHT = 600;

/** Shows the fields of one gallery. Those of the others keep their values, unless the attendee clears all. */
export async function onFilter(component: GalleryComponent, gallery: GalleryName) {
  // Starts from the filter in force, so values of other galleries' fields travel through the copy
  // and survive Apply. The fields replace this object rather than change it, so the shared filter
  // stays untouched until then.
  const values = signal(filter.peek());
  const choices = { theme: component.ThemeSubThemes ?? [], keyword: component.Keywords ?? [] };
  const answer = await showBox({
    title: getMessage('Filter', 'Filter'),
    icon: IconHelper.getIconCss(component.Icon) ?? undefined,
    css: 'notificationPopup',
    maxHeight: HEIGHT,
    closeLabel: getMessage('Close', 'Close'),
    escapeButton: 'close',
    // Theme and keyword become lists of choices, the other fields free text. Enter in a text field
    // presses Apply through the box.
    content: (box) => (
      <div class="galleryFilter">
        {fieldsOf(gallery).map((field) =>
          field === 'theme' || field === 'keyword' ? (
            <Select key={field} field={field} values={values} choices={choices[field]} />
          ) : (
            <TextField key={field} field={field} values={values} onEnter={() => box.press('apply')} />
          ),
        )}
      </div>
    ),
    buttons: [
      { id: 'clear', text: getMessage('Clear', 'Clear') },
      { id: 'apply', text: getMessage('Apply', 'Apply'), bold: true },
    ],
  }).answered;
  if (answer === 'apply') filter.value = values.peek();
  // The empty object also drops the values of fields that this popup did not show.
  if (answer === 'clear') filter.value = {};
}

const LABELS: Record<FilterField, [key: string, text: string]> = {
  search: ['Search', 'Search'],
  theme: ['Theme', 'Theme'],
  keyword: ['Keyword', 'Keyword'],
  presentationTitle: ['PresentationTitle', 'Presentation Title'],
  firstName: ['FirstName', 'First Name'],
  lastName: ['LastName', 'Last Name'],
  organization: ['Organization', 'Organization'],
  bio: ['Biography', 'Biography'],
};

interface FieldProps {
  field: FilterField;
  values: Signal<ResourceGalleryFilter>;
}

/**
 * Has to be called while rendering: reading values.value subscribes the component, which then
 * redraws the control after an input. An unset field shows as an empty string.
 */
const bind = ({ field, values }: FieldProps) => ({
  name: `${field}Filter`,
  value: values.value[field] ?? '',
  onInput({ currentTarget }: { currentTarget: { value: string } }) {
    // A new object is needed, since a signal tells its readers nothing when it is given the same
    // object again.
    values.value = { ...values.peek(), [field]: currentTarget.value };
  },
});

function TextField({ onEnter, ...props }: FieldProps & { onEnter(): void }) {
  const label = getMessage(...LABELS[props.field]);
  const onKeyDown = (event: KeyboardEvent) => {
    // While an input method composes a character, Enter confirms the composition and must not
    // apply the filter.
    if (event.key !== 'Enter' || event.isComposing) return;
    event.preventDefault(); // or the same key would press the button that gets the focus back
    onEnter();
  };
  if (props.field === 'search') {
    return <input type="search" placeholder={label} aria-label={label} onKeyDown={onKeyDown} {...bind(props)} />;
  }
  return (
    <label>
      {label}
      <input onKeyDown={onKeyDown} {...bind(props)} />
    </label>
  );
}

function Select({ choices, ...props }: FieldProps & { choices: string[] }) {
  // What was chosen in another library narrows this one too, so it has to be seen here.
  const offered = [...new Set([...choices, props.values.peek()[props.field]])].filter(Boolean);
  // Without choices and without a value there is nothing to pick, so the label goes too.
  if (offered.length === 0) return null;
  return (
    <label>
      {getMessage(...LABELS[props.field])}
      <select {...bind(props)}>
        <option value="">{getMessage('All', 'All')}</option>
        {offered.map((choice) => (
          <option key={choice} value={choice}>
            {choice}
          </option>
        ))}
      </select>
    </label>
  );
}
