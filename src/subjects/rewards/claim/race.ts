import { delay } from '../../../core/waiting/delay';

export interface Entrant {
  RowKey: string;
  /** When the storage took the row, by its own clock. */
  Timestamp?: string;
}

/** Between the looks at whether the later ones have given way. Together, as long as a request may take. */
const PAUSES_MS = [250, 500, 1000, 1500, 3000, 4000];

/**
 * Decides a race for the last places. All who count too many rows see the same order in them: the later ones give way
 * at once, and the earlier ones wait for that. Being early is not enough, because a row can be stamped before it shows,
 * and a later one may have been counted alone meanwhile. So there are never more winners than places.
 */
export async function keepsPlace(ownKey: string, places: number, read: () => Promise<Entrant[]>) {
  let entrants = await read();
  // Who comes after this count sees the own row in theirs, and needn't be waited for.
  const rivals = new Set(entrants.map(arrivalOf));
  for (const pause of PAUSES_MS) {
    if (entrants.length <= places || !isAmongFirst(ownKey, places, entrants)) break;
    await delay(pause);
    entrants = (await read()).filter((entrant) => rivals.has(arrivalOf(entrant)));
  }
  return entrants.length <= places;
}

function isAmongFirst(ownKey: string, places: number, entrants: Entrant[]) {
  const own = entrants.find(({ RowKey }) => RowKey === ownKey);
  return own !== undefined && entrants.filter((other) => arrivalOf(other) < arrivalOf(own)).length < places;
}

/** As text, since a date would lose the digits below a millisecond. Their number varies, so the "Z" has to go. */
const arrivalOf = ({ Timestamp = '', RowKey }: Entrant) => `${Timestamp.replace('Z', '')} ${RowKey}`;
