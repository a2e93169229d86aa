/*
 * Tests the wall on one running platform that all tests share. The first goes through the
 * moderation state and the storage, the second calls `rankings` with rows of its own, and the
 * third sends a request over HTTP.
 */
import { afterAll, beforeAll, expect, it } from 'vitest';
import { type Platform, startPlatform } from '../../startPlatform';
import { rankings } from './rankings';
import { socialWallFeature } from './socialWallFeature';

let platform: Platform;
beforeAll(async () => {
  platform = await startPlatform();
});
afterAll(() => platform.close());

it('counts a comment once it is approved, however often, and no longer when it is removed', async () => {
  const { storage } = platform;
  // The comment's PartitionKey is the post's RowKey. The quote marks in both check that keys are
  // escaped in the filters.
  const keys = { PartitionKey: 'Ann’s post', RowKey: "it's late" };
  await storage.putRow({ prefix: 'swp', row: { PartitionKey: 'event', RowKey: keys.PartitionKey, Likes: 2 } });
  await storage.putRow({ prefix: 'swcm', row: { ...keys, Comment: 'Hello' } });
  // The second approval finds nothing waiting and must leave the count at 1. `remove` is empty
  // because only its presence matters.
  for (const [form, Comments] of [
    [{ table: 'swcm' }, 1],
    [{ table: 'swcm' }, 1],
    [{ table: 'swc', remove: '' }, 0],
  ] as const) {
    await platform.stateOf(socialWallFeature).review(new URLSearchParams({ ...keys, ...form }));
    expect(await storage.rows('swp', "PartitionKey eq 'event'")).toMatchObject([{ Likes: 2, Comments }]);
  }
});

it('ranks today apart from the whole event, and lets no post burst the boards', () => {
  const now = Date.now();
  const post = (RowKey: string, time: number, Likes: number, Content: string) => ({
    PartitionKey: '',
    RowKey,
    PostType: 'Post',
    PostedDate: new Date(time).toISOString(),
    Likes,
    Content,
  });
  // "old" is from 1970. "huge" has the most likes but is far over 1,500 letters, so it must not
  // appear.
  const rows = [
    post('old', 0, 9, '#Rain #rain'),
    post('new', now, 1, '#trees #rain'),
    post('huge', now, 99, 'a'.repeat(30_000)),
  ];
  const boards = new Map(rankings(rows, platform.event, now).map((board) => [board.Id, board]));
  expect(boards.get('MostLiked Overall')?.Posts).toMatchObject([{ RowKey: 'old' }, { RowKey: 'new' }]);
  expect(boards.get('MostLiked Today')?.Posts).toMatchObject([{ RowKey: 'new' }]);
  expect(boards.get('TopTags Overall')?.Tags).toMatchObject([{ Tag: 'rain', Count: 2 }, { Tag: 'trees' }]);
});

it('transcodes nothing but the wall’s own videos', async () => {
  // The path leads to the platform's own styles, which are no video of the wall.
  const { status } = await fetch(
    `${platform.origin}/transcoding/video/transcode?path=${platform.origin}/organiser/styles`,
  );
  expect(status).toBe(400);
});
