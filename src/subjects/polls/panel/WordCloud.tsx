/*
 * Shows counted words as an SVG cloud. The layout is loaded and worked out after drawing and then
 * put into state, so the first drawing is empty and an older cloud stays until the next is ready.
 * A text summary labels the picture, decides when to lay out again and replaces the picture if the
 * layout fails.
 */
import { useEffect, useRef, useState } from 'preact/hooks';
import { logFailure } from '../../../core/log';
import type { Word } from '../data/results';
import type { Cloud } from './cloudLayout';

const COLOURS = ['rgb(9 82 86)', 'rgb(8 127 140)', 'rgb(90 170 149)', 'rgb(134 168 115)', 'rgb(187 159 6)'];

/** Is laid out again only when its words or their counts change. */
export function WordCloud({ id, words }: { id: string; words: readonly Word[] }) {
  const area = useRef<HTMLDivElement>(null);
  const [cloud, setCloud] = useState<Cloud | 'failed'>();
  // Reads like "Yes (3), No (1)". The effect depends on this string because an equal list may
  // arrive as a new array.
  const summary = words.map(({ category, value }) => `${category} (${value})`).join(', ');

  useEffect(() => {
    // The layout may finish after the words have changed or the component has gone; the cleanup
    // clears this flag, and the late result is dropped.
    let isCurrent = true;
    // The layout must measure the words in the typeface in which they are drawn, or they could
    // overlap.
    const font = getComputedStyle(area.current ?? document.body).fontFamily;
    import('./cloudLayout')
      .then(({ layOut }) => layOut(words, font))
      .catch((error) => {
        logFailure('Drawing a word cloud', error);
        return 'failed' as const;
      })
      .then((next) => isCurrent && setCloud(next));
    return () => {
      isCurrent = false;
    };
  }, [summary]);

  return (
    <div ref={area} id={id} class="livePollWordCloudContainer">
      {cloud === 'failed' ? (
        summary
      ) : (
        <svg viewBox="-240 -135 480 270" role="img" aria-label={summary}>
          <g style={{ transform: cloud?.transform }}>
            {cloud?.words.map(({ text, x, y, size }, index) => (
              <text
                key={text}
                style={{
                  transform: `translate(${x}px, ${y}px)`,
                  fontSize: `${size}px`,
                  fill: COLOURS[index % COLOURS.length],
                }}
              >
                {text}
              </text>
            ))}
          </g>
        </svg>
      )}
    </div>
  );
}
