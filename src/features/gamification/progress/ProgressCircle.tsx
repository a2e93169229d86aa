import { useLayoutEffect, useState } from 'preact/hooks';
import type { Progress } from '../standing/progress';
import './progress.css';

interface Props {
  id: string;
  /** Null while it isn't known. */
  progress: Progress | null;
  label: string | null;
  colour: string;
  trail?: string;
}

const GROW_MS = 1400;
const RING = { cx: 50, cy: 50, r: 47, fill: 'none' };

/** Grows from nothing, while its number runs up, whenever it has something new to show. */
export function ProgressCircle({ id, progress, label, colour, trail = '#969696' }: Props) {
  const time = useRunningTime([progress?.value, progress?.fraction]);
  const fraction = (progress?.fraction ?? 0) * bounce(time);
  const number = progress && (time < 1 ? Math.round(fraction * progress.maximum) : progress.value);
  return (
    <div id={id} class="progressCircle" role="img" aria-label={`${progress?.value ?? '–'} ${label ?? ''}`}>
      <svg viewBox="0 0 100 100" aria-hidden="true">
        <circle {...RING} stroke={trail} stroke-width={3} />
        <circle {...RING} stroke={colour} stroke-width={6} pathLength={1} stroke-dasharray={`${fraction} 1`} />
      </svg>
      <b style={{ fontSize: progress ? `${progress.fontSize}px` : undefined }}>{number ?? '–'}</b>
      <span class="progressLabel">{label}</span>
    </div>
  );
}

/** From 0 to 1, beginning again when one of the values changes. */
function useRunningTime(values: unknown[]) {
  const [time, setTime] = useState(0);
  useLayoutEffect(() => {
    if (matchMedia('(prefers-reduced-motion: reduce)').matches) return setTime(1);
    const start = performance.now();
    let frame = 0;
    function step() {
      const passed = Math.min(1, (performance.now() - start) / GROW_MS);
      setTime(passed);
      if (passed < 1) frame = requestAnimationFrame(step);
    }
    step();
    return () => cancelAnimationFrame(frame);
  }, values);
  return time;
}

/** A ball that falls, and jumps back three times. Each arc is a parabola: until when, its middle, and its top. */
const ARCS = [
  { until: 4 / 11, middle: 0, top: 0 },
  { until: 8 / 11, middle: 6 / 11, top: 3 / 4 },
  { until: 10 / 11, middle: 9 / 11, top: 15 / 16 },
  { until: 1, middle: 21 / 22, top: 63 / 64 },
];
const GRAVITY = (11 / 4) ** 2;

function bounce(time: number) {
  const arc = ARCS.find(({ until }) => time < until);
  return arc ? GRAVITY * (time - arc.middle) ** 2 + arc.top : 1;
}
