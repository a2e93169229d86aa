/*
 * Draws the buttons for sending a reaction and the wall on which those of the whole audience rise.
 * A tap shows its own copy at once and sends the reaction, without waiting for the table. The wall
 * follows the floats signal instead, and each float there runs an animation of its own with random
 * drifts.
 */
import { useLayoutEffect, useRef, useState } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { getRandomInt } from '../../../core/random';
import { Icon } from '../../../ui/Icon';
import type { AudienceReactions } from './AudienceReactions';
import { audienceReactions, type Float, type Reaction } from './floats';
import './ReactionViews.css';

export function ReactionBar({ reactions, id }: { reactions: AudienceReactions; id: string }) {
  return (
    <div id={id} class="reactionBar">
      {audienceReactions.map((reaction) => (
        <ReactionButton key={reaction} reaction={reaction} onClick={() => reactions.sendAudienceReaction(reaction)} />
      ))}
    </div>
  );
}

/** Each tap lets a copy of it rise. */
function ReactionButton({ reaction, onClick }: { reaction: Reaction; onClick(): void }) {
  // Empty objects serve as keys: each is equal only to itself, so quick taps give separate copies.
  // Each animation that ends takes the oldest one off the front of the list.
  const [copies, setCopies] = useState<object[]>([]);
  return (
    <button
      type="button"
      id={`audienceReactionButton_${reaction.name}`}
      aria-label={getMessage(`AudienceReaction_${reaction.name}`, reaction.name)}
      onClick={() => {
        // Built from the state before, so that several taps ahead of one render all count.
        setCopies((before) => [...before, {}]);
        onClick();
      }}
      onAnimationEnd={() => setCopies((before) => before.slice(1))}
    >
      <Disc reaction={reaction} />
      {copies.map((copy) => (
        <span key={copy} class="reactionBar__copy">
          <Disc reaction={reaction} />
        </span>
      ))}
    </button>
  );
}

const Disc = ({ reaction: { color, fontSize, source } }: { reaction: Reaction }) => (
  <span class="reactionDisc" style={{ background: color, fontSize: `${fontSize}px` }}>
    <Icon css={source} />
  </span>
);

/** Everybody's reactions, rising at the edge of the screen. */
export function ReactionWall({ reactions }: { reactions: AudienceReactions }) {
  // The float object itself is the key. Floats carried over from the last batch are the same
  // objects, so they go on rising undisturbed while new ones join them.
  return (
    <div id="audienceReactionWall" aria-hidden="true">
      <div id="audienceReactionWallInner">
        {reactions.floats.value.map((float) => (
          <RisingFloat key={float} float={float} />
        ))}
      </div>
    </div>
  );
}

function RisingFloat({ float }: { float: Float }) {
  const element = useRef<HTMLSpanElement>(null);
  // Started before the first paint, and cancelled when the float leaves the wall. The delay
  // spreads the floats of one batch over its time.
  useLayoutEffect(() => {
    const animation = element.current?.animate(pathOf(float), { duration: float.duration, delay: float.delay });
    return () => animation?.cancel();
  }, [float]);
  return (
    <span ref={element} class="reactionFloat" data-reaction={float.reaction.name}>
      <Disc reaction={float.reaction} />
      <span class="reactionFloat__count">{float.count}</span>
    </span>
  );
}

/**
 * One value for each keyframe, evenly spaced. The drifts in pathOf need as many entries.
 */
const OPACITIES = [0, 1, 1, 0.5, 0];

/** Up half the window, swaying left and right. For whoever wants less motion it only appears and fades. */
function pathOf({ scale }: Float): Keyframe[] {
  const rise = Math.round(innerHeight / 2);
  if (matchMedia('(prefers-reduced-motion: reduce)').matches) {
    // One transform for all the keyframes, so nothing but the opacity changes. The random height
    // keeps such floats from all appearing in one spot.
    const transform = `translateY(${-getRandomInt(0, rise)}px) scale(${scale})`;
    return OPACITIES.map((opacity) => ({ opacity, transform }));
  }
  // Negative is to the left. The path starts without a drift and then changes sides at each
  // keyframe.
  const drifts = [0, -getRandomInt(5, 40), getRandomInt(5, 10), -getRandomInt(5, 40), getRandomInt(5, 10)];
  return OPACITIES.map((opacity, step) => {
    // Runs from 0 to 1 in quarters. In a window 800 pixels high, a float of scale 1.4 is halfway
    // at step 2: 200 pixels up, at scale 1.2.
    const share = step / (OPACITIES.length - 1);
    return { opacity, transform: `translate(${drifts[step]}px, ${-rise * share}px) scale(${1 + (scale - 1) * share})` };
  });
}
