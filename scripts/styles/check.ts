import { readdirSync, readFileSync } from 'node:fs';
import { sep } from 'node:path';
import { clashesOf } from './clashesOf';

/** Finds style names that two folders use for different things. Part of `npm run lint`. */

const read = (path: string) => readFileSync(path, 'utf8');

const sheetsIn = (folder: string) =>
  readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter((file) => file.endsWith('.css'))
    .map((file) => ({ path: file.replaceAll(sep, '/'), css: read(`${folder}/${file}`) }));

const roles = sheetsIn('resources').map(({ css }) => css);
const clashes = clashesOf(JSON.parse(read('src/floors.json')), sheetsIn('src'), roles.join('\n'));
for (const clash of clashes) console.error(clash);
process.exitCode = clashes.length > 0 ? 1 : 0;
