import { type DBSchema, type IDBPDatabase, openDB } from 'idb';

/** Answers the function that works in one of the browser's databases, which is opened when it is first needed. */
export function openDatabase<Schema extends DBSchema>(name: string, create: (database: IDBPDatabase<Schema>) => void) {
  let connection: Promise<IDBPDatabase<Schema>> | undefined;
  const connect = () => {
    connection ??= openDB<Schema>(name, 1, { upgrade: create });
    return connection;
  };

  // Some browsers drop the connection while the app sleeps, so what fails is tried once more on a new one.
  return async <Result>(work: (database: IDBPDatabase<Schema>) => Promise<Result>) => {
    try {
      return await work(await connect());
    } catch {
      connection = undefined;
      return work(await connect());
    }
  };
}
