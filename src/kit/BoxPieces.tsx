import * as MessageBox from '../core/MessageBox';
import { showBox } from '../ui/layers/boxes';
import { Piece } from './Piece';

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
        purpose="The same frame around more than a message: a filter, terms to accept, a goal."
      >
        <div class="kitButtons">
          <button type="button" class="nicButtonMajor" onClick={showFilter}>
            Popup with fields
          </button>
          <button type="button" class="nicButtonMajor" onClick={showTerms}>
            Popup with a long text
          </button>
        </div>
      </Piece>
    </>
  );
}

const WAIT_MS = 3000;

function showWaiting() {
  const box = MessageBox.alert('Checking you in', 'This takes a few seconds.', { hideOk: true });
  setTimeout(() => box.hide(), WAIT_MS);
}

function showFilter() {
  showBox({
    title: 'Programme',
    icon: 'fas fa-calendar-alt defaultIconColor',
    css: 'notificationPopup filterPopup',
    closeLabel: 'Close',
    maxHeight: 425,
    escapeButton: 'close',
    content: () => (
      <>
        <label>
          Search
          <input type="search" />
        </label>
        <label>
          Track
          <select>
            <option>All</option>
            <option>Roots and pipes</option>
          </select>
        </label>
      </>
    ),
    buttons: [
      { id: 'clear', text: 'Clear' },
      { id: 'apply', text: 'Apply', bold: true },
    ],
  });
}

const PARAGRAPH =
  'This session is recorded. Questions that you ask may be heard in the recording, and your name is shown beside them.';

function showTerms() {
  showBox({
    title: 'Before you enter',
    icon: 'fas fa-microphone defaultIconColor',
    css: 'notificationPopup filterPopup',
    closeLabel: 'Close',
    maxHeight: 400,
    escapeButton: 'close',
    content: () => Array.from({ length: 6 }, (_, index) => <p key={index}>{PARAGRAPH}</p>),
    buttons: [
      { id: 'cancel', text: 'Cancel' },
      { id: 'accept', text: 'I agree', bold: true },
    ],
  });
}
