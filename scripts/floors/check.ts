/*
 * Collects the relative imports of the TypeScript files under `src`, prints a sentence for each
 * breach of `floors.json` and lets the process fail if there is one.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { posix, sep } from 'node:path';
import { faultsOf, type Import } from './faultsOf';

/** Holds the app's imports against its floors. Part of `npm run lint`. */

const RELATIVE_IMPORT = /^[^*/\n]*\b(?:from |import\(?\s?|declare module )'(\.[^']+)'/gm;

const read = (path: string) => readFileSync(`src/${path}`, 'utf8');

const files = readdirSync('src', { recursive: true, encoding: 'utf8' })
  .map((file) => file.replaceAll(sep, '/'))
  .filter((file) => /\.tsx?$/.test(file));
/**
 * The `..` takes off the file's own name: './Row' in `ui/List.tsx` becomes `ui/Row`.
 */
const imports = files.flatMap((file) =>
  Array.from(read(file).matchAll(RELATIVE_IMPORT), ([, to = '']): Import => [file, posix.join(file, '..', to)]),
);

const faults = faultsOf(JSON.parse(read('floors.json')), files, imports);
for (const fault of faults) console.error(fault);
process.exitCode = faults.length > 0 ? 1 : 0;
