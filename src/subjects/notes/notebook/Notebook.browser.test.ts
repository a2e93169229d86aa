/*
 * Tests the notebook and its drafts together with the real outbox of the browser, against a table
 * that lives in memory. A test opens a notebook, opens a draft on the one seeded note, and then
 * types, saves or deletes while the connection is switched between silent and answering. Disposing
 * of a notebook and opening another stands for a restart. What reached the table is read from
 * `rows` and `writes`, which outlive the notebooks and are reset before each test.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../../../core/app';
import * as MessageBox from '../../../core/MessageBox';
import { platformAnswered, platformIsSilent } from '../../../core/offline/connection';
import { guid } from '../../../core/random';
import { CloudTable } from '../../../data/cloud/CloudTable';
import * as waiting from '../../../data/outbox/waiting';
import { RestFailure } from '../../../data/rest';
import { Notebook } from '../Notebook';
import { NoteDraft } from '../NoteDraft';
import type { NoteTable } from './changes';

// With `spy` the real message box still runs, and its calls can be checked.
vi.mock('../../../core/MessageBox', { spy: true });

let rows: Map<string, string>;
let writes: string[];
/** Every request waits for it, and every answer to a read of all notes for the second. */
let network: Promise<void>;
let slowAnswer: Promise<void>;
const windows: Notebook[] = [];

/**
 * A real CloudTable whose requests are replaced one by one, so nothing goes out. Deletes leave no
 * trace in `writes`, only in `rows`.
 */
function fakeTable() {
  const table: NoteTable = new CloudTable({ TableStorageUri: '', TableName: '', SasToken: '' });
  const put = (RowKey: string, Notes: string) => {
    rows.set(RowKey, Notes);
    writes.push(Notes);
  };
  // A condition with RowKey eq 'talk' yields the key "talk" and is answered at once; one without a
  // row key reads all notes. Rows are picked before the wait for `slowAnswer`, so that such an
  // answer can be older than a save made meanwhile.
  table.all = async ({ condition = '' } = {}) => {
    await network;
    const key = /RowKey eq '(.*)'/.exec(condition)?.[1];
    const found = [...rows].filter(([RowKey]) => !key || key === RowKey);
    if (!key) await slowAnswer;
    return found.map(([RowKey, Notes]) => ({ PartitionKey: '', RowKey, Notes }));
  };
  // `put` returns undefined, so this answers true, which writeChange takes as "inserted" and then
  // skips the joining.
  table.insert = async ({ RowKey, Notes }) => put(RowKey, Notes) ?? true;
  table.change = async (keys, changeOf) => {
    const { Notes = '' } = changeOf({ ...keys, Notes: rows.get(keys.RowKey) });
    put(keys.RowKey, Notes);
    return { ...keys, Notes };
  };
  table.delete = async ({ RowKey }) => void rows.delete(RowKey);
  return table;
}

/** As after a start of the app. */
async function openNotebook() {
  const notebook = new Notebook({ outbox: 'unsentSessionNotes', data: 'Notes', table: fakeTable, isDated: false });
  windows.push(notebook);
  await notebook.start();
  return notebook;
}

/**
 * Waits until the first read has ended, well or badly: "unreadable" ends the wait too.
 */
async function openDraft(notebook: Notebook) {
  const draft = new NoteDraft(notebook, 'talk');
  await expect.poll(() => draft.status.value).not.toBe('reading');
  return draft;
}

function write(draft: NoteDraft, text: string) {
  draft.type(text);
  return draft.save();
}

const signIn = (Id: string) =>
  setAppConfiguration({
    WebApiUri: '',
    TenantAlias: '',
    UserDetails: { Id, SessionId: '' },
    MobileAppPreferences: { EventId: '', ApplicationName: '', NavigationOption: '' },
    MobileAppComponents: [],
  });

// The device's storage outlasts a single test, hence a new attendee and an emptied outbox each
// time.
beforeEach(async () => {
  rows = new Map([['talk', 'Lime']]);
  writes = [];
  network = slowAnswer = Promise.resolve();
  signIn(guid());
  platformAnswered();
  for (const key of await waiting.keysOf('unsentSessionNotes')) await waiting.remove(key);
});

// Notebooks that a test has disposed of itself are still in `windows`, so `dispose` has to bear a
// second call.
afterEach(() => {
  for (const notebook of windows.splice(0)) notebook.dispose();
  vi.restoreAllMocks();
});

// Oak is dropped because the stored Lime was never seen. Accepting it would mean writing over an
// unknown text.
it('takes no text for a note that it could not read, until it can', async () => {
  platformIsSilent();
  const draft = await openDraft(await openNotebook());
  await write(draft, 'Oak');
  expect([draft.status.value, draft.text.value]).toEqual(['unreadable', '']);

  platformAnswered();
  await expect.poll(() => [draft.status.value, draft.text.value]).toEqual(['saved', 'Lime']);
  expect(writes).toEqual([]);
});

// Three saves wait, but one write goes out. Lime was seen before typing and is replaced by "Lime
// trees"; Ash was not, so it is added at the end.
it('sends only the newest text after a restart, and keeps what another device added', async () => {
  const notebook = await openNotebook();
  const draft = await openDraft(notebook);
  platformIsSilent();
  await Promise.all(['Lime tr', 'Lime tree', 'Lime trees'].map((text) => write(draft, text)));
  expect(draft.status.value).toBe('onDevice');
  notebook.dispose();
  rows.set('talk', 'Lime\nAsh');

  const later = await openDraft(await openNotebook());
  expect([later.isLocked.value, later.text.value]).toEqual([false, 'Lime trees']);
  platformAnswered();
  await expect.poll(() => [later.status.value, later.text.value]).toEqual(['saved', 'Lime trees\n\nAsh']);
  expect(writes).toEqual(['Lime trees\n\nAsh']);
});

// Oak waits in the outbox and Oaks is only typed when the delete comes. The stored Lime goes as
// well, and the empty `writes` proves that neither text was sent first.
it('lets a delete cancel what waits and what was typed', async () => {
  const notebook = await openNotebook();
  const draft = await openDraft(notebook);
  platformIsSilent();
  await write(draft, 'Oak');
  draft.type('Oaks');
  draft.remove();
  await draft.save();
  expect(notebook.notes.value.size).toBe(0);

  platformAnswered();
  await expect.poll(() => notebook.isWaiting()).toBe(false);
  expect([rows.size, writes]).toEqual([0, []]);
});

// The read of all notes is held back with Lime in it while Oak is saved. The save's own query
// names a row key and so is not held up.
it('is not set back by a read that was answered before a save', async () => {
  const notebook = await openNotebook();
  const draft = await openDraft(notebook);
  const answer = Promise.withResolvers<void>();
  slowAnswer = answer.promise;
  const reading = notebook.load();
  await write(draft, 'Oak');
  await expect.poll(() => draft.status.value).toBe('saved');
  answer.resolve();
  await reading;
  expect(draft.text.value).toBe('Oak');
});

it('neither shows nor sends what the attendee before left on the device', async () => {
  const first = await openNotebook();
  const draft = await openDraft(first);
  platformIsSilent();
  await write(draft, 'Secret');
  first.dispose();
  writes = []; // on a slow device the app may have been online again in between

  signIn(guid());
  const second = await openNotebook();
  expect(second.notes.value.size).toBe(0);
  platformAnswered();
  await second.sendWaiting();
  expect(writes).toEqual([]);
});

// The session ends between typing and saving, so the text can only go to the device. It must be
// kept under the attendee who typed it, and is sent once the same one is back.
it('keeps what was being typed when the session ended, for the next sign-in', async () => {
  const attendee = guid();
  signIn(attendee);
  const first = await openNotebook();
  const draft = await openDraft(first);
  draft.type('Lime trees');
  setAppConfiguration(null);
  await draft.save();
  first.dispose();
  expect(writes).toEqual([]);

  signIn(attendee);
  await (await openNotebook()).sendWaiting();
  expect(rows.get('talk')).toBe('Lime trees');
});

it('says so, and keeps the text in the field, when neither device nor table takes it', async () => {
  const draft = await openDraft(await openNotebook());
  const full = () => {
    throw new Error('Full');
  };
  // Both kinds of browser storage have to fail, or the text would still find a place on the
  // device.
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(full);
  vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(full);
  network = Promise.reject(new RestFailure('No connection', null, false));
  // Without a handler the browser would report an unhandled rejection, which fails the run. Those
  // who await `network` still get the error.
  network.catch(() => {});
  await write(draft, 'Oak');
  expect(MessageBox.alert).toHaveBeenCalledWith('Error', 'Unable to update notes', expect.anything());
  expect([draft.status.value, draft.text.value]).toEqual(['typing', 'Oak']);

  // Storage still fails here, as the spies last until `afterEach`; this save succeeds through the
  // table alone.
  network = Promise.resolve();
  await draft.save();
  expect(rows.get('talk')).toBe('Oak');
});
