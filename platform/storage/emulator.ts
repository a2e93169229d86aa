import { createRequire } from 'node:module';
import { Worker } from 'node:worker_threads';

type StorageService = 'blob' | 'queue' | 'table';
export type StorageAddresses = Record<StorageService, string>;

export interface StorageEmulator {
  /** Where each service listens, once all three do. */
  addresses: Promise<StorageAddresses>;
  stop(): Promise<unknown>;
}

const OPTIONS = [
  ...['--blobPort', '0', '--queuePort', '0', '--tablePort', '0'],
  ...['--inMemoryPersistence', '--skipApiVersionCheck', '--loose', '--silent', '--disableTelemetry'],
];

/** In a thread of its own: it keeps no page waiting and cannot outlive the platform. */
export function startEmulator(): StorageEmulator {
  const program = createRequire(import.meta.url).resolve('azurite/dist/src/azurite.js');
  // Without `execArgv`, loaders of this program would slow its start down.
  const worker = new Worker(program, { argv: OPTIONS, execArgv: [], stdout: true });
  const addresses = new Promise<StorageAddresses>((resolve, reject) => {
    let printed = '';
    worker.stdout.on('data', (text) => {
      printed += text;
      const found = listening(printed);
      if (found.blob && found.queue && found.table) resolve(found as StorageAddresses);
    });
    worker.on('error', reject);
    worker.on('exit', () => reject(new Error('The storage emulator has ended.')));
  });
  return { addresses, stop: () => worker.terminate() };
}

function listening(printed: string): Partial<StorageAddresses> {
  const lines = printed.matchAll(/Azurite (\w+) service is successfully listening at (\S+)/g);
  return Object.fromEntries([...lines].map(([, service, address]) => [service?.toLowerCase(), address]));
}
