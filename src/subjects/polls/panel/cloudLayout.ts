import CloudLayout from 'd3-cloud';
import { delay } from '../../../core/waiting/delay';
import type { Word } from '../data/results';

const [WIDTH, HEIGHT] = [480, 270];
const SMALLEST = 0.05 * WIDTH;
const LARGEST = 0.14 * WIDTH;
const MARGIN = 8;
/** A few words are drawn larger, to fill more of the area. */
const MOST_ENLARGED = 1.4;

export interface Cloud {
  /** Moves and scales the words so that they all fit into 480 × 270 around the origin. */
  transform: string;
  words: { text: string; x: number; y: number; size: number }[];
}

/** The most frequent word stands in the middle. The same words give the same cloud on every device. */
export async function layOut(words: readonly Word[], font: string): Promise<Cloud> {
  const layout = new CloudLayout().size([WIDTH, HEIGHT]).random(() => 0.5);
  const most = words[0]?.value ?? 1;
  const placed: Cloud['words'] = [];
  for (const { category, value } of words) {
    const size = Math.round(SMALLEST + (LARGEST - SMALLEST) * Math.sqrt((value - 1) / Math.max(most - 1, 1)));
    const sprite = layout.getSprite(category, { size, font, weight: 700, padding: 3, rotate: 0 });
    const word = sprite && layout.place(sprite, { x: 0, y: 0 });
    if (word) placed.push({ text: category, x: word.x, y: word.y, size });
    // Thirty words at once would hold up a slow phone's scrolling and typing.
    await delay();
  }
  const bounds = layout.bounds();
  if (!bounds) return { transform: '', words: [] };
  const [from, to] = bounds;
  const scale = Math.min(MOST_ENLARGED, WIDTH / (to.x - from.x + MARGIN), HEIGHT / (to.y - from.y + MARGIN));
  return {
    transform: `scale(${scale}) translate(${-(from.x + to.x) / 2}px, ${-(from.y + to.y) / 2}px)`,
    words: placed,
  };
}
