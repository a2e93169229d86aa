/*
 * Draws a filter's inputs from their descriptions and writes each edit straight into one shared
 * signal, so the fields hold no copy of their own. Drawing reads the signal through `.value`,
 * which redraws the fields when it changes; the handlers read it through `peek` and put a new
 * object in its place. Enter in a text field is passed up to whoever applies the filter.
 */
import type { Signal } from '@preact/signals';
import { useId } from 'preact/hooks';
import { getMessage } from '../../core/app';
import {
  type ChoiceField,
  type FilterField,
  type FilterValues,
  type TextField,
  TICKED,
  type TicksField,
} from './fields';
import './FilterFields.css';

interface Props {
  fields: readonly FilterField[];
  values: Signal<FilterValues>;
  onEnter(): void;
}

export function FilterFields({ fields, values, onEnter }: Props) {
  return (
    <div class="filterFields">
      {fields.map((field) => {
        // A field of ticks has no name of its own, so its label is the key and must differ from
        // its siblings' keys.
        if (field.kind === 'ticks') return <Ticks key={field.label} field={field} values={values} />;
        if (field.kind === 'choice') return <Choice key={field.name} field={field} values={values} />;
        return <Text key={field.name} field={field} values={values} onEnter={onEnter} />;
      })}
    </div>
  );
}

interface FieldProps<Field> extends Pick<Props, 'values'> {
  field: Field;
}

/**
 * A signal notices a new object but not a changed member, hence the copy on input. From { a: 'x'
 * }, typing "y" into b gives { a: 'x', b: 'y' }.
 */
function bind(values: Props['values'], name: string) {
  return {
    name: `${name}Filter`,
    value: values.value[name] ?? '',
    onInput({ currentTarget }: { currentTarget: { value: string } }) {
      values.value = { ...values.peek(), [name]: currentTarget.value };
    },
  };
}

function Text({ field: { kind, name, label }, values, onEnter }: FieldProps<TextField> & Pick<Props, 'onEnter'>) {
  const onKeyDown = (event: KeyboardEvent) => {
    // While an input method composes a word, Enter accepts the word and must not apply the filter.
    if (event.key !== 'Enter' || event.isComposing) return;
    event.preventDefault(); // or the same key would press the button that gets the focus back
    onEnter();
  };
  const bound = { ...bind(values, name), onKeyDown };
  if (kind === 'search') return <input type="search" placeholder={label} aria-label={label} {...bound} />;
  return (
    <label class="filterField filterField--text">
      {label}
      <input {...bound} />
    </label>
  );
}

function Choice({ field, values }: FieldProps<ChoiceField>) {
  const { name, label, options, emptyText = getMessage('All', 'All') } = field;
  // The value is taken out of the spread because the select must first check it against its
  // options.
  const { value, ...bound } = bind(values, name);
  if (options.length === 0) return null;
  // A value that no option has, such as 'gone' among only 'DK ', shows as the empty choice. The
  // signal keeps 'gone' until the attendee picks something.
  const isOffered = options.some((option) => option.value === value);
  return (
    <label class="filterField">
      {label}
      <select {...bound} value={isOffered ? value : ''}>
        <option value="">{emptyText}</option>
        {options.map((option) => (
          <option key={option.text + option.value} value={option.value}>
            {option.text}
          </option>
        ))}
      </select>
    </label>
  );
}

function Ticks({ field: { label, boxes }, values }: FieldProps<TicksField>) {
  const id = useId();
  // The first box decides the layout: without a label it is drawn alone beside the field's label,
  // and boxes after it aren't drawn.
  const [first] = boxes;
  if (first && !first.label) {
    return (
      <label class="filterField filterTick">
        {label}
        <input type="checkbox" {...bindTick(values, first.name)} />
      </label>
    );
  }
  return (
    <fieldset class="filterField filterTicks" aria-labelledby={id}>
      <span id={id}>{label}</span>
      <div class="filterTicks__boxes">
        {boxes.map((box) => (
          <label key={box.name}>
            <input type="checkbox" {...bindTick(values, box.name)} />
            {box.label}
          </label>
        ))}
      </div>
    </fieldset>
  );
}

/**
 * Unticking stores the empty text instead of removing the name, which `isSet` counts as nothing
 * asked.
 */
const bindTick = (values: Props['values'], name: string) => ({
  name,
  checked: values.value[name] === TICKED,
  onChange({ currentTarget }: { currentTarget: { checked: boolean } }) {
    values.value = { ...values.peek(), [name]: currentTarget.checked ? TICKED : '' };
  },
});
