import type { Signal } from '@preact/signals';
import type { ComponentChildren } from 'preact';
import { getMobileAppPreferences } from '../../core/event';
import { TabStrip } from '../../ui/tabs/TabStrip';
import './Selector.css';

interface Props {
  /** Events may know the field by it, such as "dateFilter". */
  name: string;
  label: string;
  options: readonly { value: string; text: string }[];
  /** The chosen option's value. */
  chosen: Signal<string>;
  /** Names the field's first choice, which is everything. Tabs have none. */
  allText?: string;
}

/** Every option has a tab, or one field offers them, as the event prefers. */
export const hasTabs = () => getMobileAppPreferences()?.SelectFieldOption === 'Slider';

/** Narrows the list under it: to a day, to a diary. */
export const Selector = (props: Props) => (hasTabs() ? <Strip {...props} /> : <SelectorField {...props} />);

const TAB = { tab: 'dateDataViewItemContainer', title: 'dateDataViewItem' };

function Strip({ label, options, chosen }: Props) {
  const tabs = options.map(({ value, text }) => ({ id: value, title: text }));
  return (
    <div class="dateDataView">
      <TabStrip tabs={tabs} active={chosen} label={label} css={TAB} />
    </div>
  );
}

interface FieldProps extends Props {
  /** For what has to be fetched first. */
  onChosen?(): unknown;
}

/** For a choice that is a field in every event. */
export function SelectorField({ name, label, options, chosen, allText, onChosen }: FieldProps) {
  return (
    <div class={`selectorField ${name}`}>
      <select
        name={name}
        aria-label={label}
        value={chosen.value}
        onChange={({ currentTarget }) => {
          chosen.value = currentTarget.value;
          onChosen?.();
        }}
      >
        {allText !== undefined && <option value="">{allText}</option>}
        {options.map(({ value, text }) => (
          <option key={value} value={value}>
            {text}
          </option>
        ))}
      </select>
    </div>
  );
}

/** Two selectors of one list: the fields stand side by side, the strips one above the other. */
export const Selectors = ({ children }: { children: ComponentChildren }) => <div class="selectors">{children}</div>;
