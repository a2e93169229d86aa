import { Sheet } from './Sheet';
import './ActionSheet.css';

interface Action<Id> {
  id: Id;
  text: string | null;
  isMain?: boolean;
}

interface Offer<Id> {
  /** The sheet's name for screen readers. */
  label: string | null;
  actions: Action<Id>[];
  cancelText: string | null;
}

const SLIDE_MS = 250;

/** A few buttons that slide up from the bottom edge. Answers the chosen one's id, or null for Cancel and Back. */
export function chooseAction<const Id extends string>({ label, actions, cancelText }: Offer<Id>) {
  return new Promise<Id | null>((resolve) => {
    const button = (id: Id | null, text: string | null, isMain = false) => (
      <button key={id} type="button" class={isMain ? 'nicButtonMajor' : 'nicButtonMinor'} onClick={() => answer(id)}>
        {text}
      </button>
    );
    const sheet = new Sheet({
      css: 'toast-window-new',
      label: label ?? '',
      modal: true,
      slideInMs: SLIDE_MS,
      slideOutMs: SLIDE_MS,
      onBack: () => resolve(null),
      draw: () => (
        <div class="actionSheet__actions">
          {actions.map(({ id, text, isMain }) => button(id, text, isMain))}
          {button(null, cancelText)}
        </div>
      ),
    });
    function answer(id: Id | null) {
      sheet.hide();
      resolve(id);
    }
    sheet.show();
  });
}
