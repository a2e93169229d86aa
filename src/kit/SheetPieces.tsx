/*
 * Shows what slides over the screen: toasts, notices about a person, a notice that covers
 * everything, and bare sheets. Some are built anew at each tap, because they need the photo from
 * the configuration or must start afresh. Others are built once when the module loads and are only
 * shown again. Answers lead nowhere, except for the meeting, which changes its own notice.
 */
import { signal } from '@preact/signals';
import type { MobileAppConfiguration } from '../core/records';
import * as ToastHelper from '../subjects/notices/ToastHelper';
import { Portrait } from '../subjects/people/Portrait';
import { showPersonNotice } from '../subjects/personNotices/PersonNotice';
import { Sheet } from '../ui/layers/Sheet';
import { ToolHead } from '../ui/layers/ToolHead';
import { Piece } from './Piece';

/**
 * The photo is handed to the functions below as an argument, since they live at module level and
 * can't read the configuration.
 */
export function SheetPieces({ configuration }: { configuration: MobileAppConfiguration }) {
  // The leading slash makes this a path from the root of WebApiUri's host, whatever path WebApiUri
  // has itself.
  const photo = new URL('/pictures/people/maren-holt', configuration.WebApiUri).href;
  return (
    <>
      <Piece
        name="ToastHelper.getToast"
        from="subjects/notices/ToastHelper"
        purpose="Something that wants an answer while one goes on with the screen behind."
      >
        <div class="kitButtons">
          <button type="button" class="nicButtonMajor" onClick={() => message(photo).show()}>
            Message
          </button>
          <button type="button" class="nicButtonMajor" onClick={() => survey.show()}>
            Whole tool, kept
          </button>
        </div>
      </Piece>
      <Piece
        name="showPersonNotice"
        from="subjects/personNotices/PersonNotice"
        purpose="Somebody wants something of the attendee. Each stands once, and can be taken back."
      >
        <div class="kitButtons">
          <button type="button" class="nicButtonMajor" onClick={() => showCall(photo)}>
            Call
          </button>
          <button type="button" class="nicButtonMajor" onClick={() => showRequest(photo)}>
            Request
          </button>
          <button type="button" class="nicButtonMajor" onClick={() => showMeeting(photo)}>
            Meeting, waits after Join
          </button>
        </div>
      </Piece>
      <Piece
        name="ToastHelper.showNotice"
        from="subjects/notices/ToastHelper"
        purpose="Something that nobody should miss. It covers the screen until it is closed."
      >
        <div class="kitButtons">
          <button type="button" class="nicButtonMajor" onClick={showCheckIn}>
            Checked in
          </button>
        </div>
      </Piece>
      <Piece
        name="Sheet"
        from="ui/layers/Sheet"
        purpose="What toasts are made of. Plain ones with the class toast-window; modal or not."
      >
        <div class="kitButtons">
          <button type="button" class="nicButtonMajor" onClick={() => reward.show()}>
            Reward
          </button>
          <button type="button" class="nicButtonMajor" onClick={() => roomTool.show()}>
            Tool over a room
          </button>
        </div>
      </Piece>
    </>
  );
}

/**
 * The person's line inside a toast, which has no place for one; notices about a person take a
 * `person` instead.
 */
function Contact({ photo }: { photo: string }) {
  return (
    <div class="kitContact">
      <Portrait class="avatarIcon" photo={photo} size={45} />
      <div>
        <div class="contactName">Maren Holt</div>
        <div class="greyFont">Studio Understory</div>
      </div>
    </div>
  );
}

/**
 * A new toast for each tap, unlike `survey`, which is one object that is shown repeatedly.
 */
const message = (photo: string) =>
  ToastHelper.getToast({
    title: 'Instant Message',
    headerIconClass: 'far fa-comment-alt-lines',
    content: () => (
      <>
        <Contact photo={photo} />
        <p>Are you near the greenhouse? I brought the soil samples.</p>
      </>
    ),
  });

/**
 * A function, because the photo is known only once the page has its configuration.
 */
const maren = (Photo: string) => ({
  FirstName: 'Maren',
  LastName: 'Holt',
  Position: 'City Gardener',
  Organization: 'Harbour Parks',
  Photo,
});

/**
 * The first argument names the notice, so that it stands only once however often the button is
 * tapped. The number in "Accept (20)" is plain text here and doesn't count down. `hideCloseButton`
 * leaves the two answers as the way out.
 */
const showCall = (photo: string) =>
  showPersonNotice('kitCall', () => ({
    title: 'Call Requested',
    headerIconClass: 'fas fa-phone',
    person: maren(photo),
    hideCloseButton: true,
    urgent: true,
    answers: [
      { text: 'Decline', look: 'hangUp', onTap() {} },
      { text: 'Accept (20)', look: 'pickUp', onTap() {} },
    ],
  }));

/**
 * Differs from the call in its calmer looks, in keeping its close button and in not being urgent.
 */
const showRequest = (photo: string) =>
  showPersonNotice('kitRequest', () => ({
    title: 'Connection Requested',
    headerIconClass: 'fas fa-user-plus',
    person: maren(photo),
    answers: [
      { text: 'Later', look: 'minor', onTap() {} },
      { text: 'Accept', look: 'major', onTap() {} },
    ],
  }));

/**
 * The notice has two phases: first Join and Cancel, then a waiting text with Cancel alone. Its
 * description is a function that reads the signal, so the same function yields either phase,
 * depending on the signal's value at that time.
 */
function showMeeting(photo: string) {
  // Made within the call, so a notice opened later starts with Join again. At module level it
  // would stay waiting after the first Join.
  const isWaiting = signal(false);
  // `as const` keeps the type of `look` at 'minor'. Declared apart from the notice, it would
  // otherwise widen to string and not fit among the answers.
  const cancel = { text: 'Cancel Meeting', look: 'minor', onTap() {} } as const;
  // Returning false keeps the notice open after the tap; the other answers return nothing. Without
  // it, nobody would see the waiting text.
  function onTap() {
    isWaiting.value = true;
    return false;
  }
  // While `isWaiting` is false, `children` is false as well, which Preact draws as nothing.
  showPersonNotice('kitMeeting', () => ({
    title: 'Meeting Starting Now',
    headerIconClass: 'fas fa-user',
    person: maren(photo),
    children: isWaiting.value && 'Waiting for Maren',
    answers: isWaiting.value ? [cancel] : [{ text: 'Join', look: 'major', onTap }, cancel],
  }));
}

/**
 * Made once and with `doNotDestroyOnClose`, which together keep what was typed: closing leaves the
 * content in place, and the next tap shows the same toast.
 */
const survey = ToastHelper.getToast({
  title: 'Survey',
  headerIconClass: 'fas fa-list',
  tall: true,
  doNotDestroyOnClose: true,
  // The answer is held by the textarea alone. No state backs it up, so it lasts just as long as
  // the element does.
  content: () => (
    <label>
      What did you like best? Close the survey and open it again: your answer is still there.
      <textarea rows={5} />
    </label>
  ),
});

/**
 * Used for both ways, so the reward takes 2 seconds to come and 2 to go.
 */
const REWARD_SLIDE_MS = 2000;

/**
 * A bare Sheet gets none of a toast's heading or icon; it has to bring its look through `css` and
 * a name for screen readers through `label`.
 */
const reward = new Sheet({
  css: 'toast-window',
  label: 'Reward',
  slideInMs: REWARD_SLIDE_MS,
  slideOutMs: REWARD_SLIDE_MS,
  // The whole content is one button, so a tap anywhere on it closes the sheet. `draw` is given the
  // sheet, which spares it from referring to the constant that is still being made.
  draw: (sheet) => (
    <button type="button" class="kitContact" onClick={() => sheet.hide()}>
      <i class="fas fa-trophy-alt defaultIconColor kitTrophy" aria-hidden="true" />
      <span>
        <b class="defaultColor">First leaf</b>
        <br />+ 20 POINTS
      </span>
    </button>
  ),
});

/**
 * `label` names the notice in short, while `heading` is the full sentence that is seen.
 */
const showCheckIn = () =>
  ToastHelper.showNotice({
    label: 'Check-in',
    heading: <h2 class="informationHeading">You have successfully checked in to Roots and pipes</h2>,
  });

/**
 * A tall sheet with only its head, to show the frame that a tool gets over a room.
 */
const roomTool = new Sheet({
  css: 'toast-window',
  label: 'Live Question',
  tall: true,
  slideInMs: 300,
  // A bare sheet has no close button of its own making here, so the head is given one that hides
  // the sheet.
  draw: (sheet) => <ToolHead title="Live Question" closeLabel="Close" onClose={() => sheet.hide()} />,
});
