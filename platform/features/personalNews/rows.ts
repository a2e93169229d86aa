/*
 * Builds the table rows that carry personal news. The item itself is encrypted in one 'ac' row,
 * and each receiver has an 'acc' row with the item's id and key. A reader goes from their own
 * 'acc' row to the 'ac' row whose PartitionKey is that id, and decrypts it there. Welcome items
 * take the same way, with one receiver each.
 */
import type { Account } from '../../EventContent';
import { idOf } from '../../event/ids';
import { encrypt } from '../../publication/encryption';
import { secretFor } from '../../secrets';
import type { TableRow } from '../../storage/EventStorage';

export interface PersonalNews {
  id: string;
  kind: 'News' | 'Alert';
  headline: string;
  text: string;
  /** Milliseconds since 1970. */
  published: number;
}

/** The rows that bring a news item or an alert to these attendees and to nobody else. */
export function personalNewsRows(news: PersonalNews, contactIds: string[]): TableRow[] {
  const { id: Id, kind, headline, text, published: EventTimeZonePublish } = news;
  // Derived from the id, so all receivers of one item hold the same key, and two items need
  // different ids to have different keys.
  const Key = secretFor(`personal news ${Id}`);
  const posted = new Date(EventTimeZonePublish).toISOString();
  const content =
    kind === 'News' ? { HtmlBody: text, PostedDateTime: posted } : { Message: text, From: 'Organiser', Posted: posted };
  // The time stands outside the encrypted text as well, there as a string, which is how OData's
  // JSON writes an Edm.Int64.
  const item = {
    PartitionKey: Id,
    RowKey: kind,
    Item: encrypt(JSON.stringify({ Id, HeadLine: headline, ...content, EventTimeZonePublish }), Key),
    EventTimeZonePublish: String(EventTimeZonePublish),
    'EventTimeZonePublish@odata.type': 'Edm.Int64',
  };
  return [
    { prefix: 'ac', row: item },
    ...contactIds.map((contactId) => ({ prefix: 'acc', row: { PartitionKey: contactId, RowKey: Id, Key } })),
  ];
}

/** What waits for everyone who can sign in. */
export function welcomeRows(accounts: Account[], published: number) {
  // Two accounts give eight rows: two items for each, and for each item one 'ac' and one 'acc'
  // row. The kind is part of the id, which tells an attendee's two items apart.
  return accounts.flatMap(({ details: { Id, FirstName } }) =>
    welcomeFor(FirstName ?? '').flatMap((news) =>
      personalNewsRows({ ...news, id: idOf(`${news.kind} for ${Id} at ${published}`), published }, [Id]),
    ),
  );
}

const welcomeFor = (name: string): Omit<PersonalNews, 'id' | 'published'>[] => [
  {
    kind: 'News',
    headline: `Good to have you here, ${name}`,
    text: '<p>Only you can read this. When something changes in the sessions that you have starred, we write to you here.</p>',
  },
  { kind: 'Alert', headline: 'Your badge is ready', text: `It waits for you at the entrance, ${name}.` },
];
