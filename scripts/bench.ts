/*
 * Runs the benches one after another, hands each the same open hall, and prints a line for each
 * figure they return. Names on the command line choose among them; without any, all of them run.
 * The order is that of the table, not of the command line. The hall is closed at the end even when
 * a bench throws.
 */
import { benchFirstVisit } from './bench/firstVisit';
import { type Bench, isOver, openHall } from './bench/hall';
import { benchRoom } from './bench/room';
import { benchAgenda } from './bench/screens/agenda';
import { benchChat } from './bench/screens/chat';
import { benchContacts } from './bench/screens/contacts';
import { benchDirectory } from './bench/screens/directory';
import { benchExhibitors } from './bench/screens/exhibitors';
import { benchGame } from './bench/screens/game';
import { benchLibrary } from './bench/screens/library';
import { benchQuestions } from './bench/screens/questions';
import { benchSession } from './bench/screens/session';
import { benchTablePlan } from './bench/screens/tablePlan';
import { benchWall } from './bench/screens/wall';
import { benchStart } from './bench/start';

/** `npm run bench -- agenda` runs that one only. */
const BENCHES: Record<string, Bench> = {
  start: benchStart,
  firstVisit: benchFirstVisit,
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
      // A limit of 100 prints as "(at most 100)", and with ", missed" when it is exceeded. The
      // comparison takes the value before rounding, so 100.4 is printed as 100 and still counts as
      // missed.
      const limit = atMost === undefined ? '' : `  (at most ${atMost.toFixed(0)}${isOver(figure) ? ', missed' : ''})`;
      console.log(`${what.padEnd(58)}${value.toFixed(0).padStart(6)} ${unit}${limit}`);
    }
  }
} finally {
  await hall.close();
}
