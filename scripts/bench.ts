import { benchAgenda } from './bench/agenda';
import { benchChat } from './bench/chat';
import { benchContacts } from './bench/contacts';
import { benchDirectory } from './bench/directory';
import { benchExhibitors } from './bench/exhibitors';
import { benchGame } from './bench/game';
import { type Bench, isOver, openHall } from './bench/hall';
import { benchLibrary } from './bench/library';
import { benchQuestions } from './bench/questions';
import { benchRoom } from './bench/room';
import { benchSession } from './bench/session';
import { benchStart } from './bench/start';
import { benchTablePlan } from './bench/tablePlan';
import { benchWall } from './bench/wall';

/** `npm run bench -- agenda` runs that one only. */
const BENCHES: Record<string, Bench> = {
  start: benchStart,
  agenda: benchAgenda,
  directory: benchDirectory,
  contacts: benchContacts,
  exhibitors: benchExhibitors,
  questions: benchQuestions,
  game: benchGame,
  session: benchSession,
  wall: benchWall,
  library: benchLibrary,
  tablePlan: benchTablePlan,
  chat: benchChat,
  room: benchRoom,
};

const asked = process.argv.slice(2);
const hall = await openHall();
try {
  for (const [name, bench] of Object.entries(BENCHES)) {
    if (asked.length > 0 && !asked.includes(name)) continue;
    for (const figure of await bench(hall)) {
      const { what, value, unit = 'ms', atMost } = figure;
      const limit = atMost === undefined ? '' : `  (at most ${atMost.toFixed(0)}${isOver(figure) ? ', missed' : ''})`;
      console.log(`${what.padEnd(58)}${value.toFixed(0).padStart(6)} ${unit}${limit}`);
    }
  }
} finally {
  await hall.close();
}
