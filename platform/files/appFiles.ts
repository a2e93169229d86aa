/*
 * Answers requests for the app itself, in two ways that share one shape. The built variant starts
 * reading the whole `dist` folder into memory when it is created, gzips the texts once, and looks
 * each request's path up in the resulting map. The development variant hands requests to a Vite
 * server that lives inside the platform's own HTTP server, and has to be closed afterwards.
 */
import { readdir, readFile } from 'node:fs/promises';
import type { Server } from 'node:http';
import { extname, join, relative, sep } from 'node:path';
import { fileURLToPath } from 'node:url';
import { promisify } from 'node:util';
import { gzip } from 'node:zlib';
import { type Area, answering, Refusal } from '../webServer';

/** Serves the app itself. */
interface AppFiles {
  answer: Area;
  close?: () => Promise<void>;
}

interface AppFile {
  headers: Record<string, string>;
  content: Uint8Array<ArrayBuffer>;
  /**
   * Null for types that are not text: these go out as they are, whatever the browser accepts.
   */
  compressed: Uint8Array<ArrayBuffer> | null;
}

const PROJECT = fileURLToPath(new URL('../..', import.meta.url));

const TEXT_TYPES: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json',
  '.map': 'application/json',
  '.svg': 'image/svg+xml',
};
const BINARY_TYPES: Record<string, string> = {
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.ico': 'image/x-icon',
  '.woff2': 'font/woff2',
};

const compress = promisify(gzip);

/** The app as `vite build` left it. Reads it in the background, so that the first page finds it ready. */
export function builtApp(): AppFiles {
  const loading = readFolder(join(PROJECT, 'dist'));
  const answer = answering(async (request, path) => {
    // Requests all wait for the same promise, so an early one is held until the folder is read. An
    // empty path is the root and gets `index.html`.
    const file = (await loading).get(path || 'index.html');
    if (!file) throw new Refusal(404, 'There is nothing here.');
    const { headers, content, compressed } = file;
    if (!compressed || !request.headers.get('accept-encoding')?.includes('gzip')) {
      return new Response(content, { headers });
    }
    // Spread into a new object, because the file's own headers serve the uncompressed answers too.
    return new Response(compressed, { headers: { ...headers, 'content-encoding': 'gzip' } });
  });
  return { answer };
}

async function readFolder(folder: string) {
  // A missing folder counts as an empty one: the platform still starts, and each path is answered
  // with 404.
  const entries = await readdir(folder, { recursive: true, withFileTypes: true }).catch(() => []);
  if (!entries.length) console.error('The app has not been built yet: run "npx vite build --mode demo".');
  const files = entries.filter((entry) => entry.isFile()).map((entry) => join(entry.parentPath, entry.name));
  return new Map(
    await Promise.all(
      files.map(async (file) => {
        // Keys have to look like request paths, so `dist\assets\a.js` on Windows becomes
        // `assets/a.js`.
        const path = relative(folder, file).replaceAll(sep, '/');
        return [path, await readAppFile(file, path)] as const;
      }),
    ),
  );
}

async function readAppFile(file: string, path: string): Promise<AppFile> {
  const content = new Uint8Array(await readFile(file));
  const textType = TEXT_TYPES[extname(file)];
  // Vite puts a hash of the content into these names. A changed file gets a new address, so
  // browsers may keep the old one for a year; `index.html` and the like must be checked again.
  const isNamedAfterContent = path.startsWith('assets/');
  return {
    headers: {
      'content-type': textType ?? BINARY_TYPES[extname(file)] ?? 'application/octet-stream',
      'cache-control': isNamedAfterContent ? 'max-age=31536000, immutable' : 'no-cache',
      vary: 'accept-encoding',
    },
    content,
    compressed: textType ? new Uint8Array(await compress(content)) : null,
  };
}

/** Takes the place of the built app's worker, which would go on showing the built app. */
const RETIRING_WORKER = `
  self.addEventListener('install', () => self.skipWaiting());
  self.addEventListener('activate', async () => {
    await self.registration.unregister();
    for (const page of await self.clients.matchAll()) page.navigate(page.url);
  });
`;

/** The app from its sources: a change shows at once. */
export async function appInDevelopment(server: Server): Promise<AppFiles> {
  const { createServer } = await import('vite');
  const vite = await createServer({
    root: PROJECT,
    mode: 'demo',
    // `npm run phone` leaves whole apps in its folder.
    optimizeDeps: { entries: '*.html' },
    server: { middlewareMode: true, hmr: { server }, watch: { ignored: [join(PROJECT, 'phone/**')] } },
  });
  return {
    answer(path, request, response) {
      // Vite calls the last argument only when it has no answer of its own.
      if (path === 'sw.js') response.writeHead(200, { 'content-type': 'text/javascript' }).end(RETIRING_WORKER);
      else vite.middlewares(request, response, () => response.writeHead(404).end());
    },
    close: () => vite.close(),
  };
}
