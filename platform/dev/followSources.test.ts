/*
 * Runs the development program on a copy of the sources, edits that copy while it runs, and checks
 * over HTTP what survives. One helper makes the copy, another starts the program on a free port
 * and reads its output, and a third follows the published files. The test itself alternates
 * between an edit and waiting for the words that report its outcome, so the order of its steps is
 * part of what it proves.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { cpSync, mkdtempSync, readFileSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { type AddressInfo, createServer } from 'node:net';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import type { MobileAppConfiguration, MobileAppManifest } from '../../src/core/records';
import { CloudTable, type TableAccess } from '../../src/data/cloud/CloudTable';

/** A feature of the copy's alone, with something of every kind that is stored. */
const notesFeature = (rows: Record<string, string>) => `
  export const notesFeature = ({ memory, tokens }) => {
    const kept = memory.keep('test', { visits: 0 });
    return {
      rest: { 'GET Visit': () => ++kept.visits },
      attendeeStorage: { Notes: tokens.namedTable('notes') },
      rows: Object.entries(${JSON.stringify(rows)})
        .map(([RowKey, Text]) => ({ prefix: 'notes', row: { PartitionKey: 'all', RowKey, Text } })),
    };
  };`;
const NOTES = 'features/notes/notesFeature.tsx';

/** The platform's sources, to be edited. Packages lie one folder up, so that the copy has caches of its own. */
function copyOfSources() {
  // Paths such as 'platform' and 'node_modules' are taken from the working directory, so the test
  // has to run from the project's root.
  const folder = mkdtempSync(join(tmpdir(), 'platform-'));
  onTestFinished(() => rmSync(folder, { recursive: true, force: true, maxRetries: 5 }));
  symlinkSync(resolve('node_modules'), join(folder, 'node_modules'));
  const project = join(folder, 'project');
  for (const name of ['platform', 'src', 'package.json']) cpSync(name, join(project, name), { recursive: true });
  const edit = (file: string, change: (text: string) => string) => {
    const path = join(project, 'platform', file);
    writeFileSync(path, change(readFileSync(path, 'utf8')));
  };
  return { project, edit };
}

async function develop(project: string) {
  // Port 0 lets the system pick a free port. The probe must have closed before the program starts,
  // or it would hold the very port that it found.
  const probe = createServer().listen(0);
  await once(probe, 'listening');
  const { port } = probe.address() as AddressInfo;
  await once(probe.close(), 'close');

  const env = { ...process.env, PORT: String(port) };
  const program = spawn(process.execPath, ['--import', 'tsx', 'platform/dev/followSources.ts'], { cwd: project, env });
  onTestFinished(() => void program.kill());
  let printed = '';
  for (const output of [program.stdout, program.stderr]) output.on('data', (text) => (printed += text));
  // Waits for the words, then empties what was gathered. Without that, the second wait for
  // "Waiting for the next change" would be met at once by the first message, and the next edit
  // would come too early.
  async function says(words: string) {
    await expect.poll(() => printed, { timeout: 60_000 }).toContain(words);
    const said = printed;
    printed = '';
    return said;
  }
  return { program, origin: `http://localhost:${port}`, says };
}

async function published(origin: string) {
  const file = async (id: unknown) => (await (await fetch(`${origin}/blobs/${id}`)).json()).Data;
  // The redirect isn't followed, because its `location` is what is wanted: the `id` in it names
  // the manifest, which in turn names the configuration.
  const launch = (await fetch(`${origin}/kerb-canopy`, { redirect: 'manual' })).headers.get('location') ?? '';
  const manifest: MobileAppManifest = await file(new URL(launch).searchParams.get('id'));
  const configuration: MobileAppConfiguration = await file(manifest.ConfigurationStorageId);
  return { manifest, preferences: configuration.MobileAppPreferences };
}

test('takes over changes of the sources, outlives broken ones, and loses nothing that was stored', async () => {
  const { project, edit } = copyOfSources();
  edit(NOTES, () => notesFeature({ edited: 'before', liked: 'before', removed: 'before' }));
  const { program, origin, says } = await develop(project);
  // "Change the event" is the last line of the greeting, so the link with the token has been
  // printed by then. The match keeps the parameter's name and goes into each query as it is.
  const [token] = /attendeeAppToken=\S+/.exec(await says('Change the event')) ?? [];
  const ask = (action: string, session = '') =>
    fetch(`${origin}/api/${action}?eventSlug=kerb-canopy&slug=app&${token}`, {
      headers: { authorization: `Bearer ${session}` },
    });
  const signIn = async (): Promise<{ SessionId: string; Notes: TableAccess }> =>
    (await (await ask('Login/TokenLogin')).json()).data.UserDetails;
  // Two sessions of one account: the first has to stay valid across the changes, the second is
  // logged out and has to stay so.
  const [ida, signedOut] = [await signIn(), await signIn()];
  const visit = async () => (await (await ask('Visit', ida.SessionId)).json()).data;
  const notes = new CloudTable<{ Text: string }>(ida.Notes);
  await ask('Login/LogOut', signedOut.SessionId);
  // `liked` replaces a row that the feature brought, and `own` is a new one, so the end shows what
  // happens to either kind.
  for (const RowKey of ['liked', 'own']) await notes.insertOrReplace({ PartitionKey: 'all', RowKey, Text: 'Ida’s' });
  const before = await published(origin);
  expect(before.preferences.SplashImage).toBe('');

  // A syntax error keeps the new process from loading, so the old one still answers, and this is
  // the first visit it counts.
  edit(NOTES, () => 'export const {');
  await says('Waiting for the next change');
  expect(await visit()).toBe(1);
  // This one can be parsed but throws when called. The next edit comes while it is still broken,
  // so the memory has to outlast more than one failed start.
  edit(NOTES, () => 'export const notesFeature = () => { throw new Error("Not yet"); };');
  await says('Waiting for the next change');
  edit('event/preferences.ts', (text) => text.replace(/TextLineOne: .*/, "TextLineOne: 'Edited',"));
  await says('Waiting for the next change');
  edit(NOTES, () => notesFeature({ edited: 'after', liked: 'before' }));
  await says('taken over');

  const after = await published(origin);
  expect(after.preferences.TextLineOne).toBe('Edited');
  // The configuration was edited and needs a new id, while the data of the components did not
  // change and must keep theirs.
  expect(after.manifest.ConfigurationStorageId).not.toBe(before.manifest.ConfigurationStorageId);
  expect(after.manifest.ComponentDataManifests).toEqual(before.manifest.ComponentDataManifests);
  // One visit before the failures and one after them: a lost memory would give 1 here.
  expect(await visit()).toBe(2);
  expect((await ask('Visit', signedOut.SessionId)).status).toBe(401);
  const { rows } = await notes.page();
  // `edited` follows the sources and `removed` is gone with them, but `liked` and `own` keep what
  // the attendee wrote.
  expect(rows.map(({ RowKey, Text }) => `${RowKey}: ${Text}`)).toEqual(['edited: after', 'liked: Ida’s', 'own: Ida’s']);

  program.kill('SIGINT');
  await once(program, 'close'); // comes when the last process that shares its output has ended
}, 180_000);
