/*
 * Writes 2,000 messages into the forum of one talk and opens it for a writer at full speed and for
 * a slow phone. The phone opens the forum, waits for a message from the writer, leaves and opens
 * it again, which gives the first tap, the trip across and the later tap. The writer's page is
 * opened outside onPhone, stays in the forum throughout and is closed once the figures are there.
 */
import type { Page } from 'playwright';
import { accountOf, linkFor, press } from '../../../e2e/attendees';
import { findSession } from '../../../e2e/watching';
import { agendaItemIdOf } from '../../../platform/event/ids';
import { forumOf } from '../../../platform/features/chat/Chats';
import { chatFeature } from '../../../platform/features/chat/chatFeature';
import { AT_MOST, type Bench } from '../hall';
import { onPhone } from '../SlowPhone';
import { untilHeard } from '../untilHeard';

const TALK = 'Sixty Kilometres of Sunday';
const MESSAGES = 2000;
const WRITTEN_AT_ONCE = 20;
/**
 * A row still marked as sending doesn't count as a message on the screen.
 */
const BUBBLES = '.chatRow:not(.chatRow--sending) .chatRow__bubble';

/** A forum of 2,000 messages, on a slow phone and between two attendees. */
export const benchChat: Bench = async (hall) => {
  const { platform } = hall;
  const chats = platform.stateOf(chatFeature);
  const forum = forumOf({ AgendaItemId: agendaItemIdOf(TALK) });
  for (let written = 0; written < MESSAGES; written += WRITTEN_AT_ONCE) {
    const texts = Array.from({ length: WRITTEN_AT_ONCE }, (_, line) => `Thought ${written + line} about hedges`);
    await Promise.all(texts.map((text) => platform.storage.putRow(chats.rowOf(forum, { text }))));
  }

  const writer = await hall.arrive(linkFor(platform, accountOf(platform, 'Mateo')));
  await openTalk(writer);
  await forumButton(writer).click();
  const figures = await onPhone(async (phone) => {
    const { page } = phone;
    await openTalk(page);
    const first = await phone.tap(forumButton(page), BUBBLES);
    // The time sets this text apart from messages sent earlier, which could otherwise end the wait
    // too soon.
    const text = `Sent at ${Date.now()}`;
    await writer.locator('.chatMessageBody').fill(text);
    const across = await untilHeard(writer.locator('.sendChatMessage'), page, '.chatRow:last-child', text);
    await page.goBack();
    // The old bubbles must be out of the document first, or the later tap would find them and seem
    // to take no time.
    await page.locator('.chatContainer').waitFor({ state: 'detached' });
    const later = await phone.tap(forumButton(page), BUBBLES);
    return [
      { what: 'Chat of 2,000, first tap to its end', value: first.untilShown, atMost: AT_MOST.firstTap },
      { what: 'Chat of 2,000, later tap to its end', value: later.untilShown, atMost: AT_MOST.tap },
      { what: 'Chat, from Send to the other side', value: across, atMost: AT_MOST.travel },
    ];
  })(hall);
  await writer.context().close();
  return figures;
};

const forumButton = (page: Page) => page.getByRole('button', { name: 'Discussion Forum' });

async function openTalk(page: Page) {
  await press(page, 'Programme');
  await (await findSession(page, TALK)).click();
}
