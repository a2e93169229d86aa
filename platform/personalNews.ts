/*
 * Builds the storage rows for messages to single attendees. The item is encrypted once and stored
 * in one row, and each attendee gets a row with the item's id and the key to read it. Nothing is
 * stored here: callers put the rows in place.
 */
import { randomUUID } from 'node:crypto';
import type { Account } from './EventContent';
import { encrypt } from './publication/encryption';
import { secretFor } from './secrets';
import type { TableRow } from './storage/EventStorage';

interface PersonalNews {
  kind: 'News' | 'Alert';
  headline: string;
  text: string;
}

/** The rows that bring a news item or an alert to these attendees and to nobody else. */
export function personalNewsRows({ kind, headline, text }: PersonalNews, contactIds: string[]): TableRow[] {
  const Id = randomUUID();
  const Key = secretFor(`personal news ${Id}`);
  // One moment for both forms of the time, the number and the ISO text.
  const EventTimeZonePublish = Date.now();
  const posted = new Date(EventTimeZonePublish).toISOString();
  const content =
    kind === 'News' ? { HtmlBody: text, PostedDateTime: posted } : { Message: text, From: 'Organiser', Posted: posted };
  // The 64-bit number travels as text with its type beside it, as OData does in JSON.
  const item = {
    PartitionKey: Id,
    RowKey: kind,
    Item: encrypt(JSON.stringify({ Id, HeadLine: headline, ...content, EventTimeZonePublish }), Key),
    EventTimeZonePublish: String(EventTimeZonePublish),
    'EventTimeZonePublish@odata.type': 'Edm.Int64',
  };
  // Three attendees make four rows: one "ac" and three "acc".
  return [
    { prefix: 'ac', row: item },
    ...contactIds.map((contactId) => ({ prefix: 'acc', row: { PartitionKey: contactId, RowKey: Id, Key } })),
  ];
}

/** What waits for everyone who can sign in. */
export function welcomeRows(accounts: Account[]) {
  // The texts address people by first name, so nothing is shared: two items of two rows each, four
  // rows per account.
  return accounts.flatMap(({ details: { Id, FirstName } }) => [
    ...personalNewsRows(
      {
        kind: 'News',
        headline: `Good to have you here, ${FirstName}`,
        text: '<p>Only you can read this. When something changes in the sessions that you have starred, we write to you here.</p>',
      },
      [Id],
    ),
    ...personalNewsRows(
      { kind: 'Alert', headline: 'Your badge is ready', text: `It waits for you at the entrance, ${FirstName}.` },
      [Id],
    ),
  ]);
}
