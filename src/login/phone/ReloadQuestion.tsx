/*
 * Offers a reload in a sheet that is built at the first call and shown again at later ones.
 * Declining, by button or by going back, leads on to the organisation check, which the reload
 * makes needless here.
 */
import { getMessage } from '../../core/app';
import { Sheet } from '../../ui/layers/Sheet';
import { reloadApp } from '../NativeAppHelper';
import { checkOrganisation } from './organisationSignIn';
import './ReloadQuestion.css';

const SLIDE_IN_MS = 1000;

/**
 * Kept for the life of the page, so repeated calls share one sheet instead of stacking several.
 */
let question: Sheet | undefined;

/** Asks once, however often the attendee comes back to the app before answering. */
export function showReloadAppNotification() {
  const text = getMessage(
    'AppUpdateAvailable',
    'An update to this app is available. Do you want to install the update now?',
  );
  // Text and handlers are those of the first call; later calls only show the sheet again.
  question ??= new Sheet({
    id: 'appReloadActionSheet',
    css: 'toast-window',
    label: text ?? '',
    modal: true,
    onBack: checkOrganisation,
    slideInMs: SLIDE_IN_MS,
    draw: (sheet) => (
      <>
        <h2 class="informationHeading">{text}</h2>
        <hr class="buttonSeparator" />
        <div class="reloadQuestion__answers">
          <button
            type="button"
            class="nicButtonMajor"
            onClick={() => {
              sheet.hide();
              reloadApp();
            }}
          >
            {getMessage('Yes', 'Yes')}
          </button>
          <button
            type="button"
            class="nicButtonMinor"
            onClick={() => {
              sheet.hide();
              checkOrganisation();
            }}
          >
            {getMessage('No', 'No')}
          </button>
        </div>
      </>
    ),
  });
  question.show();
}
