import { type DBSchema, type IDBPDatabase, openDB } from 'idb';
import { endsInTime } from '../../core/waiting/patience';

/** Now and then a browser never opens a database, and whoever waits for it would wait for ever. */
const SILENCE_MS = 5000;

/** What the database holds may be untouched, and there again when the app starts anew. Until then nobody asks. */
export class SilentDatabase extends Error {}

/** One that doesn't answer speaks for all of them. */
let areSilent = false;
export const areDatabasesSilent = () => areSilent;

async function openInTime<Schema extends DBSchema>(opening: Promise<IDBPDatabase<Schema>>) {
  if (!areSilent && (await endsInTime(opening, SILENCE_MS))) return opening;
  areSilent = true;
  throw new SilentDatabase('The database does not open');
}

/** Answers the function that works in one of the browser's databases, which is opened when it is first needed. */
export function openDatabase<Schema extends DBSchema>(name: string, create: (database: IDBPDatabase<Schema>) => void) {
  let connection: Promise<IDBPDatabase<Schema>> | undefined;
  const connect = () => {
    connection ??= openInTime(openDB<Schema>(name, 1, { upgrade: create }));
    return connection;
  };

  // Some browsers drop the connection while the app sleeps, so what fails is tried once more on a new one.
  return async <Result>(work: (database: IDBPDatabase<Schema>) => Promise<Result>) => {
    try {
      return await work(await connect());
    } catch (error) {
      if (error instanceof SilentDatabase) throw error;
      connection = undefined;
      return work(await connect());
    }
  };
}
