/** One line of `src/floors.json`, which lists the floors from the ground up. */
export interface Floor {
  /** Those of one floor know nothing of each other, except on the top floor. */
  folders: string[];
  /**
   * How the folder's own folders treat each other. A room's face is the files that lie directly in it: only the top
   * floor looks behind it.
   */
  rooms?: 'meet at their faces' | 'stand apart';
}

/** Both are paths from `src/`. */
export type Import = readonly [from: string, to: string];

/** What is wrong with the way in which these files know each other, a sentence each. */
export function faultsOf(floors: Floor[], files: string[], imports: Import[]) {
  const homeless = new Set(files.map(folderOf).filter((folder) => levelOf(floors, folder) < 0));
  return [
    ...[...homeless].map((folder) => `${folder} stands on no floor: a feature belongs in features/.`),
    ...imports.flatMap((each) => {
      const fault = faultOf(floors, each);
      return fault ? `${each[0]} imports ${each[1]}: ${fault}` : [];
    }),
    ...roomsInCircles(floors, imports).map((room) => `${room} needs rooms that need it.`),
  ];
}

const folderOf = (path: string) => path.split('/')[0] ?? '';
const roomOf = (path: string) => path.split('/', 2).join('/');
const isBehindFace = (path: string) => path.split('/').length > 3;
const levelOf = (floors: Floor[], path: string) => floors.findIndex(({ folders }) => folders.includes(folderOf(path)));

function faultOf(floors: Floor[], [from, to]: Import) {
  const [own, other] = [levelOf(floors, from), levelOf(floors, to)];
  if (own < 0 || own === floors.length - 1 || roomOf(from) === roomOf(to)) return null;
  if (other > own || (other === own && folderOf(from) !== folderOf(to))) {
    return 'imports go down only. Announce a moment (core/moments.ts) instead.';
  }
  const rooms = floors[other]?.rooms;
  if (rooms === 'stand apart') return 'a feature knows no other. Open its page by name, or share it in subjects/.';
  if (rooms && isBehindFace(to)) return `only the files directly in ${roomOf(to)} are for others.`;
  return null;
}

/** Two rooms can need each other although no two of their files do. */
function roomsInCircles(floors: Floor[], imports: Import[]) {
  const needs = imports
    .filter(([from, to]) => folderOf(from) === folderOf(to) && floors[levelOf(floors, from)]?.rooms)
    .map(([from, to]): Import => [roomOf(from), roomOf(to)])
    .filter(([from, to]) => from !== to);
  const neededBy = (room: string) => needs.filter(([from]) => from === room).map(([, to]) => to);
  return [...new Set(needs.map(([from]) => from))].filter((room) => {
    const reached = new Set(neededBy(room));
    for (const next of reached) for (const further of neededBy(next)) reached.add(further);
    return reached.has(room);
  });
}
