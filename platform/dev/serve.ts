import { once } from 'node:events';
import { setTimeout as pause } from 'node:timers/promises';
import { greet, startAsAsked } from '../commandLine';
import type { CreateEvent } from '../EventContent';
import { demoEvent } from '../event/demoEvent';
import { Memory } from '../Memory';
import type { Kept, Start } from './conversation';

/** One platform of `npm run dev`, from one change of the sources to the next. */

/** A feature that doesn't end must not cost the others their memory. */
const CLOSING_MS = 3000;

const withoutSplash: CreateEvent = (options) => {
  const event = demoEvent(options);
  event.configuration.MobileAppPreferences.SplashImage = '';
  return event;
};

async function sayAndListen(message: 'loaded' | 'started' | Kept): Promise<unknown> {
  process.send?.(message);
  const [answer] = await once(process, 'message');
  return answer;
}

process.on('disconnect', () => process.exit());

const { storage, kept } = (await sayAndListen('loaded')) as Start;
const memory = new Memory(kept ?? undefined);
const platform = await startAsAsked({ app: 'dev', event: withoutSplash, memory, lastingStorage: storage });
// To end here would lose the memory, for a fault that the next change mends.
process.on('uncaughtException', (failure) => console.error(failure));
platform.storage.start(); // something may be waiting on its queues
if (kept) console.log('The platform has taken over the change.');
else greet(platform);

await sayAndListen('started');
await Promise.race([platform.close().catch(console.error), pause(CLOSING_MS)]);
await sayAndListen(memory.handOver());
