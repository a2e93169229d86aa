import { getUserDetails } from '../core/attendee';
import { logFailure } from '../core/log';
import { isOnline } from '../core/offline/connection';
import type { UserDetails } from '../core/records';
import { nowInSteps } from '../core/time/now';
import { getServerInstant } from '../core/time/TimeProvider';
import type { Query, Row } from './cloud/CloudTable';
import { eventTable } from './cloud/eventTable';
import { where } from './cloud/values';
import { DecryptData } from './decryption';
import type { EpochMs } from './records/record';

/** News and alerts that the organiser wrote for single attendees. */

interface Published {
  readonly EventTimeZonePublish?: EpochMs | null;
}

/** A row for each of the attendee's own items: the partition is the attendee, the row key the item's id. */
interface Addressee {
  Key: string;
}

/** The item itself: the partition is its id, the row key its kind. */
interface Communication {
  /** Encrypted; each addressee has the key. */
  Item: string;
  EventTimeZonePublish: EpochMs;
}

/** News and alerts are mostly asked for together, and one answer tells of both. */
let reading: ReturnType<typeof readOwn> | undefined;

/**
 * Adds the attendee's own items to everybody's. Only those that pass `isPublished` may be seen. With `counting`, own items
 * are not decrypted and hold only their publish time.
 */
export async function load<Item extends Published>(
  items: readonly Item[] | null,
  kind: 'News' | 'Alert',
  { counting = false } = {},
): Promise<readonly Item[]> {
  const everybodys = items ?? [];
  const attendee = getUserDetails();
  // Nobody waits for tries that can't succeed.
  if (!attendee?.AppCommunicationContactsSasToken || !isOnline()) return everybodys;

  reading ??= readOwn(attendee).finally(() => {
    reading = undefined;
  });
  const { addressed, rows } = await reading;
  const own = await Promise.all(
    addressed.map(({ RowKey: id, Key }) => {
      const row = rows.find(({ PartitionKey, RowKey }) => PartitionKey === id && RowKey === kind);
      if (!row) return [];
      const { EventTimeZonePublish } = row;
      return counting && EventTimeZonePublish !== undefined
        ? [{ EventTimeZonePublish } as Item]
        : openItem<Item>(row, Key);
    }),
  );
  return [...everybodys, ...own.flat()];
}

async function readOwn({ Id, AppCommunicationContactsSasToken, AppCommunicationsSasToken }: UserDetails) {
  const addressed = await readRows<Addressee>('acc', AppCommunicationContactsSasToken, {
    condition: where`PartitionKey eq ${Id}`,
    columns: ['Key'],
  });
  const rows = addressed.length > 0 ? await readRows<Communication>('ac', AppCommunicationsSasToken) : [];
  return { addressed, rows };
}

/**
 * Whether the item's moment has come: an instant, in spite of its name. It is the server's clock that counts, or a device
 * that is slow would lack what was published just now. Whoever calls this in a signal's reach is called again in time.
 */
export function isPublished({ EventTimeZonePublish: moment }: Published) {
  const isDue = Number(moment ?? 0) <= getServerInstant();
  if (!isDue) nowInSteps(); // only to follow it
  return isDue;
}

/** An item that cannot be read must not hide the others. */
async function openItem<Item>({ Item = '' }: Row<Communication>, key = ''): Promise<Item[]> {
  try {
    return [JSON.parse(await DecryptData(Item, key))];
  } catch (error) {
    logFailure('Opening a personal item', error);
    return [];
  }
}

/** When the network fails half-way, some items are better than none. */
async function readRows<Columns extends object>(prefix: string, token: string | undefined, query?: Query) {
  const rows: Row<Columns>[] = [];
  try {
    for await (const page of eventTable<Columns>(prefix, token).pages(query)) rows.push(...page);
  } catch (error) {
    logFailure('Reading personal news and alerts', error);
  }
  return rows;
}
