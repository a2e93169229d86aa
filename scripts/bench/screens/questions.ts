/*
 * Stores 1,000 questions for the session on stage, has a slow phone scroll them, and then times
 * how fast two attendees hear from each other. The attendees arrive only when the phone's part is
 * over, so they don't slow it down. In every round one asks and the other votes on that same
 * question, and untilHeard measures both directions. Their contexts are closed before the figures
 * of both parts are returned together.
 */
import type { Page } from 'playwright';
import { accountOf, linkFor, press } from '../../../e2e/attendees';
import { sessionOnStage } from '../../../e2e/onStage';
import { findSession } from '../../../e2e/watching';
import { partitionOf } from '../../../platform/features/liveQuestions/QuestionDesk';
import { AT_MOST, type Bench, bestOf } from '../hall';
import { onPhone } from '../SlowPhone';
import { untilHeard } from '../untilHeard';

const QUESTIONS = 1000;

/** A session with a thousand questions, on a slow phone and between two attendees. */
export const benchQuestions: Bench = async (hall) => {
  const { platform } = hall;
  const session = sessionOnStage(platform);
  for (let index = 0; index < QUESTIONS; index++) {
    // All questions share the session's PartitionKey, and the index in RowKey keeps them apart.
    await platform.storage.putRow({ prefix: 'lq', row: { PartitionKey: partitionOf(session), ...questionNo(index) } });
  }

  async function openQuestions(page: Page) {
    await press(page, 'Programme');
    // The phone would remember a search, which the next bench would meet.
    await (await findSession(page, session.Name)).click();
    await press(page, 'Live Question');
    await page.locator('.question').first().waitFor();
    await page.getByRole('tab', { name: 'Recent' }).click();
    return page;
  }
  const attendee = async (name: 'Mateo' | 'Greta') =>
    openQuestions(await hall.arrive(linkFor(platform, accountOf(platform, name))));

  const scrolling = await onPhone(async (phone) => {
    await openQuestions(phone.page);
    return phone.scrollList('1,000 questions');
  })(hall);

  // The second attendee sets out only when the first has the list open.
  const [asker, voter] = [await attendee('Mateo'), await attendee('Greta')];
  let round = 0;
  const heard = await bestOf(async () => {
    // The question mark ends the number: 'Round 1?' isn't contained in 'Round 11?', so a search
    // for this text can't meet another round's question.
    const text = `Round ${++round}?`;
    await asker.locator('.postContent').fill(text);
    const asked = await untilHeard(asker.locator('.postQuestion'), voter, '.question', text);
    // Found by the text of this round, which the voter surely has by now, because the wait before
    // it ended with that question on the voter's page.
    const thumb = voter.locator('.question', { hasText: text }).locator('.question__thumb').first();
    // Now the voter taps and the asker waits, for one question with both the round's text and the
    // new count.
    const voted = await untilHeard(thumb, asker, '.question', text, 'Vote up: 2');
    return [
      { what: 'A new question, until a second attendee has it', value: asked, atMost: AT_MOST.travel },
      { what: 'A vote, until a second attendee has it', value: voted, atMost: AT_MOST.travel },
    ];
  });
  await Promise.all([asker, voter].map((page) => page.context().close()));
  return [...scrolling, ...heard];
};

/**
 * Question 45 repeats its phrase twice, has 5 votes and no Details, and is 105 seconds old. Each
 * question is a second older than the one before it.
 */
const questionNo = (index: number) => ({
  RowKey: `somebody_${index}`,
  Question: `Question ${index}: ${'and what about the roots under the pavement? '.repeat(1 + (index % 4))}`,
  Details: index % 3 ? JSON.stringify({ FirstName: 'Alex', LastName: `No. ${index}` }) : '',
  ThumbsUp: index % 40,
  ThumbsDown: 0,
  Approved: true,
  Date: new Date(Date.now() - (index + 60) * 1000).toISOString(),
});
