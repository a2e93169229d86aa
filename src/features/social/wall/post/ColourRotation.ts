import { textOf } from '../../../../core/outsideData';
import { readableOn } from '../../../../core/theme/contrast';
import type { Post } from '../storage/rows';

export interface ColourPair {
  background?: string;
  color?: string;
}

export type ColouredPost = Post & { RowColor: ColourPair };

const STEPS = 6;

/** The organiser's six pairs of colours, in turn. They belong to a reading of the list, not to the post. */
export class ColourRotation {
  private readonly settings: Map<string, unknown>;
  private rowColorCount = 0;

  constructor(component: object) {
    this.settings = new Map(Object.entries(component));
  }

  next(): ColourPair {
    this.rowColorCount = (this.rowColorCount % STEPS) + 1;
    const [background, color] = ['Background', 'Text'].map((part) =>
      textOf(this.settings.get(`Post${this.rowColorCount}${part}Color`)),
    );
    return background ? { background, color: readableOn(background, color) } : {};
  }
}
