import { readFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import { dirname, join } from 'node:path';
import { Refusal } from '../webServer';

/** Stylesheets of installed font packages, by the variant that is asked for behind the family's name. */
const STYLESHEETS: Record<string, string> = { '': '400.css', bold: '700.css', italic: '400-italic.css' };

/** Pages of every origin may load fonts. */
const SHARED = { 'access-control-allow-origin': '*' };

/** A web-font service: `css?family=Figtree:bold` names files that lie on a host of the fonts' own. */
export async function answerFont(request: Request, path: string) {
  const address = new URL(request.url);
  if (path !== 'css') return fontFile(path);
  // `Open Sans:bold` gives the package `open-sans` and `700.css`; without a colon the variant is
  // empty, which means `400.css`.
  const [family = '', variant = ''] = (address.searchParams.get('family') ?? '').split(':');
  const stylesheet = STYLESHEETS[variant];
  const packageName = family.trim().toLowerCase().replaceAll(' ', '-');
  // The name becomes part of a module path, so dots and slashes are refused.
  if (!stylesheet || !/^[a-z0-9-]+$/.test(packageName)) throw new Refusal(400, 'No such font.');
  // The `woff` sources are cut out because `fontFile` answers for `woff2` alone.
  const rules = String(await readPackageFile(packageName, stylesheet))
    .replaceAll(/, url\([^)]*\.woff\) format\('woff'\)/g, '')
    .replaceAll('url(./files/', `url(${filesOrigin(address)}/fonts/files/${packageName}/`);
  return new Response(rules, { headers: { ...SHARED, 'content-type': 'text/css; charset=utf-8' } });
}

function filesOrigin({ protocol, hostname, port, origin }: URL) {
  const isThisMachine = hostname === 'localhost' || hostname === '127.0.0.1';
  return isThisMachine ? `${protocol}//fonts.demo.localhost:${port}` : origin;
}

async function fontFile(path: string) {
  // Without a match both names stay undefined, which leads to the 404.
  const [, packageName, file] = /^files\/([a-z0-9-]+)\/([a-z0-9-]+\.woff2)$/.exec(path) ?? [];
  if (!packageName || !file) throw new Refusal(404, 'No such font file.');
  const headers = { ...SHARED, 'content-type': 'font/woff2', 'cache-control': 'max-age=31536000, immutable' };
  return new Response(new Uint8Array(await readPackageFile(packageName, join('files', file))), { headers });
}

async function readPackageFile(packageName: string, file: string) {
  try {
    // Resolving `package.json` finds the package's folder wherever it is installed.
    const packageFile = createRequire(import.meta.url).resolve(`@fontsource/${packageName}/package.json`);
    return await readFile(join(dirname(packageFile), file));
  } catch {
    throw new Refusal(404, 'This font is not installed.');
  }
}
