import { type Signal, signal } from '@preact/signals';
import type { ComponentChild } from 'preact';
import { getMessage } from '../../core/app';
import type { MobileAppComponent } from '../../core/records';
import * as IconHelper from '../../core/theme/IconHelper';
import { withoutIdleBlanks } from '../../data/stores/search';
import { type Box, showBox } from '../../ui/layers/boxes';
import { plainText } from '../../ui/Markup';
import { ScrollableTabPanel } from '../../ui/tabs/ScrollableTabPanel';
import { FilterFields } from './FilterFields';
import type { FilterField, FilterValues } from './fields';

type Fields<Name extends string> = readonly FilterField<Name>[];

/** Holds fields, or what keeps its own answers, such as a survey's questions. */
type FilterTab<Name extends string> = { title: string } & ({ fields: Fields<Name> } | { draw(): ComponentChild });

interface Settings<Name extends string> {
  /** Whose list is narrowed. Its icon and its heading stand above the fields. */
  component: MobileAppComponent;
  title?: string;
  /** Follows every key. Who gives a copy forgets what was typed when the popup is closed by its cross. */
  values: Signal<FilterValues<Name>>;
  content: Fields<Name> | { tabs: readonly FilterTab<Name>[] };
  /** In pixels at the usual text size, for a popup with tabs. */
  maxHeight?: number;
  /** The style class by which events know the popup. */
  css?: string;
}

/** Asks what a list is to be narrowed by. To apply the values, or to clear them, is the caller's. */
export async function showFilter<Name extends string>(settings: Settings<Name>) {
  const { component, title = component.Heading, values, content, maxHeight, css } = settings;
  const active = signal('0');

  const drawFields = (fields: Fields<Name>, box: Box) => (
    <FilterFields fields={fields} values={values} onEnter={() => box.press('apply')} />
  );
  function draw(box: Box) {
    if (!('tabs' in content)) return drawFields(content, box);
    const tabs = content.tabs.map((tab, index) => ({
      id: String(index),
      title: tab.title,
      draw: () => ('fields' in tab ? drawFields(tab.fields, box) : tab.draw()),
    }));
    return <ScrollableTabPanel tabs={tabs} active={active} label={plainText(title)} />;
  }

  const classes = ['notificationPopup', css, 'tabs' in content && 'tabbedFilter'];
  const { answered } = showBox({
    title,
    icon: IconHelper.getIconCss(component.Icon) ?? undefined,
    css: classes.filter(Boolean).join(' '),
    maxHeight,
    closeLabel: getMessage('Close', 'Close'),
    escapeButton: 'close',
    content: draw,
    buttons: [
      { id: 'clear', text: getMessage('Clear', 'Clear') },
      { id: 'apply', text: getMessage('Apply', 'Apply'), bold: true },
    ],
  });
  const answer = await answered;
  const fields = 'tabs' in content ? content.tabs.flatMap((tab) => ('fields' in tab ? tab.fields : [])) : content;
  values.value = asMeant(values.peek(), fields);
  return answer;
}

/** Phone keyboards add a blank after each word. What was chosen stays to the letter. */
function asMeant<Name extends string>(values: FilterValues<Name>, fields: Fields<Name>): FilterValues<Name> {
  const typed = fields.flatMap((field) => (field.kind === 'text' || field.kind === 'search' ? field.name : []));
  return { ...values, ...Object.fromEntries(typed.map((name) => [name, withoutIdleBlanks(values[name])])) };
}
