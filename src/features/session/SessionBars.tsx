/*
 * Draws the rows of buttons around an open session: the ones under a webcast's picture, the bar at
 * the foot, and the survey and recording buttons inside it. The components share one OpenSession,
 * read its signals while they render and call its methods on a tap, so what they show follows the
 * session. The one thing kept here is the time of the last accepted tap on the recording button.
 * SurveyButton is exported because the page places it while the session runs; SessionFoot takes
 * over once isOver is set.
 */
import { useRef } from 'preact/hooks';
import { getMessage } from '../../core/app';
import { loggedIn } from '../../core/attendee';
import { ActionBar } from '../../subjects/checkIn/ActionBar';
import { MuteButton } from '../../subjects/streams/PlayerView';
import { StartSurveyButton } from '../../subjects/surveys/StartSurveyButton';
import { Icon } from '../../ui/Icon';
import { TranslationBar } from './interpretation/TranslationBar';
import type { OpenSession } from './OpenSession';
import { ReactionBar } from './reactions/ReactionViews';

interface Props {
  session: OpenSession;
}

/** Under the picture of the platform's own webcasts. */
export function WebcastButtons({ session }: Props) {
  // Icon, class and label all hang on this one signal, so they change together whoever raises or
  // lowers the hand.
  const isRaised = session.audienceMember.handRaised.value;
  return (
    <div class="webcastButtons">
      <button
        type="button"
        id="sessionRaiseHandContainer"
        name="sessionRaiseHandButton"
        class={isRaised ? 'nicButtonMajor' : 'nicButtonMinor'}
        onClick={() => session.audienceMember.toggleHandRaised()}
      >
        <Icon css={`${isRaised ? 'fas' : 'far'} fa-hand-paper`} />
        <span id="sessionRaiseHandTextPanel">
          {isRaised ? getMessage('LowerHand', 'Lower Hand') : getMessage('RaiseHand', 'Raise Hand')}
        </span>
      </button>
      <MuteButton
        id="sessionPlayerMuteButton"
        class="nicButtonMinor"
        muted={session.sound.muted.value}
        onClick={() => session.sound.toggle()}
      />
      <button
        type="button"
        id="sessionPlayerCloseButton"
        class="nicButtonMinor"
        onClick={() => session.closeSessionPlayer()}
      >
        {getMessage('Close', 'Close')}
      </button>
    </div>
  );
}

/** What stays within reach at the foot of the page, however far the tools are scrolled. */
export function SessionFoot({ session }: Props) {
  // A 'disabled' translation bar is still drawn, while 'hidden' leaves it out; someone who is not
  // logged in gets none in either case.
  const { joinBar, languages, recordingBar, isOver } = session.screen.value;
  return (
    <div class="sessionFoot">
      {joinBar && (
        <div id="joinSessionButtonContainer">
          <ActionBar
            id="joinSessionButton"
            labelId="joinSessionButtonTextPanel"
            label={joinText()}
            iconCss="fas fa-arrow-right"
            onClick={() => session.join()}
          />
        </div>
      )}
      {loggedIn() && languages !== 'hidden' && (
        <TranslationBar translation={session.translation} disabled={languages === 'disabled'} />
      )}
      {session.showsReactions.value && <ReactionBar id="audienceReactionsContainer" reactions={session.reactions} />}
      {recordingBar && <RecordingBar session={session} />}
      {isOver && <SurveyButton session={session} />}
    </div>
  );
}

/** Under the tools while the session runs, so that it takes no room from them; afterwards at the foot. */
export const SurveyButton = ({ session }: Props) => (
  <div class="sessionPage__survey">
    <StartSurveyButton item={session.item.value} place={session.place} exitSurvey={session.exitSurvey} />
  </div>
);

/** Some events' texts have the wrong one under this key. */
function joinText() {
  // The wrong text is known by being equal to the one for EnterQuestion. If both keys give "Ask",
  // the button falls back to the English words whatever the event's language; otherwise the
  // event's text stands.
  const text = getMessage('JoinLiveSession', 'Join Live Session');
  return text === getMessage('EnterQuestion', 'Enter Question') ? 'Join Live Session' : text;
}

/** A double tap would start the recording and stop it again. */
const REST_MS = 1000;

function RecordingBar({ session }: Props) {
  // Null until the first accepted tap. It survives renders but causes none, and is forgotten when
  // the bar is unmounted.
  const tappedAt = useRef<number | null>(null);
  const plays = session.screen.value.media === 'recording';

  function onPlaySessionRecordingButtonTap() {
    // After a tap at 5000 ms, one at 5600 is dropped and one at 6000 counts. Dropped taps do not
    // move the time, so steady tapping cannot block the button for good.
    if (tappedAt.current !== null && performance.now() < tappedAt.current + REST_MS) return;
    tappedAt.current = performance.now();
    session.toggleRecording();
  }

  // The ref is read while rendering, so the new wording waits for the next render, such as the one
  // that a change of media brings. After a stop the button therefore offers to start the
  // recording, no longer to play it.
  const startText =
    tappedAt.current === null
      ? getMessage('PlaySessionRecording', 'Play Session Recording')
      : getMessage('StartSessionRecording', 'Start Session Recording');
  return (
    <div id="playSessionRecordingButtonContainer" class={plays ? 'sessionFoot__stop' : undefined}>
      <ActionBar
        id="playSessionRecordingButton"
        labelId="playSessionRecordingButtonTextPanel"
        label={plays ? getMessage('StopSessionRecording', 'Stop Session Recording') : startText}
        iconCss={plays ? 'fas fa-stop' : 'fas fa-play'}
        onClick={onPlaySessionRecordingButtonTap}
      />
    </div>
  );
}
