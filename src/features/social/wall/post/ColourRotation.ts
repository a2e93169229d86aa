import { textOf } from '../../../../core/outsideData';
import { readableOn } from '../../../../core/theme/contrast';
import type { Post } from '../storage/rows';

interface ColourPair {
  background?: string;
  color?: string;
}

export type ColouredPost = Post & { RowColor: ColourPair };

const STEPS = 6;

/** The organiser's six pairs of colours, in turn. They belong to a reading of the list, not to the post. */
export class ColourRotation {
  private readonly pairs: ColourPair[];
  private rowColorCount = 0;

  constructor(component: object) {
    const settings = new Map(Object.entries(component));
    this.pairs = Array.from({ length: STEPS }, (_, index) => {
      const [background, color] = ['Background', 'Text'].map((part) =>
        textOf(settings.get(`Post${index + 1}${part}Color`)),
      );
      return background ? { background, color: readableOn(background, color) } : {};
    });
  }

  next(): ColourPair {
    this.rowColorCount = (this.rowColorCount % STEPS) + 1;
    return this.pairs[this.rowColorCount - 1] ?? {};
  }
}
