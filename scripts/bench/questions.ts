/*
 * Stores 1,000 questions for the session on stage and measures them in two parts. A slow phone
 * scrolls through them first, and it is closed before two attendees open the same list, so it
 * takes no time from them. These two then pass a question one way and a vote the other, and
 * fromTap times each trip. Both parts reach the list through openQuestions, and bestOf condenses
 * the rounds of each.
 */
import type { Page } from 'playwright';
import { accountOf, linkFor, press } from '../../e2e/attendees';
import { openSession, sessionOnStage } from '../../e2e/onStage';
import { partitionOf } from '../../platform/features/liveQuestions/QuestionDesk';
import { type Bench, bestOf } from './hall';
import { SlowPhone } from './SlowPhone';

const QUESTIONS = 1000;

/** A session with a thousand questions: scrolled six times slower than this machine, and heard at its full speed. */
export const benchQuestions: Bench = async (hall) => {
  const { platform } = hall;
  const session = sessionOnStage(platform);
  for (let index = 0; index < QUESTIONS; index++) {
    await platform.storage.putRow({ prefix: 'lq', row: { PartitionKey: partitionOf(session), ...questionNo(index) } });
  }

  async function openQuestions(page: Page) {
    await openSession(page, session);
    await press(page, 'Live Question');
    await page.locator('.question').first().waitFor();
    await page.getByRole('tab', { name: 'Recent' }).click();
    return page;
  }
  const attendee = async (name: 'Mateo' | 'Greta') =>
    openQuestions(await hall.arrive(linkFor(platform, accountOf(platform, name))));

  const phone = await SlowPhone.start(hall);
  await openQuestions(phone.page);
  const scrolling = await bestOf(async () => [
    { what: '1,000 questions, scrolling, longest frame', value: await phone.scroll(), atMost: 50 },
  ]);
  await phone.close();

  const [asker, voter] = [await attendee('Mateo'), await attendee('Greta')];
  // Counts up with every round, so each question has a text of its own. A repeated text would
  // already be on the voter's screen and end the wait at once.
  let round = 0;
  const heard = await bestOf(async () => {
    const text = `Round ${++round}?`;
    await asker.locator('.postContent').fill(text);
    const asked = await fromTap(asker, '.postQuestion', voter, text);
    const voted = await fromTap(voter, `.question:has-text("${text}") .question__thumb`, asker, text, 'Vote up: 2');
    return [
      { what: 'A new question, until a second attendee has it', value: asked, atMost: 500 },
      { what: 'A vote, until a second attendee has it', value: voted, atMost: 500 },
    ];
  });
  await Promise.all([asker, voter].map((page) => page.context().close()));
  return [...scrolling, ...heard];
};

/** From a tap on one device until the other shows a question with these texts in its markup. */
async function fromTap(one: Page, button: string, other: Page, ...texts: string[]) {
  // Started before the tap but awaited after it, so the other page is already watching when the
  // question arrives. Date.now() is truthy, which ends the wait, and it is also the result: the
  // moment of arrival as that page saw it.
  const shown = other.waitForFunction((all) => {
    const rows = Array.from(document.querySelectorAll('.question'));
    return rows.some(({ innerHTML }) => all.every((text) => innerHTML.includes(text))) && Date.now();
  }, texts);
  // Clicked and timed inside the page, so the way from this script to the browser isn't counted.
  // The handlers of the click have run before the time is taken.
  const tapped = await one.locator(button).evaluate((element: HTMLElement) => {
    element.click();
    return Date.now();
  });
  // Tapped at 1,000 and shown at 1,180 gives 180 milliseconds.
  return Number(await (await shown).jsonValue()) - tapped;
}

/**
 * Question 6 repeats its phrase three times, has 6 votes and no Details, and is 66 seconds old.
 * The youngest is a minute old when it is made, so a question asked during the bench is newer than
 * all of these.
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
