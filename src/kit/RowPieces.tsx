/*
 * Shows what consists of rows: a long list, selectors, the tools of a session and the event's
 * components. Only the components come from the configuration; the rest is sample data, made when
 * the module loads. The chosen day and diary are signals at module level, shared by the two kinds
 * of selector, while the opened tool is state of its own component.
 */
import { signal } from '@preact/signals';
import { useState } from 'preact/hooks';
import type { MobileAppConfiguration } from '../core/records';
import { entriesOf } from '../navigation/entries/entries';
import { HomeList } from '../navigation/home/HomeList';
import { Selector, SelectorField, Selectors } from '../subjects/selectors/Selector';
import { type ToolEntry, ToolHeader, ToolsList } from '../subjects/tools/ToolsList';
import { List } from '../ui/list/List';
import type { ListSource } from '../ui/list/lines';
import { Piece, State } from './Piece';

/**
 * Enough rows to see the look of the home list without filling the page.
 */
const SHOWN_ENTRIES = 4;

export function RowPieces({ configuration }: { configuration: MobileAppConfiguration }) {
  // The condition lets each entry through, so nothing is held back before the first four are
  // taken. An event with fewer entries just shows fewer.
  const entries = entriesOf(configuration, () => true).slice(0, SHOWN_ENTRIES);
  return (
    <>
      <Piece name="List" from="ui/list/List" purpose="Rows of any height and number, under headings. Pull to refresh.">
        <State name="Two thousand rows">
          <div class="kitFrame">
            <List
              source={TREES}
              label="Trees"
              row={TreeRow}
              pullTexts={PULL_TEXTS}
              onRefresh={refresh}
              onTap={() => {}}
            />
          </div>
        </State>
      </Piece>
      <Piece
        name="Selector"
        from="subjects/selectors/Selector"
        purpose="Narrows the list under it, by tabs or in a field, as the event prefers. DaySelector is one."
      >
        <State name="A day and a diary">
          <Selectors>
            <Selector name="dateFilter" label="Date" options={DAYS} chosen={day} allText="All Dates" />
            <Selector name="diaryFilter" label="Diary" options={DIARIES} chosen={diary} />
          </Selectors>
        </State>
        <State name="Fields in every event">
          <Selectors>
            <SelectorField name="dateFilter" label="Date" options={DAYS} chosen={day} allText="All Dates" />
            <SelectorField name="diaryFilter" label="Diary" options={DIARIES} chosen={diary} />
          </Selectors>
        </State>
      </Piece>
      <Piece name="ToolsList" from="subjects/tools/ToolsList" purpose="What can be opened from a session or a stand.">
        <Tools />
      </Piece>
      <Piece name="HomeList" from="navigation/home/HomeList" purpose="The event's components, one to a row.">
        <State name="Some of this event">
          <HomeList entries={entries} configuration={configuration} onOpen={() => {}} />
        </State>
      </Piece>
    </>
  );
}

/**
 * The text is also the value, so a signal can hold the text itself. It has to stand above the
 * lists that call it, as they are built while the module loads.
 */
const optionsOf = (texts: string[]) => texts.map((text) => ({ value: text, text }));
const DAYS = optionsOf(['Today', 'Tomorrow', 'Sat May 16']);
const DIARIES = optionsOf(['Front desk', 'Tree doctor']);
/**
 * Must be one of the values in DAYS. Selector and SelectorField are given this same signal, so a
 * choice in one appears in the other.
 */
const day = signal('Today');
const diary = signal('Front desk');

/**
 * The row's type is the list's own affair: List learns how to draw it from `row` and how to tell
 * rows apart from `keyOf`.
 */
interface Tree {
  name: string;
  place: string;
}

const KINDS = ['Ash', 'Birch', 'Cherry', 'Elm'];
/**
 * With four kinds this makes the two thousand rows that the caption promises.
 */
const TREES_OF_A_KIND = 500;

/**
 * Headings and rows are built once, not at each render. Index 0 under Ash gives "Ash 1" at "Number
 * 1, north side", and index 499 gives "Ash 500" at "Number 999, north side", since one side of a
 * street has the odd numbers.
 */
const TREES: ListSource<Tree> = {
  groups: signal(
    KINDS.map((heading) => ({
      heading,
      items: Array.from({ length: TREES_OF_A_KIND }, (_, index) => ({
        name: `${heading} ${index + 1}`,
        place: `Number ${index * 2 + 1}, north side`,
      })),
    })),
  ),
  question: signal(''),
  // Names are unique because they join the kind and its number.
  keyOf: ({ name }) => name,
};

function TreeRow({ item }: { item: Tree }) {
  return (
    <>
      <div class="agendaHeading">{item.name}</div>
      <div class="greyFont">{item.place}</div>
    </>
  );
}

const PULL_TEXTS = { pull: 'Pull', release: 'Release', loading: 'Loading', loaded: 'Loaded', lastUpdated: '' };
/**
 * Long enough to see the loading text after a pull, in milliseconds.
 */
const REFRESH_MS = 1000;

/**
 * Nothing is fetched. setTimeout passes its third argument on to `resolve`, so the promise yields
 * true after a second, and it never rejects.
 */
const refresh = () => new Promise<boolean>((resolve) => setTimeout(resolve, REFRESH_MS, true));

/**
 * Fills in what the samples have in common, so that the list below only names what differs.
 */
const tool = (name: string, iconCssClass: string, type: string): ToolEntry => ({
  name,
  iconCssClass,
  type,
  container: '',
  showIndicator: true,
});

/**
 * Has a name of its own because it is both the last tool of the list and the one whose header is
 * shown at first.
 */
const HANDOUTS = tool('Handouts', 'fas fa-file-alt', 'Handouts');
const TOOLS = [
  tool('Check-in', 'fas fa-map-marker-check', 'CheckIn'),
  tool('Live poll', 'fas fa-chart-bar', 'LivePoll'),
  tool('Ask a question', 'fas fa-comments-alt', 'LiveQuestion'),
  HANDOUTS,
];

/**
 * A tap in the list puts that tool into the header below. There is no tool page to leave here, so
 * going back returns the header to Handouts.
 */
function Tools() {
  const [opened, setOpened] = useState(HANDOUTS);
  return (
    <>
      <State name="The list, with a poll that runs">
        <ToolsList tools={TOOLS} onOpen={setOpened} />
      </State>
      <State name="The header of an opened tool">
        <ToolHeader tool={opened} onBack={() => setOpened(HANDOUTS)} />
      </State>
    </>
  );
}
