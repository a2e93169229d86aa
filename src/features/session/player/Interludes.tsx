/*
 * Fills the player's place before and after a session with a picture, a countdown or a run of
 * videos. `usePlaylist` counts the steps taken and `positionAfter` turns that count into a video,
 * a step and a round, which `PlaylistVideo` draws. A step ends by a timer or, while a video plays,
 * by the player's `onEnded`, and both go through `next`.
 */
import { useEffect, useState } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { serverNow } from '../../../core/time/now';
import { instantOf } from '../../../core/time/wallClock';
import { MuteButton, PlayerView } from '../../../subjects/streams/PlayerView';
import { useSound } from '../../../subjects/streams/Sound';
import { videoSourceOf } from '../../../subjects/streams/sources';
import { getFormattedRemainingTime } from '../broadcast/screenAt';
import type { OpenSession } from '../OpenSession';
import {
  AFTER_SESSION,
  BEFORE_SESSION,
  type Interlude,
  positionAfter,
  postSessionOf,
  preSessionOf,
  STEP_MS,
  type Step,
} from './playlist';
import './Interludes.css';

/** The waiting room: a picture, or a countdown that takes turns with the organiser's videos. */
export function PreSessionPlayer({ session }: { session: OpenSession }) {
  const interlude = preSessionOf(session.item.value);
  const { countdown } = session.screen.value;
  const isEarly = countdown === 'early';
  const playlist = usePlaylist(interlude, BEFORE_SESSION, isEarly);
  // With a picture the clock's layer waits for 'soon', when it holds a short text instead of the
  // countdown. Without one it shows whenever the playlist is at rest, and in the early phase only
  // at the step 'countdown'.
  const showsClock = interlude.image ? countdown === 'soon' : !isEarly || playlist.step === 'countdown';
  return (
    <div id="preSessionPlayer" class={`videoBox interlude interlude--${countdown}`}>
      {interlude.image && countdown !== 'soon' && <img id="preSessionImageContainer" src={interlude.image} alt="" />}
      {countdown !== 'soon' && <PlaylistVideo session={session} playlist={playlist} />}
      <div id="preSessionClockContainer" class={layerCss(showsClock)}>
        {countdown === 'soon' ? <p>{getMessage('StartingSoon', 'Starting Soon')}</p> : <Countdown session={session} />}
      </div>
    </div>
  );
}

export function PostSessionPlayer({ session }: { session: OpenSession }) {
  const interlude = postSessionOf(session.item.value);
  const playlist = usePlaylist(interlude, AFTER_SESSION, true);
  return (
    <div id="preSessionPlayer" class="videoBox interlude">
      {interlude.image && <img id="preSessionImageContainer" src={interlude.image} alt="" />}
      <PlaylistVideo session={session} playlist={playlist} />
    </div>
  );
}

function Countdown({ session }: { session: OpenSession }) {
  const remaining = instantOf(session.item.value.StartDateTimeUtc) - serverNow();
  return (
    <>
      <p>{getMessage('StartingIn', 'Starting in')}</p>
      <p id="preSessionClockTime" role="timer">
        {getFormattedRemainingTime(remaining)}
      </p>
    </>
  );
}

function PlaylistVideo({ session, playlist }: { session: OpenSession; playlist: ReturnType<typeof usePlaylist> }) {
  const { source, step, round, runs, next } = playlist;
  // This hook stands before the early return, as hooks must run in the same order each time.
  const muted = useSound(session.sound, runs && Boolean(source));
  // In the steps other than 'countdown' the player is mounted even while it is unseen or paused;
  // playback waits for 'playing'.
  if (!source || step === 'countdown') return null;
  const isPlaying = runs && step === 'playing';
  // A new `round` makes a new player, even if the same video comes again. `onEnded` is ignored
  // outside the step 'playing', so it can't skip another one.
  return (
    <>
      <div id="preSessionVideoContainer" class={layerCss(isPlaying || (runs && step === 'appearing'))} inert>
        <PlayerView key={round} source={source} paused={!isPlaying} muted={muted} onEnded={() => isPlaying && next()} />
      </div>
      <div class="interlude__buttons" hidden={!isPlaying}>
        <MuteButton id="videoMuteButton" class="videoButton" muted={muted} onClick={() => session.sound.toggle()} />
      </div>
    </>
  );
}

const layerCss = (isShown: boolean) => (isShown ? 'interlude__layer interlude__layer--shown' : 'interlude__layer');

function usePlaylist({ platform, ids }: Interlude, steps: Step[], runs: boolean) {
  const [stepsTaken, setStepsTaken] = useState(0);
  // Without videos the count is taken as 0, so the position never moves.
  const { id, step, round } = positionAfter(ids.length > 0 ? stepsTaken : 0, steps, ids);
  const source = videoSourceOf({ VideoType: platform, VideoId: id }, { controls: false });
  // It counts from the value of its own render: if the timer and `onEnded` of one render both fire
  // at 4, both set 5 and no step is skipped.
  const next = () => setStepsTaken(stepsTaken + 1);

  // Without a source, or while the playlist is at rest, this is null and no timer starts, so the
  // position stays where it is.
  const duration = source && runs ? STEP_MS[step] : null;
  // `stepsTaken` is listed so that two steps of equal length in a row each get a timer of their
  // own.
  useEffect(() => {
    if (duration === null) return;
    const timer = setTimeout(next, duration);
    return () => clearTimeout(timer);
  }, [stepsTaken, duration]);

  return { source, step, round, runs, next };
}
