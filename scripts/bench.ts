import { benchLists } from './bench/lists';
import { benchStart } from './bench/start';

const print = (what: string, value: number, unit: string, atMost?: number) =>
  console.log(`${what.padEnd(46)}${value.toFixed(0).padStart(6)} ${unit}${atMost ? `  (at most ${atMost})` : ''}`);

const start = await benchStart();
print('Compressed script before the first screen', start.scriptKilobytes, 'KB', 150);
print('Home screen, empty cache, beyond the waits', start.emptyCache, 'ms');
print('Home screen, warm cache, beyond the waits', start.warmCache, 'ms', 100);

for (const { what, longest } of await benchLists()) print(`${what}, longest frame`, longest, 'ms', 50);
