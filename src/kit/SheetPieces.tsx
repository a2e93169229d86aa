import type { MobileAppConfiguration } from '../core/records';
import * as ToastHelper from '../subjects/notices/ToastHelper';
import { Portrait } from '../subjects/people/Portrait';
import { Sheet } from '../ui/layers/Sheet';
import { CloseButton } from '../ui/pieces/CloseButton';
import { Piece } from './Piece';

export function SheetPieces({ configuration }: { configuration: MobileAppConfiguration }) {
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
          <button type="button" class="nicButtonMajor" onClick={() => callRequest(photo).show()}>
            Call without a cross
          </button>
          <button type="button" class="nicButtonMajor" onClick={() => survey.show()}>
            Whole tool, kept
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

const callRequest = (photo: string) =>
  ToastHelper.getToast({
    title: 'Call Requested',
    headerIconClass: 'fas fa-phone',
    hideCloseButton: true,
    urgent: true,
    content: (toast) => (
      <>
        <Contact photo={photo} />
        <div class="kitButtons">
          <button type="button" class="nicButtonMinor" onClick={() => toast.hide()}>
            Decline
          </button>
          <button type="button" class="nicButtonMajor" onClick={() => toast.hide()}>
            Accept
          </button>
        </div>
      </>
    ),
  });

const survey = ToastHelper.getToast({
  title: 'Survey',
  headerIconClass: 'fas fa-list',
  tall: true,
  doNotDestroyOnClose: true,
  content: () => (
    <label>
      What did you like best? Close the survey and open it again: your answer is still there.
      <textarea rows={5} />
    </label>
  ),
});

const REWARD_SLIDE_MS = 2000;

const reward = new Sheet({
  css: 'toast-window',
  label: 'Reward',
  slideInMs: REWARD_SLIDE_MS,
  slideOutMs: REWARD_SLIDE_MS,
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

const showCheckIn = () =>
  ToastHelper.showNotice({
    label: 'Check-in',
    heading: <h2 class="informationHeading">You have successfully checked in to Roots and pipes</h2>,
  });

const roomTool = new Sheet({
  css: 'toast-window',
  label: 'Live Question',
  tall: true,
  slideInMs: 300,
  draw: (sheet) => (
    <>
      <h2>Live Question</h2>
      <CloseButton label="Close" onClick={() => sheet.hide()} />
    </>
  ),
});
