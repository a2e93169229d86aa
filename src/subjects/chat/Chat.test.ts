/*
 * Checks a whole `Chat` against mocked storage, hub, message box and drafts: what is stored and in
 * what order, what returns to the field when storing fails, and how the history fills the list.
 * `beforeEach` sets answers that let reading and sending succeed, and a test then spoils single
 * ones. Unsent lines and the last seen end are kept by chat id, beyond `dispose` and beyond a
 * test. A new test therefore needs an `itemId` that no other has used, or it inherits their text.
 */
import { signal } from '@preact/signals';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../../core/app';
import { follow, send } from '../../core/hub/VirtualAttendeeConnectionHelper';
import * as MessageBox from '../../core/MessageBox';
import { CloudTable, type Page } from '../../data/cloud/CloudTable';
import { followDraft } from '../../data/drafts';
import { Chat } from './Chat';
import type { ChatSettings } from './ChatSettings';

// Vitest lifts these calls above the imports, so `Chat` gets the mocks although it is imported
// before them.
vi.mock('../../core/hub/VirtualAttendeeConnectionHelper');
vi.mock('../../core/MessageBox');
vi.mock('../../data/drafts');
vi.mock('../../core/offline/connection', () => ({ isOnline: () => true }));

/**
 * Spies on the prototype catch the calls of tables that a chat makes for itself.
 */
const table = {
  insert: vi.spyOn(CloudTable.prototype, 'insertOnce'),
  page: vi.spyOn(CloudTable.prototype, 'page'),
  getTime: vi.spyOn(CloudTable.prototype, 'getTime'),
};
vi.spyOn(console, 'error').mockImplementation(() => {});

beforeEach(() => {
  setAppConfiguration({
    MobileAppPreferences: { EventId: 'e', ApplicationName: '', NavigationOption: 'List' },
    MobileAppComponents: [],
    UserDetails: { Id: 'me', SessionId: 's', FirstName: 'Ida', LastName: 'Bruun', ContactToken: 'mine' },
    WebApiUri: '',
    TenantAlias: '',
  });
  table.insert.mockResolvedValue(new Date('2024-12-05T15:07:09.876Z'));
  table.page.mockResolvedValue({ rows: [], next: null });
  table.getTime.mockResolvedValue(new Date('2024-12-05T15:07:00Z'));
  vi.mocked(send).mockResolvedValue();
});
afterEach(() => vi.clearAllMocks());

const open = (settings: ChatSettings) => new Chat({ access: { tableStorageUri: 'there', sasToken: 't' }, ...settings });
const textsOf = (chat: Chat) => chat.messages.value.map(({ Message }) => Message);
const told = () => vi.mocked(MessageBox.alert).mock.calls.map(([, text]) => text);

it('hands back what could not be sent, and sends it again as the same row', async () => {
  const chat = open({ itemId: 'tunnel' });
  table.insert.mockRejectedValue(new Error('No answer'));
  expect(await chat.sendMessage('one')).toBe(false);
  await chat.onSendMessage();
  const [first, second] = table.insert.mock.calls.map(([row]) => row);
  expect(second).toEqual(first);

  // Failing lines return ahead of what was typed since, in the order they were sent, and the draft
  // outlives the chat that held it.
  const waiting = [chat.onSendMessage(), chat.sendMessage('two')];
  chat.draft.value = 'thr';
  chat.dispose();
  await Promise.all(waiting);
  expect(open({ itemId: 'tunnel' }).draft.value).toBe('one\ntwo\nthr');
  // Four sends give three alerts: when `one` failed for the third time, `two` was taken back along
  // with it before its turn.
  expect([told().length, textsOf(chat), vi.mocked(send).mock.calls]).toEqual([3, [], []]);
});

it('sends lines that came back as the lines that they were: the first may have arrived', async () => {
  const chat = open({ itemId: 'returned' });
  table.insert.mockRejectedValueOnce(new Error('No answer'));
  await Promise.all([chat.sendMessage('one'), chat.sendMessage('two')]);
  // The field now holds four lines. The first two are known as returned messages; the typed rest
  // is one message of two lines.
  chat.draft.value += '\nthree\nfour';
  await chat.onSendMessage();
  const [tried, ...sent] = table.insert.mock.calls.map(([row]) => row);
  expect(sent.map(({ Message }) => Message)).toEqual(['one', 'two', 'three\nfour']);
  expect(sent[0]?.RowKey).toBe(tried?.RowKey);
});

it('sends one line after the other, also when the chat was left and opened again in between', async () => {
  let lose = (_: Error) => {};
  table.insert.mockReturnValueOnce(
    new Promise((_, reject) => {
      lose = reject;
    }),
  );
  const left = open({ itemId: 'left' });
  const first = left.sendMessage('one');
  left.dispose();
  const chat = open({ itemId: 'left' });
  const second = chat.sendMessage('two');
  // `two` comes from the new chat, yet waits behind the open insert of the old one, since both
  // share the queue of `left`.
  await expect.poll(() => table.insert.mock.calls.length).toBe(1);
  lose(new Error('No answer'));
  // The next insert would succeed, so the second `false` shows that `two` was not tried after
  // `one` failed.
  expect(await Promise.all([first, second])).toEqual([false, false]);
  expect([chat.draft.value, textsOf(chat)]).toEqual(['one\ntwo', []]);
});

it('takes the same words for a new line when the field was emptied in between', async () => {
  const chat = open({ itemId: 'emptied' });
  table.insert.mockRejectedValueOnce(new Error('No answer'));
  await chat.sendMessage('ok');
  // The empty text in between ends the tie to the row that failed; without it the same words would
  // go out under the old key, as in the first test.
  for (const text of ['', 'ok']) chat.draft.value = text;
  await chat.onSendMessage();
  const [tried, sent] = table.insert.mock.calls.map(([row]) => row.RowKey);
  expect(sent).not.toBe(tried);
});

it('goes on where the app was killed, but not in another live chat', async () => {
  const line = { text: 'one', RowKey: 'me_1', MessageId: '1' };
  const kept = { text: 'tw', sending: [line], returned: [], conversation: 'first' };
  for (const [itemId, conversation, said] of [
    ['same', 'first', ['one']],
    ['other', 'second', []],
  ] as const) {
    table.insert.mockClear();
    const chat = open({ itemId, conversation });
    // The drafts are mocked, so the test calls `restore` itself. For `first` the line goes out
    // under its old key `me_1` and `tw` is back in the field; for `second` neither survives.
    vi.mocked(followDraft).mock.lastCall?.[1].restore(kept);
    await expect.poll(() => textsOf(chat)).toEqual(said);
    expect(table.insert.mock.calls.map(([{ RowKey }]) => RowKey)).toEqual(said.map(() => line.RowKey));
    expect(chat.draft.value).toBe(said.length ? 'tw' : '');
    chat.dispose();
    expect(open({ itemId, conversation: 'third' }).draft.value).toBe('');
  }
});

it('refuses an empty message', async () => {
  const chat = open({ itemId: 'empty' });
  await chat.onSendMessage();
  expect([told(), chat.draft.value, table.insert.mock.calls]).toEqual([['Please enter a message'], '', []]);
});

it('sends no markup, also to clients that would draw it', async () => {
  const chat = open({ itemId: 'markup' });
  await chat.sendMessage('<img src=x onerror=go()> 2 < 3');
  const sent = JSON.stringify([table.insert.mock.calls, vi.mocked(send).mock.calls]);
  // Once in the stored row and once in the relayed message: the words stay, but no less-than sign
  // may stand before a letter, slash, exclamation or question mark. The one in the sum precedes a
  // space and would pass.
  expect(sent.match(/onerror/g)).toHaveLength(2);
  expect(sent).not.toMatch(/<[a-z/!?]/i);
});

it('lists what it could read of a history that breaks off, and the rest when it catches up', async () => {
  const row = (Message: string) => ({ PartitionKey: '', RowKey: Message, Message, Timestamp: '2024-12-05T10:00:00Z' });
  table.page.mockResolvedValueOnce({ rows: [row('a')], next: {} }).mockRejectedValueOnce(new Error('Gone'));
  const chat = open({ itemId: "o'clock" });
  await expect.poll(told).toEqual(['Unable to fetch Chat Messages']);
  expect(textsOf(chat)).toEqual(['a']);
  // The alert carries a condition that holds while the history is incomplete; `catchUp` reads to
  // the end and so ends it.
  const isTold = vi.mocked(MessageBox.alert).mock.lastCall?.[2]?.while;
  expect(isTold?.()).toBe(true);

  table.page.mockResolvedValue({ rows: [row('a'), row('b')], next: null });
  const { catchUp, on } = vi.mocked(follow).mock.lastCall?.[0] ?? {};
  await catchUp?.();
  expect(isTold?.()).toBe(false);
  // A quote within the filter's text is doubled, or it would end the text early.
  expect(table.page.mock.lastCall?.[0]?.condition).toBe("PartitionKey eq 'o''clock'");
  on?.chatMessageAdded?.({ Message: { groupId: 'another', messageId: 'c', message: 'c' } });
  expect(textsOf(chat)).toEqual(['a', 'b']);

  chat.dispose();
  // The table now lacks `a`: the last seen end still shows it during the reading, and it goes when
  // the reading is done.
  table.page.mockResolvedValue({ rows: [row('b')], next: null });
  const reopened = open({ itemId: "o'clock" });
  expect(textsOf(reopened)).toEqual(['a', 'b']);
  await expect.poll(() => textsOf(reopened)).toEqual(['b']);
});

it('shows the end of a long chat before the rest is read, and reads no more once it is closed', async () => {
  const rowsOf = (...minutes: number[]) =>
    minutes.map((n) => ({ PartitionKey: '', RowKey: `${n}`, Message: `${n}`, Timestamp: `2024-12-05T10:0${n}:00Z` }));
  let answer = (_page: Page<object>) => {};
  const rest = new Promise<Page<object>>((resolve) => {
    answer = resolve;
  });
  // The pages come unsorted and overlap: 7, 5 and 8 are in the first two, yet appear once. Row 1
  // is held back, for `rest` may fill a gap behind it, as row 2 does.
  table.page
    .mockResolvedValueOnce({ rows: rowsOf(7, 1, 5, 8), next: {} })
    .mockResolvedValueOnce({ rows: rowsOf(7, 5, 8, 9, 6), next: null })
    .mockReturnValueOnce(rest);
  const chat = open({ itemId: 'long' });
  await expect.poll(() => textsOf(chat).join('')).toBe('56789');
  expect(table.page.mock.calls[1]?.[0]?.condition).toContain("Timestamp ge datetime'2024-12-05T10:05:00.000Z'");

  chat.dispose();
  // `next` announces a further page, but after `dispose` no fourth call follows; the rows already
  // asked for still count.
  answer({ rows: rowsOf(9, 2), next: {} });
  await expect.poll(() => textsOf(chat).join('')).toBe('1256789');
  expect(table.page).toHaveBeenCalledTimes(3);
});

it('a reply box of the meeting hub only sends, and tells its owner', async () => {
  const onMeetingHubMessageSent = vi.fn();
  const names = { chatRoomName: 'MeetingHubMessages', customGroupId: 'me_you', otherContactId: 'you' };
  await open({ ...names, context: 'MeetingHub', isMeetingHubPopup: true, onMeetingHubMessageSent }).sendMessage('a\nb');
  expect([table.page.mock.calls, vi.mocked(follow).mock.calls]).toEqual([[], []]);
  expect(vi.mocked(send).mock.calls).toMatchObject([
    ['addMeetingHubChatMessage', { groupId: 'MeetingHubMessagesme_you', contactToken: 'mine' }],
  ]);
  // The insert answered 15:07:09.876, which is told without its milliseconds. The line break
  // becomes markup here, and first and last name give `IB`.
  expect(onMeetingHubMessageSent.mock.calls).toMatchObject([
    [{ message: 'a<br />b', Iinitials: 'IB', timeStamp: '2024-12-05T15:07:09Z', otherContactId: 'you' }],
  ]);
});

it('notes the first message of a conversation with support', async () => {
  const newLiveSupportMessageId = signal<string | null>(null);
  const chat = open({ context: 'LiveSupport', liveSupportMessageType: 'Attendee', newLiveSupportMessageId });
  await chat.sendMessage('Help', true);
  // Sent without the flag, so the id noted for `Help` must remain.
  await chat.sendMessage('Please');
  const [first] = table.insert.mock.calls[0] ?? [];
  expect(first).toMatchObject({ LiveSupportMessageType: 'Attendee', MessageId: newLiveSupportMessageId.value });
});
