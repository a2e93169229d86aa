import { useEffect, useState } from 'preact/hooks';
import './CountdownCover.css';

interface Props {
  /** Whole seconds to count down from. */
  number: number;
  text?: string;
  onEnd?: () => void;
}

const SECOND_MS = 1000;

/** The last seconds of a room, large and see-through over everything in it. It removes itself after 0. */
export function CountdownCover({ number: start, text, onEnd }: Props) {
  const [number, setNumber] = useState<number | null>(start);

  useEffect(() => {
    setNumber(start);
    const startedAt = performance.now();
    const timer = setInterval(() => {
      // Browsers slow down the timers of pages in the background: the clock tells what is left.
      const left = start - Math.round((performance.now() - startedAt) / SECOND_MS);
      if (left >= 0) return setNumber(left);
      clearInterval(timer);
      setNumber(null);
      onEnd?.();
    }, SECOND_MS);
    return () => clearInterval(timer);
  }, [start]);

  if (number === null) return null;
  return (
    <div class={text ? 'countdownCover countdownCover--withText' : 'countdownCover'}>
      <div class="countdownCover__layout">
        {text && (
          <p class="countdownCover__text" role="alert">
            <span class="countdownCoverText">{text}</span>
          </p>
        )}
        <p class="countdownCover__number" role="timer">
          <span class="countdownCoverText">{number}</span>
        </p>
      </div>
    </div>
  );
}
