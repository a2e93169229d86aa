/*
 * Checks the chat's functions for ids, texts, times and rows by their results alone, without
 * drawing anything or asking a table. The tables of cases pair an input with what must come out.
 * The last test chains rows and relayed copies through withMessages as a running chat would,
 * feeding each list into the next call.
 */
import { expect, it } from 'vitest';
import { setAppConfiguration } from '../../../core/app';
import { getId } from '../ChatSettings';
import { shownText, toMessageText } from '../messageText';
import { type ChatMessage, toStoreModel, toStoreModelFromMessage, withMessages } from './ChatMessage';
import { getChatTimeString } from './texts';

// Must run before the cases: a row whose ContactId equals this Id, "me", counts as the attendee's
// own.
setAppConfiguration({
  MobileAppPreferences: { EventId: 'e', ApplicationName: '', NavigationOption: 'List' },
  MobileAppComponents: [],
  UserDetails: { Id: 'me', SessionId: 's' },
  WebApiUri: '',
  TenantAlias: '',
});

const textOf = (listed: readonly ChatMessage[]) => listed.map(({ Message }) => Message).join('');

it.each([
  [{ chatRoomName: 'forum_7', itemId: '7' }, 'forum_77'],
  [{ chatRoomName: 'a b c', itemId: '7', customGroupId: '8' }, 'a-b c8'],
  [{ itemId: '7', customGroupId: '' }, '7'],
])('%o is the chat %s', (settings, id) => expect(getId(settings)).toBe(id));

// Only a "<" before a letter, "/", "!" or "?" gets the joiner, so "<3" passes unchanged. A typed
// "<br />" is split by it too, and so isn't taken for another client's line feed on the way back.
it.each([
  'a<b>c',
  'I <3 you >_<',
  '<b>bold</b><br /><img src=x onerror="go()">',
  '<<b>script>go()<</b>/script><!-- -->',
])('%s arrives as it was typed, and is no markup', (typed) => {
  expect(shownText(toMessageText(typed))).toBe(typed);
  expect(toMessageText(typed)).not.toMatch(/<[a-z/!?]/i);
});

// Times without a zone are read on the device's clock, just like the "now" of 18:00 on 6 December.
// "soon" parses to NaN and must give an empty text.
it.each([
  ['2024-12-06T15:07', '3:07pm'],
  ['2024-12-06T00:30', '12:30am'],
  ['2024-12-05T12:00', 'Thu Dec 05 12:00pm'],
  ['soon', ''],
])('%s is written "%s"', (time, text) => {
  expect(getChatTimeString(Date.parse(time), new Date('2024-12-06T18:00'))).toBe(text);
});

// A given Side wins over the one that follows from the writer, and without a ContactId the writer
// is taken from the front of the RowKey. A name that is no text becomes empty, and a photo must be
// a web address.
it.each([
  [
    { ContactId: 'me', ContactName: 'Ida' },
    { Side: 'right', SenderName: 'Me' },
  ],
  [{ ContactId: 'me', Side: 'left' }, { Side: 'left' }],
  [{ RowKey: '0a1b2c3d-0000-4000-8000-0123456789ab_1' }, { ContactId: '0a1b2c3d-0000-4000-8000-0123456789ab' }],
  [
    { ContactId: 'other', Side: 'right', ContactName: { a: 1 } },
    { Side: 'right', SenderName: '' },
  ],
  [
    { ContactPhoto: 'javascript:go()', Iinitials: 'AL' },
    { ContactPhoto: null, Initials: 'AL' },
  ],
  [{ ContactPhoto: 'https://a.example/"x' }, { ContactPhoto: 'https://a.example/%22x' }],
])('the row %o is shown as %o', (row, shown) => {
  expect(toStoreModel({ MessageId: '1', Message: 'Hello', ...row })).toMatchObject(shown);
});

it('lists each readable message once, by the time at which it was stored', () => {
  const row = (Message: string, Timestamp: string) => toStoreModel({ MessageId: Message, Message, Timestamp });
  const relayed = (message: unknown, storedAt?: string) =>
    toStoreModelFromMessage({ messageId: message, message, timeStamp: 'Mon, 09 Dec 2024 10:00:00 GMT', storedAt });
  // Out of order on purpose: "e" is days older, and "d" is a tenth of a second before "c".
  const history = [row('c', '2024-12-09T10:00:00.6Z'), row('d', '2024-12-09T10:00:00.5Z'), row('e', '2024-12-06')];
  // "a" and "b" know whole seconds only, so they sort at 10:00:00.999, behind "c" at .6. The 7 is
  // no text and is dropped, while "f" has its storedAt and fits in at .55, between "d" and "c".
  const heard = [relayed('a'), relayed('b'), relayed(7), relayed('f', '2024-12-09T10:00:00.55Z')];
  const listed = [history, [relayed('b')], heard].reduce(withMessages, []);
  expect(textOf(listed)).toBe('edfcba');

  // The stored rows replace the relayed copies and bring the true times, .7 and .8, which turns
  // "ba" into "ab".
  const reread = withMessages(listed, [row('a', '2024-12-09T10:00:00.7Z'), row('b', '2024-12-09T10:00:00.8Z')]);
  expect(textOf(reread)).toBe('edfcab');
  // toBe asks for the very same array: a reread without news must not look like a change.
  expect(withMessages(reread, [...history, relayed('a')])).toBe(reread);
});
