/*
 * Puts up a modal panel for a browser that cannot store the app's data, and then loads just enough
 * of the event to give the page its name and icon. The panel comes first and the event's picture
 * follows through the appIcon signal. What the panel says depends on whether the page is the top
 * window or sits in a frame of another site.
 */
import { signal } from '@preact/signals';
import { useEffect, useRef } from 'preact/hooks';
import { getMessage } from '../../core/app';
import { openWindow } from '../../core/device/documents';
import { logFailure } from '../../core/log';
import * as MessageBox from '../../core/MessageBox';
import type { MobileAppConfiguration } from '../../core/records';
import * as IconHelper from '../../core/theme/IconHelper';
import { setDocumentProperties } from '../../core/theme/setDocumentProperties';
import { getBlob, getManifestBlob } from '../../data/blobs';
import { layers } from '../../ui/layers/layers';
import { AddToHomeScreenIcon, ShareIcon } from './BrowserIcons';
import './PrivateBrowsingPanel.css';

/**
 * Kept outside the component, so that the loading code can set it while the panel is already on
 * screen. Until then the image has no source.
 */
const appIcon = signal<string | undefined>(undefined);

/** Tells how to run the app all the same. There is no way past it: this browser keeps nothing here. */
export async function showPrivateBrowsingPanel() {
  // Shown before anything is loaded, so the instructions are there even when both requests below
  // fail.
  layers.popups.show(() => <PrivateBrowsingPanel />);
  // Holds the message for the step under way: if the manifest fails this text is shown, and if the
  // configuration fails, the one set after the manifest arrived.
  let failure = getMessage('UnableToLoadManifest', 'Unable to load the event');
  try {
    const { ConfigurationStorageId } = await getManifestBlob();
    failure = getMessage('UnableToLoadConfiguration', 'Unable to load the settings of the event');
    nameHomeScreenPage(await getBlob<MobileAppConfiguration>(ConfigurationStorageId));
  } catch (error) {
    logFailure('Loading the event for the home screen', error);
    MessageBox.alert(getMessage('Error', 'Error'), failure);
  }
}

/** The page is kept on the home screen under the event's name and picture. */
function nameHomeScreenPage({ MobileAppPreferences: preferences }: MobileAppConfiguration) {
  setDocumentProperties(preferences.ApplicationName);
  IconHelper.addAppleTouchIcon(preferences);
  // Icon144 may be null, which the type of the signal does not admit, so it becomes undefined.
  appIcon.value = preferences.Icon144 ?? undefined;
}

/**
 * In a frame window differs from window.top, and adding that page to the home screen would not
 * help, so OwnWindow takes the place of the steps.
 */
function PrivateBrowsingPanel() {
  const dialog = useRef<HTMLDialogElement>(null);
  // A dialog becomes modal, with the page behind it out of reach, only through showModal;
  // rendering it is not enough.
  useEffect(() => dialog.current?.showModal(), []);
  // Escape is blocked twice: closedby does it where the browser knows the attribute, and the
  // prevented cancel event does it elsewhere.
  return (
    <dialog
      ref={dialog}
      class="privateBrowsing"
      aria-labelledby="privateBrowsingHeading"
      closedby="none"
      onCancel={(event) => event.preventDefault()}
    >
      <section>
        <img id="appIcon" src={appIcon.value} alt="" width="144" height="144" />
      </section>
      <section>{window === window.top ? <HomeScreenSteps /> : <OwnWindow />}</section>
    </dialog>
  );
}

/**
 * The heading's id is what the dialog's aria-labelledby points to. OwnWindow uses the same id,
 * which is no clash because just one of the two is rendered.
 */
function HomeScreenSteps() {
  return (
    <>
      <h1 id="privateBrowsingHeading">Private Browsing Detected</h1>
      <p>
        Your event app has been optimized to perform well even if you have a slow Internet connection or no Internet
        (some functionality is limited).
      </p>
      <p>
        Your device has Private Browsing enabled. So that you can use the event&nbsp;app, you will need to add the App
        to your Home Screen.
      </p>
      <p>
        To do this you will need to follow these simple steps. Please read these instructions first, as you will not see
        this screen once you start the process.
      </p>
      <p>
        1. Tap the <b>Share</b> icon at the bottom of this screen <ShareIcon />
      </p>
      <p>
        2. Tap the <b>Add to Home Screen</b> icon <AddToHomeScreenIcon />
      </p>
      <p>
        3. Tap <b class="privateBrowsing__add">Add</b>
      </p>
      <p>4. The App will install onto your Home Screen with a name "Favorites"</p>
      <p>5. Open the app and the correct Icon and App Name will be updated</p>
      <p>You can now use your event App.</p>
    </>
  );
}

/** Inside another site most browsers keep nothing. There is nothing wrong with them, or with their settings. */
function OwnWindow() {
  // The new window gets the full current address, so the parameters that name the event go along.
  return (
    <>
      <h1 id="privateBrowsingHeading">Please open the app in its own window</h1>
      <p>
        The app is shown inside another site here, where your browser lets it keep nothing on your device. In a window
        of its own it works.
      </p>
      <button type="button" class="nicButtonMajor" onClick={() => openWindow(location.href)}>
        Open in a new window
      </button>
    </>
  );
}
