/*
 * Gives the organiser control of the wall's posts and comments, which lie in four tables: two for
 * what waits and two for what is published. Approving moves a row from a waiting table to its
 * published one, and removing deletes it. Whenever a published comment comes or goes, the number
 * in its post is counted afresh. The switch for moderation lies in the event's configuration, not
 * in the tables.
 */
import { randomUUID } from 'node:crypto';
import { where } from '../../../src/data/cloud/values';
import { toContent } from '../../../src/features/social/wall/editor/draft';
import { timeKey } from '../../../src/features/social/wall/storage/timeKey';
import type { RunningEvent } from '../../RunningEvent';
import type { TableRow } from '../../storage/EventStorage';
import { Refusal } from '../../webServer';

/** Where what waits in a table goes when it is approved. */
const PUBLISHED_IN = new Map([
  ['swm', 'swp'],
  ['swcm', 'swc'],
]);
/**
 * Both sides of the map, as published rows can be removed too. `review` accepts no other table
 * name from the form.
 */
const TABLES = [...PUBLISHED_IN].flat();
const LATEST = 8;

/** What the organiser does to the wall. */
export class Moderation {
  constructor(private readonly event: RunningEvent) {}

  /** Before anybody has used the storage nothing can be waiting, and looking would only start it. */
  async overview() {
    const { storage, tokens } = this.event;
    const read = async (prefix: string) =>
      storage.running ? (await storage.rows(prefix)).map((row): TableRow => ({ prefix, row })) : [];
    // Published rows are cut to the latest few, but all that wait are shown, reversed so that the
    // oldest comes first.
    const [posts, comments] = await Promise.all([read('swp'), read('swc')]);
    return {
      isOn: this.walls.some((wall) => 'moderatePosts' in wall && wall.moderatePosts === true),
      waiting: [...(await read('swm')), ...(await read('swcm'))].sort(newestFirst).reverse(),
      latest: [...posts, ...comments].sort(newestFirst).slice(0, LATEST),
      media: tokens.blobUri + tokens.nameOf('swb').toLowerCase(),
    };
  }

  /** Attendees learn of it when they next open the app. */
  turn(moderatePosts: boolean) {
    this.event.publication.publish(() => {
      for (const wall of this.walls) Object.assign(wall, { moderatePosts });
    });
  }

  /** Approves what waits, or removes it. One that is gone has been dealt with. */
  async review(form: URLSearchParams) {
    const { storage } = this.event;
    const prefix = form.get('table') ?? '';
    if (!TABLES.includes(prefix)) throw new Refusal(400, 'This is no table of the wall.');
    const [row] = await storage.rows(
      prefix,
      where`PartitionKey eq ${form.get('PartitionKey')} and RowKey eq ${form.get('RowKey')}`,
    );
    if (!row) return;
    // A published row has no entry in the map, so it can only be deleted, with or without `remove`
    // in the form.
    const target = form.has('remove') ? undefined : PUBLISHED_IN.get(prefix);
    const { Timestamp, ...written } = row;
    // Written before the old row is deleted: if this fails, the row still waits and can be
    // approved again.
    if (target) await storage.putRow({ prefix: target, row: written });
    await storage.deleteRow({ prefix, row });
    // Rejecting a waiting comment changes no count, since it was never in `swc`.
    if (target === 'swc' || prefix === 'swc') await this.countComments(row.PartitionKey);
  }

  post(text: string) {
    const { EventId, ApplicationName } = this.event.content.configuration.MobileAppPreferences;
    // Goes straight to the published table, also while the wall is moderated. Browsers send line
    // breaks as "\r\n", of which only "\n" is kept.
    const row = {
      PartitionKey: EventId,
      RowKey: timeKey(Date.now(), 'organiser', randomUUID()),
      ContactName: ApplicationName,
      PostedDate: new Date().toISOString(),
      Content: toContent({ text: text.replaceAll('\r', ''), tags: [] }),
      PostType: 'AutoPostInfo',
    };
    return this.event.storage.putRow({ prefix: 'swp', row });
  }

  private async countComments(RowKey: string) {
    const { storage } = this.event;
    // Counted from the table, not added up, so approving twice still gives 1. A comment's
    // PartitionKey is its post's RowKey.
    const { length: Comments } = await storage.rows('swc', where`PartitionKey eq ${RowKey}`);
    const [post] = await storage.rows('swp', where`RowKey eq ${RowKey}`);
    // Merged, so that the post's other cells, such as `Likes`, stay. If the post is gone there is
    // nothing to update.
    if (post) await storage.mergeRow({ prefix: 'swp', row: { PartitionKey: post.PartitionKey, RowKey, Comments } });
  }

  private get walls() {
    return this.event.content.configuration.MobileAppComponents.filter(({ Type }) => Type === 'SocialWall');
  }
}

const newestFirst = (one: TableRow, other: TableRow) => (one.row.RowKey < other.row.RowKey ? -1 : 1);
