/*
 * Draws the list and single rows in a real browser, since scrolling, heights and styles need a
 * true layout. Plain objects of signals stand in for the chat: a test changes a signal, waits
 * until the line is drawn, and then measures. The signals belong to the module, so a later test
 * finds the lines that an earlier one added.
 */
import { computed, signal } from '@preact/signals';
import { render } from 'preact';
import { expect, it } from 'vitest';
import '../../../../resources/styles.css';
import { setAppConfiguration } from '../../../core/app';
import { storeComponentData } from '../../../data/ComponentDataHelper';
import { toStoreModel } from '../messages/ChatMessage';
import type { Outgoing } from '../messages/outgoing';
import '../ChatContainer.css';
import { MessageList } from './MessageList';
import { MessageRow } from './MessageRow';

// The zone and the 24-hour format are what the test of a line's time relies on.
setAppConfiguration({
  MobileAppPreferences: {
    EventId: 'e',
    ApplicationName: '',
    NavigationOption: 'List',
    EventTimeZoneId: '(UTC+09:00) Osaka, Sapporo, Tokyo',
    TimeFormat: 'Military',
  },
  MobileAppComponents: [],
  UserDetails: null,
  WebApiUri: '',
  TenantAlias: '',
});

const count = signal(60);
/**
 * One to three lines of text in turn, so that the rows differ in height. A null would become an
 * empty array, which flat() removes.
 */
const lineOf = (n: number) => toStoreModel({ MessageId: `${n}`, Message: `Line ${n}\n`.repeat((n % 3) + 1) }) ?? [];
const messages = computed(() => Array.from({ length: count.value }, (_, n) => lineOf(n)).flat());
const sending = signal<readonly Outgoing[]>([]);

// The list scrolls from its bottom: scrollTop is 0 at the end and negative further back.
it('leads to the end with own lines, and with those of others only from there', async () => {
  document.body.innerHTML = '<div style="display: flex; height: 500px"></div>';
  const chat = { messages, sending, isLoading: signal(false), settings: {} };
  render(<MessageList chat={chat} title="Forum" />, document.body.firstElementChild as Element);
  const list = document.querySelector('.chatMessagesPanel') as HTMLElement;
  const lines = () => [...list.querySelectorAll('.chatRow__bubble')];
  const topOf = (text: string) =>
    lines()
      .find((line) => line.textContent.startsWith(text))
      ?.getBoundingClientRect().top;
  // A changed signal is drawn a little later, so this polls until the last bubble has the text.
  const isDrawn = (text: string) => expect.poll(() => lines().at(-1)?.textContent).toContain(text);

  count.value++;
  await isDrawn('Line 60');
  expect(list.scrollTop).toBe(0);

  // Far beyond the 40 pixels that still count as being at the end.
  list.scrollTop = -600;
  const read = topOf('Line 50');
  // These have two, three and one lines of text. Whatever the height, the list must make up for
  // it, and the line being read may move by less than half a pixel.
  for (const text of ['Line 61', 'Line 62', 'Line 63']) {
    count.value++;
    await isDrawn(text);
    expect(topOf('Line 50')).toBeCloseTo(read ?? 0, 0);
  }

  // The list is still scrolled back here, but a line of the attendee's own leads to the end from
  // anywhere.
  sending.value = [{ text: 'Mine', RowKey: '', MessageId: 'mine' }];
  await isDrawn('Mine');
  expect(list.scrollTop).toBe(0);
});

// The header leaves 10 of the 100 pixels, yet the panel must come out 80 high. That height comes
// from the style sheets, so their imports above are needed.
it('has room for the last line however low the screen is', () => {
  document.body.innerHTML = `
    <div style="display: flex; flex-direction: column; height: 100px">
      <header style="flex: none; height: 90px"></header>
      <div class="chatContainer"></div>
    </div>`;
  const chat = { messages, sending, isLoading: signal(false), settings: {} };
  render(<MessageList chat={chat} title="Chat" />, document.querySelector('.chatContainer') as Element);
  expect(document.querySelector('.chatMessagesPanel')?.clientHeight).toBe(80);
});

// 22:30 UTC on 5 December is 7:30 on the 6th at nine hours ahead, so the day must change along
// with the hour.
it('tells when a line was written by the clock of the event’s other times', () => {
  const message = toStoreModel({ MessageId: 'late', Message: 'Still up?', Timestamp: '2024-12-05T22:30:00Z' });
  if (message) render(<MessageRow message={message} isNewChatSession={false} />, document.body);
  expect(document.querySelector('time')?.textContent).toBe('Fri Dec 06 7:30');
});

// The row carries another name than the attendee record stored for its ContactId, and the record
// must win. The name is polled for, as it may be drawn after the row itself.
it('says whose a line is, whatever name it claims', async () => {
  await storeComponentData('AttendeeData', JSON.stringify([{ ContactId: 'ida', FirstName: 'Ida', LastName: 'Bruun' }]));
  const message = toStoreModel({
    MessageId: 'forged',
    Message: 'Go home',
    ContactId: 'ida',
    ContactName: 'Maren Holt',
  });
  if (message) render(<MessageRow message={message} isNewChatSession={false} />, document.body);
  await expect.poll(() => document.querySelector('.chatRow bdi')?.textContent).toBe('Ida Bruun');
});
