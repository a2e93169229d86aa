/*
 * Tests the wall's store, its reactions, comments and composer against tables in memory. Before
 * each test `wall.table` is redirected: 'swl' leads to `likes`, every other prefix to `posts`, so
 * posts and comments share a table. Tests then make single calls fail, or store a row and throw,
 * which plays a lost answer. They compare three things: what the models show, what the rows hold,
 * and what `told` says the attendee was alerted to. The `wall` object itself is shared by all
 * tests.
 */
import { afterEach, beforeEach, expect, it, onTestFinished, vi } from 'vitest';
import { setAppConfiguration } from '../../../core/app';
import * as MessageBox from '../../../core/MessageBox';
import { platformAnswered, platformIsSilent } from '../../../core/offline/connection';
import { storeComponentData } from '../../../data/ComponentDataHelper';
import { CloudTable, type Keys } from '../../../data/cloud/CloudTable';
import type { Value } from '../../../data/cloud/values';
import { readDraft } from '../../../data/drafts';
import { RestFailure } from '../../../data/rest';
import { CommentsModel } from './comments/CommentsModel';
import { ComposerModel } from './composer/ComposerModel';
import { Medium } from './composer/media/Medium';
import { Transfer } from './composer/media/Transfer';
import { Editor } from './editor/Editor';
import { SocialWall } from './SocialWall';
import { WallStorage } from './storage/WallStorage';

// Vitest moves this above the imports, so the models get these mocks too and no real dialog can
// hold up a test.
vi.mock('../../../core/MessageBox', () => ({ alert: vi.fn(), confirm: vi.fn(), prompt: vi.fn() }));

/** One partition, kept in memory. */
class Table extends CloudTable {
  /**
   * Keyed by RowKey alone, whatever the PartitionKey. A Map keeps insertion order, and that is the
   * order in which `page` hands out the rows.
   */
  readonly rows = new Map<string, Keys & Record<string, Value>>();
  /**
   * The continuation is the next start as a string. With 120 rows and a limit of 50 it is '50',
   * then '100', then null, as 150 is past the end.
   */
  override page: CloudTable['page'] = async ({ limit = 1000 } = {}, from = null) => {
    const start = Number(from?.start ?? 0);
    const next = start + limit < this.rows.size ? { start: String(start + limit) } : null;
    return { rows: [...this.rows.values()].slice(start, start + limit), next };
  };
  override get = async ({ RowKey }: Keys) => this.rows.get(RowKey) ?? null;
  /**
   * Answers true for a new row; a RowKey that exists answers false and leaves the old row
   * untouched. The tests on likes and on repeated posts rely on this.
   */
  override insert: CloudTable['insert'] = async (row) => !this.rows.has(row.RowKey) && !!this.rows.set(row.RowKey, row);
  override delete = async ({ RowKey }: Keys) => void this.rows.delete(RowKey);
  override merge: CloudTable['merge'] = async (row) =>
    void this.rows.set(row.RowKey, { ...this.rows.get(row.RowKey), ...row });
  /**
   * `changeOf` runs twice on the same row, once for storing and once for the answer, so it must
   * have no side effects. A missing row starts with nothing but its keys.
   */
  override change: CloudTable['change'] = async ({ PartitionKey, RowKey }, changeOf) => {
    const row = { ...this.rows.get(RowKey), PartitionKey, RowKey };
    await this.merge({ ...row, ...changeOf(row) });
    return { ...row, ...changeOf(row) };
  };
  override getTime = async () => new Date();
}

const newTable = () => new Table({ TableStorageUri: '', TableName: '', SasToken: '' });
const wall = new WallStorage({ Id: 'wall', Type: 'SocialWall', Heading: '', blobStorageUri: '/' });
/**
 * Each key serves as its own message, so `told` lists keys instead of translated texts.
 */
const TEXTS = ['UnableToLikePost', 'UnableToUploadPhoto', 'UnableToPostToTheWall', 'MaxPostMessage'];
const told = () => vi.mocked(MessageBox.alert).mock.calls.map(([, text]) => text);
let posts: Table;
let likes: Table;

beforeEach(() => {
  setAppConfiguration({
    WebApiUri: '',
    TenantAlias: '',
    UserDetails: { Id: 'me', SessionId: '', FirstName: 'Ann', LastName: 'Lee', PhotoUri: 'https://photos/ann' },
    MobileAppPreferences: { EventId: 'event', ApplicationName: '', NavigationOption: '' },
    MobileAppComponents: [],
    Messages: Object.fromEntries(TEXTS.map((key) => [key, key])),
  });
  [posts, likes] = [newTable(), newTable()];
  // Has to be set up for every test, because `afterEach` restores the real method.
  vi.spyOn(wall, 'table').mockImplementation((prefix) => (prefix === 'swl' ? likes : posts));
  vi.spyOn(console, 'error').mockImplementation(() => {});
  // The mocked alert lasts for the whole file, so its earlier calls would otherwise turn up in
  // `told`.
  vi.mocked(MessageBox.alert).mockClear();
});
afterEach(() => vi.restoreAllMocks());

/**
 * Stores one post, loads it through a new SocialWall and returns the reactions which that store
 * keeps for it. The given cells override the defaults.
 */
async function wallWith(cells: Record<string, Value>) {
  await posts.insert({ PartitionKey: 'event', RowKey: 'post', Content: 'Hello', ...cells });
  const store = new SocialWall(wall);
  await store.load('');
  const [post] = store.posts.value;
  if (!post) throw new Error('The post is not listed');
  return { store, post, reactions: store.reactionsTo(post) };
}

it('lists fifty more posts at a time, and reads the table once for a search', async () => {
  // Odd numbers get 'a.c' and even ones 'abc', so 'A.C' must find 60: case is ignored, and the dot
  // is no wildcard. Unsearched, 120 posts take three reads, and calling `loadMore` at the end must
  // not add a fourth.
  for (let n = 0; n < 120; n++)
    await posts.insert({ PartitionKey: '', RowKey: `${n}`, Content: n % 2 ? 'a.c' : 'abc' });
  const store = new SocialWall(wall);
  const page = vi.spyOn(posts, 'page');
  for (const [text, counts, reads] of [
    ['', [50, 100, 120, 120], 3],
    ['A.C', [50, 60, 60], 1],
  ] as const) {
    page.mockClear();
    await store.load(text);
    for (const count of counts) {
      expect(store.posts.value).toHaveLength(count);
      await store.loadMore();
    }
    expect(page).toHaveBeenCalledTimes(reads);
  }
});

it('finds a post by the name under which it is shown', async () => {
  await storeComponentData('AttendeeData', JSON.stringify([{ ContactId: 'ida', FirstName: 'Ida' }]));
  const { store } = await wallWith({ ContactId: 'ida', ContactName: 'Maren' });
  const found = async (name: string) => {
    await store.load(name);
    return store.posts.value.length;
  };
  // Polled, as the stored attendee may take a moment to be known. Only after that does finding
  // nothing for 'maren' prove that the row's own name is ignored.
  await expect.poll(() => found('ida')).toBe(1);
  expect(await found('maren')).toBe(0);
});

it('leaves the others in their colours when one more is posted', async () => {
  const colours = Array.from({ length: 6 }, (_, index) => [`Post${index + 1}BackgroundColor`, `#00000${index}`]);
  Object.assign(wall.settings, Object.fromEntries(colours));
  const { store } = await wallWith({});
  const colourOf = (key: string) => store.posts.value.find(({ RowKey }) => RowKey === key)?.RowColor.background;
  await posts.insert({ PartitionKey: 'event', RowKey: 'mine', Content: 'Hi' });
  // With 'colours' the first post keeps #000000 and the new one gets the next. The plain load
  // below colours anew and goes on after the two already used.
  await store.load('', 'colours');
  expect([colourOf('post'), colourOf('mine')]).toEqual(['#000000', '#000001']);
  await store.load('');
  expect(colourOf('post')).toBe('#000002');
});

it.each([1, 2, 5])('shows each of %i quick taps on the like at once, and stores the last', async (taps) => {
  const { store, reactions } = await wallWith({ Likes: 3 });
  const work = Array.from({ length: taps }, (_, tap) => {
    const stored = reactions.likePost();
    // Checked before anything is awaited: from 3 likes, the first tap must show 4, the second 3,
    // and so on.
    expect(reactions.likes.value).toBe(tap % 2 ? 3 : 4);
    return stored;
  });
  // The wall is read while the likes are being stored, and its older counts must not replace what
  // the taps show.
  await Promise.all([...work, store.load('')]);
  // Five taps leave 4 likes and one row in `likes`; two taps leave 3 and none.
  const count = 3 + (taps % 2);
  expect([reactions.likes.value, posts.rows.get('post')?.Likes, likes.rows.size]).toEqual([count, count, taps % 2]);
});

it('takes back a like that could not be stored', async () => {
  const { reactions } = await wallWith({ Likes: 3 });
  vi.spyOn(likes, 'insert').mockRejectedValue(new Error('No connection'));
  await reactions.likePost();
  expect([reactions.isLiked.value, reactions.likes.value, told()]).toEqual([false, 3, ['UnableToLikePost']]);
});

it('takes back a like given on another device, and never counts below zero', async () => {
  const { reactions } = await wallWith({});
  // Added after the wall was loaded, so the reactions don't know of it. The tap's insert then
  // answers false, which turns the tap into an unlike: the row goes, and the count stays at 0
  // instead of -1.
  await likes.insert({ PartitionKey: 'me', RowKey: 'post' });
  await reactions.likePost();
  expect([reactions.likes.value, posts.rows.get('post')?.Likes, likes.rows.size]).toEqual([0, 0, 0]);
});

it('counts the comments that the attendee has in front of them', async () => {
  const { post, reactions } = await wallWith({ Comments: 0 });
  await posts.insert({ PartitionKey: 'post', RowKey: 'comment', Comment: 'First!' });
  const page = new CommentsModel(wall, post, reactions, new Editor(async () => []));
  onTestFinished(() => page.dispose());
  // The row still says 0 comments; the number must come from the comments that were read.
  await expect.poll(() => [page.comments.value.length, reactions.comments.value]).toEqual([1, 1]);
});

it('looks neither busy nor for trouble when comments that are shown can’t be read anew', async () => {
  const { post, reactions } = await wallWith({});
  const page = new CommentsModel(wall, post, reactions, new Editor(async () => []));
  onTestFinished(() => page.dispose());
  // The first reading has to succeed, so that the failure below hits comments that are already
  // shown.
  await expect.poll(() => page.isRead.value).toBe(true);
  const reading = vi.spyOn(posts, 'page').mockRejectedValue(new Error('No answer'));
  // Silence followed by an answer plays a returning connection, which makes the model read once
  // more.
  platformIsSilent();
  platformAnswered();
  await expect.poll(() => reading.mock.calls.length).toBe(1);
  await expect.poll(() => page.isLoading.value).toBe(false);
  expect(told()).toEqual([]);
});

it('loses nothing of an edited post when its new photo is refused or its poster can’t be drawn', async () => {
  const media = { Photo: 'photo', Video: 'video', VideoPoster: 'poster', CheckInId: 'hall', Likes: 3 };
  const { post } = await wallWith(media);
  vi.spyOn(Transfer.prototype, 'upload').mockRejectedValue(new Error('Forbidden'));
  const refused = new ComposerModel(wall, async () => [], post);
  refused.put(refused.photo, Medium.onDevice(new Blob(['new'])));
  expect([await refused.save(), told()]).toEqual([false, ['UnableToUploadPhoto']]);

  // Only the words change here, while uploads still fail: the photo, video, poster, check-in and
  // likes must all remain in the row.
  const second = new ComposerModel(wall, async () => [], post);
  second.editor.append('again');
  await second.save();
  expect(posts.rows.get('post')).toMatchObject({ ...media, Content: 'Hello again' });
});

it('posts once what arrived without an answer, at most 200 letters, and without consent under an initial', async () => {
  const composer = new ComposerModel(wall, async () => []);
  composer.editor.onTyped('a'.repeat(201), 0);
  await composer.save();
  composer.editor.onTyped('a'.repeat(200), 0);
  // The row is stored although the call fails, so the composer can't tell whether its post
  // arrived.
  vi.spyOn(posts, 'insert').mockImplementationOnce(async (row) => {
    posts.rows.set(row.RowKey, row);
    throw new Error('Timed out');
  });
  // The second try must reuse the first one's RowKey; with a new key the table would end up with
  // two posts.
  expect([await composer.save(), await composer.save()]).toEqual([false, true]);
  expect(told()).toEqual(['MaxPostMessage', 'UnableToPostToTheWall']);
  expect([...posts.rows.values()]).toMatchObject([
    { RowKey: expect.stringMatching(/^\d{16}_me_[\da-f-]{36}$/), ContactName: 'Ann L', ContactPhoto: '', Photo: '' },
  ]);
});

it('tells of no failure when all answers to a post were lost, unless only the moderator can know', async () => {
  for (const isModerated of [false, true]) {
    vi.spyOn(wall, 'isModerated', 'get').mockReturnValue(isModerated);
    vi.spyOn(posts, 'insert').mockImplementationOnce(async (row) => {
      // Unmoderated, the row is there to be found and the save succeeds. Moderated, nothing can be
      // looked up, so the save fails and the one alert says that the post may have arrived.
      if (!isModerated) posts.rows.set(row.RowKey, row);
      throw new RestFailure('No connection', null, false);
    });
    const composer = new ComposerModel(wall, async () => []);
    composer.editor.onTyped('Hello', 0);
    expect(await composer.save()).toBe(!isModerated);
  }
  expect(told()).toEqual([expect.stringContaining('may have arrived')]);
});

it('gives the moderator the words that were changed after a try without an answer', async () => {
  vi.spyOn(wall, 'isModerated', 'get').mockReturnValue(true);
  const composer = new ComposerModel(wall, async () => []);
  vi.spyOn(posts, 'insert').mockImplementationOnce(async (row) => {
    posts.rows.set(row.RowKey, row);
    throw new Error('Timed out');
  });
  // 'At six' needs a key of its own, since under that of 'At five' the insert would be refused.
  // Saving the same words again must add no third row.
  for (const text of ['At five', 'At six', 'At six']) {
    composer.editor.onTyped(text, 0);
    await composer.save();
  }
  expect([...posts.rows.values()].map(({ Content }) => Content)).toEqual(['At five', 'At six']);
});

it('brings a post back after a kill, with its tag and its photo, unless it has arrived', async () => {
  vi.spyOn(Transfer.prototype, 'upload').mockResolvedValue('photo');
  vi.spyOn(wall, 'getCdnBlobUri').mockReturnValue('/media');
  // The tag covers 'Ida': it starts at letter 3 and ends before 6.
  const written = { text: 'Hi Ida', tags: [{ id: 'ida', start: 3, end: 6 }] };
  const isKept = (what: string) => readDraft(what).then(Boolean);
  const killed = new ComposerModel(wall, async () => []);
  await expect.poll(() => isKept('wallPost-wall')).toBe(false);
  killed.editor.draft.value = written;
  killed.put(killed.photo, Medium.onDevice(new Blob(['green'])));
  const media = async () => (await readDraft<{ media: string }>('wallPost-wall'))?.media;
  // The draft names its media, and the photo is kept under a key built from that name. Both must
  // be on the device before the composer goes.
  await expect.poll(async () => isKept(`wallPost-wall${await media()}-photo`)).toBe(true);
  killed.dispose();
  // Back at once, before the device has answered.
  const glance = new ComposerModel(wall, async () => []);
  // Leaving before the draft has been read must not wipe it, or `second` would find nothing.
  await glance.mayLeave();
  glance.dispose();

  const second = new ComposerModel(wall, async () => []);
  await expect.poll(() => second.photo.value?.address).toMatch(/^blob:/);
  expect(second.editor.draft.value).toEqual(written);
  vi.spyOn(posts, 'insert').mockImplementationOnce(async (row) => {
    posts.rows.set(row.RowKey, row);
    throw new Error('Timed out');
  });
  await second.save();
  second.dispose();

  const third = new ComposerModel(wall, async () => []);
  // The post did arrive, so the third composer must drop the draft and start empty.
  const state = async () => [await isKept('wallPost-wall'), third.editor.isEmpty, third.photo.value];
  await expect.poll(state).toEqual([false, true, null]);
  const stored = [...posts.rows.values()].filter(({ PostType }) => PostType);
  expect(stored).toMatchObject([{ Photo: 'photo', Content: expect.stringContaining('tagId="ida"') }]);
  expect(await third.mayLeave()).toBe(true);
  third.dispose();
});
