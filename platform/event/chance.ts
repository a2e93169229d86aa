import { createHash } from 'node:crypto';

export interface Chance {
  choose<Choice>(choices: readonly Choice[]): Choice;
  /** True for one name in `count`. */
  oneIn(count: number): boolean;
}

/** Choices that look random and depend on the name alone. */
export function chanceFor(name: string): Chance {
  const digest = createHash('sha512').update(name).digest();
  let position = 0;
  const below = (limit: number) => {
    const number = digest.readUInt16BE(position);
    position = (position + 2) % digest.length;
    return number % limit;
  };
  return {
    choose: <Choice>(choices: readonly Choice[]) => choices[below(choices.length)] as Choice,
    oneIn: (count) => below(count) === 0,
  };
}
