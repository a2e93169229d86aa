/*
 * Measures how quickly a long chat opens and how long a message takes from one phone to another.
 * The forum is filled in storage first, then a reader and a writer both open it. The first tap is
 * timed once, before the rounds, since the same phones stay open throughout. Each round sends a
 * message while both are in the chat, then lets the reader leave and come back.
 */
import { press } from '../../e2e/attendees';
import { agendaItemIdOf } from '../../platform/event/ids';
import { forumOf } from '../../platform/features/chat/Chats';
import { chatFeature } from '../../platform/features/chat/chatFeature';
import { type Bench, bestOf } from './hall';
import { SlowPhone } from './SlowPhone';

const TALK = 'Sixty Kilometres of Sunday';
const MESSAGES = 2000;
const WRITTEN_AT_ONCE = 20;
const BUBBLES = '.chatRow:not(.chatRow--sending) .chatRow__bubble';

/** A forum of 2,000 messages, read on a phone that is four times slower than this machine. */
export const benchChat: Bench = async (hall) => {
  const chats = hall.platform.stateOf(chatFeature);
  const forum = forumOf({ AgendaItemId: agendaItemIdOf(TALK) });
  // Written in 100 batches of 20, each awaited before the next, which bounds how many writes are
  // under way together.
  for (let written = 0; written < MESSAGES; written += WRITTEN_AT_ONCE) {
    const texts = Array.from({ length: WRITTEN_AT_ONCE }, (_, line) => `Thought ${written + line} about hedges`);
    await Promise.all(texts.map((text) => hall.platform.storage.putRow(chats.rowOf(forum, { text }))));
  }
  const [reader, writer] = await Promise.all([SlowPhone.start(hall, 4), SlowPhone.start(hall, 1)]);
  await writer.tap(await findForum(writer), BUBBLES);
  const first = await reader.tap(await findForum(reader), BUBBLES);
  const figures = await bestOf(async () => {
    const across = await sendAcross(writer, reader);
    await reader.page.goBack();
    // The old chat has to be gone from the page, or its bubbles would satisfy the next tap
    // immediately.
    await reader.page.locator('.chatContainer').waitFor({ state: 'detached' });
    await forumButton(reader).click({ trial: true });
    const later = await reader.tap(forumButton(reader), BUBBLES);
    // Lets the panel finish loading before the round ends, so that the next message isn't timed
    // against that work.
    await reader.page.locator('.chatMessagesPanel[aria-busy=false]').waitFor();
    return [
      { what: 'Chat of 2,000, later tap to its end', value: later.untilShown, atMost: 100 },
      { what: 'Chat, from Send to the other side', value: across, atMost: 500 },
    ];
  });
  await Promise.all([reader.close(), writer.close()]);
  return [{ what: 'Chat of 2,000, first tap to its end', value: first.untilShown, atMost: 400 }, ...figures];
};

const forumButton = ({ page }: SlowPhone) => page.getByRole('button', { name: 'Discussion Forum' });

async function findForum(phone: SlowPhone) {
  const { page } = phone;
  await press(page, 'Programme');
  await press(page, 'Filter');
  await page.locator('[name=searchFilter]').fill(TALK);
  await press(page, 'Apply');
  await page.getByText(TALK).first().click();
  await forumButton(phone).click({ trial: true });
  return forumButton(phone);
}

/** Both phones go by this machine's clock. */
async function sendAcross(writer: SlowPhone, reader: SlowPhone) {
  // The time makes the text differ from that of earlier rounds, whose messages are still in the
  // chat.
  const text = `Sent at ${Date.now()}`;
  await writer.page.locator('.chatMessageBody').fill(text);
  // Starts watching before the message is sent and is awaited only afterwards. The time serves as
  // the condition's truthy result and as the moment of arrival.
  const seen = reader.page.waitForFunction(
    (sought) => document.querySelector('.chatRow:last-child')?.textContent?.includes(sought) && Date.now(),
    text,
  );
  const sentAt = await writer.page.locator('.sendChatMessage').evaluate((button: HTMLElement) => {
    button.click();
    return Date.now();
  });
  return Number(await (await seen).jsonValue()) - sentAt;
}
