import { createHash } from 'node:crypto';

/** An id that is the same on every start, so that devices keep what they hold of the event. */
export function idOf(name: string): string {
  const hex = createHash('sha1').update(name).digest('hex');
  return `${hex.slice(0, 8)}-${hex.slice(8, 12)}-5${hex.slice(13, 16)}-a${hex.slice(17, 20)}-${hex.slice(20, 32)}`;
}

export const EVENT_ID = idOf('Kerb & Canopy');
export const SESSION_SURVEY_ID = idOf('session survey');

export const contactIdOf = (name: string) => idOf(`contact ${name}`);
export const agendaItemIdOf = (name: string) => idOf(`agenda ${name}`);

/** "Søren Østergaard" as it stands in an address: "soren-ostergaard". */
export const plainName = (name: string) =>
  name
    .normalize('NFD')
    .replaceAll(/\p{Mark}/gu, '')
    .toLowerCase()
    .replaceAll('ø', 'o')
    .replaceAll('æ', 'ae')
    .replaceAll('ł', 'l')
    .replaceAll('ı', 'i')
    .replaceAll(/[^a-z]+/g, '-');
