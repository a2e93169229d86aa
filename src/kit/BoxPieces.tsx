/*
 * Shows the app's message boxes, a box with longer content and a filter, each behind a button that
 * opens the real thing. The buttons call MessageBox directly or go through the small functions
 * further down, which put together the sample content. What the visitor answers is not used here.
 * Only the filter has state that outlives its box: a signal at module level.
 */
import { signal } from '@preact/signals';
import * as MessageBox from '../core/MessageBox';
import type { FilterValues } from '../subjects/filters/fields';
import { showFilter } from '../subjects/filters/showFilter';
import { showBox } from '../ui/layers/boxes';
import { Piece } from './Piece';

/**
 * Answers to confirm and prompt are dropped, as only the look and behaviour of the boxes matter on
 * this page.
 */
export function BoxPieces() {
  return (
    <>
      <Piece
        name="MessageBox"
        from="core/MessageBox"
        purpose="Tells or asks one thing. It closes by its buttons, never by a tap beside it."
      >
        <div class="kitButtons">
          <button type="button" class="nicButtonMajor" onClick={() => MessageBox.alert('Saved', 'See you at ten.')}>
            alert
          </button>
          <button
            type="button"
            class="nicButtonMajor"
            onClick={() => MessageBox.confirm('Leave the room?', 'You can join again at any time.')}
          >
            confirm
          </button>
          <button
            type="button"
            class="nicButtonMajor"
            onClick={() => MessageBox.prompt({ title: 'Stand code', actionPrompt: true })}
          >
            prompt
          </button>
          <button type="button" class="nicButtonMinor" onClick={showWaiting}>
            alert without OK
          </button>
        </div>
      </Piece>
      <Piece
        name="showBox with content"
        from="ui/layers/boxes"
        purpose="The same frame around more than a message: terms to accept, a goal."
      >
        <div class="kitButtons">
          <button type="button" class="nicButtonMajor" onClick={showTerms}>
            Popup with a long text
          </button>
        </div>
      </Piece>
      <Piece
        name="showFilter"
        from="subjects/filters/showFilter"
        purpose="What a list is narrowed by: fields, in tabs if there are many. Beside the list stands a FilterButton."
      >
        <div class="kitButtons">
          <button type="button" class="nicButtonMajor" onClick={showTabbedFilter}>
            Filter with tabs
          </button>
        </div>
      </Piece>
    </>
  );
}

/**
 * How long the box without an OK button stays, in milliseconds.
 */
const WAIT_MS = 3000;

/**
 * With `hideOk` the visitor gets no OK button, so the code that opens such a box must also close
 * it. The box that alert returns is kept for that, and a timer hides it after 3 seconds.
 */
function showWaiting() {
  const box = MessageBox.alert('Checking you in', 'This takes a few seconds.', { hideOk: true });
  setTimeout(() => box.hide(), WAIT_MS);
}

/**
 * Stands in for the component whose list would be filtered; its heading and icon are samples.
 */
const COMPONENT = { Id: '', Type: '', Heading: 'Exhibitors', Icon: { CssClass: 'fas fa-store' } };
/**
 * Made once and outside the function, so that what is written into it is still there when the
 * filter is opened again. A signal made inside showTabbedFilter would start empty at each opening.
 */
const filterValues = signal<FilterValues>({});

/**
 * Tabs come in two forms: two list `fields`, which are described by kind, and the last brings its
 * own `draw`. Fields with a `name` are the ones to be found in the values; a group of ticks has no
 * name itself, but each of its boxes has one.
 */
function showTabbedFilter() {
  showFilter({
    component: COMPONENT,
    maxHeight: 610,
    values: filterValues,
    content: {
      tabs: [
        {
          title: 'Exhibitor',
          fields: [
            { kind: 'text', name: 'organization', label: 'Organization' },
            { kind: 'text', name: 'firstName', label: 'Representative First Name' },
            { kind: 'choice', name: 'country', label: 'Country', options: [{ value: 'DK', text: 'Denmark' }] },
          ],
        },
        {
          title: 'Profile',
          fields: [
            { kind: 'ticks', label: 'Hires out', boxes: [{ name: 'hire' }] },
            {
              kind: 'ticks',
              label: 'Sells',
              boxes: [
                { name: 'saplings', label: 'Saplings' },
                { name: 'benches', label: 'Benches' },
              ],
            },
          ],
        },
        { title: 'Anything', draw: () => <p>What keeps its own answers, such as a survey’s questions.</p> },
      ],
    },
  });
}

/**
 * Repeated six times in the box, to have a text long enough for a popup with much to read.
 */
const PARAGRAPH =
  'This session is recorded. Questions that you ask may be heard in the recording, and your name is shown beside them.';

/**
 * `escapeButton` refers to a button by its id. Here it is 'close', which is neither of the two ids
 * in `buttons`, so leaving by Escape is kept apart from both 'cancel' and 'accept'.
 */
function showTerms() {
  showBox({
    title: 'Before you enter',
    icon: 'fas fa-microphone defaultIconColor',
    css: 'notificationPopup filterPopup',
    closeLabel: 'Close',
    escapeButton: 'close',
    // The index will do as a key, since the six paragraphs are alike and never change places.
    content: () => Array.from({ length: 6 }, (_, index) => <p key={index}>{PARAGRAPH}</p>),
    buttons: [
      { id: 'cancel', text: 'Cancel' },
      { id: 'accept', text: 'I agree', bold: true },
    ],
  });
}
