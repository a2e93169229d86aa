/*
 * Draws the host's feed floating above the app, and decides when it is seen, heard and billed.
 * `openPanel` creates the source and the placement once and mounts the panel at once, though
 * hidden and muted, so that the player can start during the delay. The sound and the placement
 * live outside the markup and redraw it when they change. A confirmed close only reports to
 * `onClose`; the panel goes when the function that `openPanel` returned is called.
 */
import type { ComponentChildren } from 'preact';
import { useEffect, useLayoutEffect, useRef, useState } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import * as MessageBox from '../../../core/MessageBox';
import { QuenvoCollector } from '../../../data/collectors/QuenvoCollector';
import { Icon } from '../../../ui/Icon';
import { layers } from '../../../ui/layers/layers';
import { barsInSight } from '../../../ui/screen';
import { MuteButton, needsMuteButton, PlayerView } from '../../streams/PlayerView';
import { Sound, useSound } from '../../streams/Sound';
import type { Source } from '../../streams/sources';
import type { LiveFeedState } from '../LiveFeedState';
import { feedSourceOf } from './feedSource';
import { Placement } from './Placement';
import './LiveFeedPanel.css';

/** The player gets this long to find its picture, unseen and unheard. */
const SHOW_AFTER_MS = 5000;
const SHOW_REAL_TIME_AFTER_MS = 16_000;

/** Returns the function that takes it away. `onClose`: the attendee wants that. */
export function openPanel(state: LiveFeedState, onClose: () => void) {
  // Worked out once, so an open panel keeps its source whatever the host says later.
  const source = feedSourceOf(state);
  const placement = new Placement();
  return layers.floating.show(() => <LiveFeedPanel source={source} placement={placement} onClose={onClose} />);
}

interface Props {
  source: Source;
  placement: Placement;
  onClose(): void;
}

function LiveFeedPanel({ source, placement, onClose }: Props) {
  const isShown = useDelayedShow(source.kind === 'realTime');
  // The initializer runs on the first drawing only, which keeps one sound for the life of the
  // panel.
  const [sound] = useState(() => new Sound({ isAnnouncement: true }));
  // Until the panel is shown it is muted, whatever the sound says.
  const muted = useSound(sound, isShown) || !isShown;

  /** The real-time stream is muted by the browser's own controls. */
  function onVolumeChange({ target }: Event) {
    // Volume events don't bubble, hence the capturing listener on the parent. They also fire when
    // the player is muted from here, so only a state that differs from `muted` counts as the
    // attendee's doing and is passed on to the sound.
    const hasControls = target instanceof HTMLVideoElement && target.controls;
    if (isShown && hasControls && target.muted !== muted) sound.toggle();
  }

  return (
    <Floating placement={placement} isShown={isShown}>
      <Toolbar placement={placement} onClose={onClose} />
      <div class="liveFeed__picture" onVolumeChangeCapture={onVolumeChange}>
        <PlayerView id="sldpPlayerHost" source={source} muted={muted} onSoundRefused={() => sound.turnOff()} />
        {needsMuteButton(source) && (
          <div class="liveFeed__glass">
            <MuteButton id="liveFeedMuteButton" class="videoButton" muted={muted} onClick={() => sound.toggle()} />
          </div>
        )}
      </div>
    </Floating>
  );
}

/** Only the platform's own stream is billed, and only while it is seen. */
function useDelayedShow(isRealTime: boolean) {
  const [isShown, setShown] = useState(false);
  // Showing and billing start in the same step. A real-time feed taken away after 15 seconds has
  // its timer cleared before the 16th, so `startBilling` isn't called, though `endBilling` still
  // is: the collector must bear an end without a start.
  useLayoutEffect(() => {
    const collector = new QuenvoCollector({ context: QuenvoCollector.quenvoContexts.hostAttendee });
    function show() {
      setShown(true);
      if (isRealTime) collector.startBilling();
    }
    const timer = setTimeout(show, isRealTime ? SHOW_REAL_TIME_AFTER_MS : SHOW_AFTER_MS);
    return () => {
      clearTimeout(timer);
      collector.endBilling();
    };
  }, [isRealTime]);
  return isShown;
}

/**
 * In the order in which the CSS `inset` shorthand takes its four values.
 */
const EDGES = ['top', 'right', 'bottom', 'left'] as const;

/** Neither under a phone's notch nor over the bars and the player of the page in sight. */
function Floating({
  placement,
  isShown,
  children,
}: Pick<Props, 'placement'> & { isShown: boolean; children: ComponentChildren }) {
  const room = useRef<HTMLDivElement>(null);
  useEffect(() => {
    // The observer also reports once when it starts, which tells the placement the size of the
    // room before anything is resized.
    const observer = new ResizeObserver(([entry]) => entry && placement.onWindowChanged(entry.contentRect));
    if (room.current) observer.observe(room.current);
    return () => observer.disconnect();
  }, [placement]);

  const { x, y } = placement.position.value;
  // The larger of the two distances wins; they aren't added. A top bar of 56 pixels gives
  // `max(env(safe-area-inset-top), 56px)`, so a notch of 40 pixels changes nothing.
  const inset = EDGES.map((edge) => `max(env(safe-area-inset-${edge}), ${barsInSight.value[edge]}px)`).join(' ');
  return (
    <div ref={room} class="liveFeedRoom" style={{ inset }}>
      <aside
        id="liveFeed"
        class={`liveFeed--${placement.size.value}${isShown ? ' liveFeed--shown' : ''}`}
        style={{ width: `${placement.area.value.width}px`, translate: `${x}px ${y}px` }}
        aria-label={getMessage('LiveHostFeed', 'Live Host Feed')}
        onPointerDownCapture={(event) => placement.onPointerDown(event)}
        onPointerMoveCapture={(event) => placement.onPointerMove(event, event.currentTarget)}
        onPointerUpCapture={() => placement.letGo()}
        onKeyDown={(event) => placement.onKeyDown(event)}
      >
        {children}
      </aside>
    </div>
  );
}

function Toolbar({ placement, onClose }: Omit<Props, 'source'>) {
  // Any answer but a yes leaves the panel as it is.
  async function askToClose() {
    const question = getMessage('CloseLiveFeedConfirmation', 'Would you like to close the Live Host Feed?');
    if (await MessageBox.confirm(getMessage('Confirm', 'Confirm'), question)) onClose();
  }

  // A plain function rather than a component, called while the toolbar is drawn, so that its
  // reading of the size redraws the toolbar. Both buttons share the one size, so at most one of
  // them is pressed.
  const sizeButton = (size: 'minimized' | 'maximized', label: string, icon: string) => {
    const isSet = placement.size.value === size;
    return (
      <button type="button" aria-label={label} aria-pressed={isSet} onClick={() => placement.toggle(size)}>
        <Icon css={`${isSet ? 'fas' : 'far'} ${icon} unstyledIcon`} />
      </button>
    );
  };
  return (
    <div class="liveFeed__toolbar">
      <span class="liveFeed__live">{getMessage('Live', 'Live')}</span>
      {sizeButton('minimized', getMessage('Minimize', 'Minimize'), 'fa-window-minimize')}
      {sizeButton('maximized', getMessage('Maximize', 'Maximize'), 'fa-window-maximize')}
      <button type="button" aria-label={getMessage('Close', 'Close')} onClick={askToClose}>
        <Icon css="far fa-times unstyledIcon" />
      </button>
    </div>
  );
}
