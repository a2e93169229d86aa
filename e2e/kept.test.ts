/*
 * Checks that a text survives a killed browser and an ended session, reaches the platform exactly
 * once, and is not left to the next attendee. TEXTS describes each kind of text as a set of small
 * steps, and one test body runs over all of them: it writes, kills the browser, ends the session,
 * loses the reply to the sending and counts what has arrived. The entries run concurrently on one
 * shared venue, but each has a phone of its own. The count works because they all write the same
 * phrase and each looks only where its own kind is stored.
 */
import type { Locator, Page } from 'playwright';
import { afterAll, beforeAll, it, vi } from 'vitest';
import { componentIdOf } from '../platform/event/components';
import { CHAT_TABLE } from '../platform/features/chat/Chats';
import { leadsFeature } from '../platform/features/leads/leadsFeature';
import { livePollingFeature } from '../platform/features/livePolling/livePollingFeature';
import { messagesFeature } from '../platform/features/messages/messagesFeature';
import { peopleFeature } from '../platform/features/people/peopleFeature';
import { surveysFeature } from '../platform/features/surveys/surveysFeature';
import { ticketsFeature } from '../platform/features/tickets/ticketsFeature';
import { accountOf, linkFor, onTop, openVenue, press, type Venue } from './attendees';
import { OwnPhone } from './OwnPhone';
import { openSession, sessionOnStage } from './onStage';

/** Each has a browser of its own; more of them at once would only slow each other down. */
vi.setConfig({ maxConcurrency: 3, testTimeout: 240_000 });

/**
 * Searched for in fields, in what the phone keeps and in the platform's state. Letters and spaces
 * pass through JSON unchanged, even when JSON is nested in JSON.
 */
const WRITTEN = 'Hedges for everybody';

let venue: Venue;
let onStage: ReturnType<typeof sessionOnStage>;
beforeAll(async () => {
  venue = await openVenue();
  onStage = sessionOnStage(venue.platform);
  await venue.platform.storage.start();
});
afterAll(() => venue.close());

/**
 * One kind of text, as the shared test body needs it. The flags change its path: needsNoSession
 * picks another way to notice the ended session, goesByItself skips the second sending by hand,
 * and asksAgain has the repetition declined at the end.
 */
interface Text {
  /** Ida, unless somebody else is named. */
  by?: 'Greta';
  /** From the home screen to where it is written. */
  open(page: Page): Promise<unknown>;
  /** What has to be chosen beside it. */
  choose?(page: Page): Promise<unknown>;
  /**
   * A function and not a locator, because the page changes during a test and a locator stays bound
   * to the page it was made from.
   */
  field(page: Page): Locator;
  send(page: Page): Promise<unknown>;
  /** It goes past the part of the platform that knows sessions. */
  needsNoSession?: boolean;
  /** Once sent, it goes whenever it can: after the next sign-in, too. */
  goesByItself?: boolean;
  /** The platform gets it, but the reply is lost. Answers whether that has happened. */
  loseReply(phone: OwnPhone): Promise<() => boolean>;
  /** Nobody can tell then whether it has arrived: the attendee decides whether it goes once more. */
  asksAgain?: boolean;
  /** Where the platform has it, as often as it has come. */
  place(): unknown;
  /** What tells the attendee. Most texts are themselves to be seen then. */
  reads?: string;
}

const rowsOf = (prefix: string) => venue.platform.storage.rows(prefix);

/** Who answers again replaces the earlier answers. */
function leadsOf(type: string) {
  // Requests for information and leads come into one list. Telling them apart by type keeps
  // entries that run at the same time from counting each other's responses.
  const responses = venue.platform.stateOf(leadsFeature).filter(({ responseType }) => responseType === type);
  // For a repeated id the last value wins: two responses with the id 7 leave one entry, holding
  // the later answers.
  return Object.fromEntries(responses.map(({ id, responseValues }) => [id, responseValues]));
}

/**
 * Built while the module loads, when venue and onStage are still unset. They may therefore be used
 * only inside the functions here, never as plain values of an entry.
 */
const TEXTS: Record<string, Text> = {
  'answers to a survey': {
    async open(page) {
      await press(page, 'How Was It?');
      await page.getByText('Kerb & Canopy as a Whole').click();
    },
    choose: (page) => page.getByLabel('Partly agree').check(),
    field: (page) => page.getByLabel('Which city should be next?'),
    send: (page) => press(page, 'Send'),
    loseReply: (phone) => phone.loseReplyTo('**/SubmitSurvey*'),
    place: () => venue.platform.stateOf(surveysFeature),
    reads: 'Survey Sent',
  },
  'a post': {
    async open(page) {
      await press(page, 'The Wall');
      await page.locator('.newPostBar').click();
    },
    field: (page) => onTop(page).locator('textarea'),
    send: (page) => press(page, 'Post'),
    loseReply: (phone) => phone.loseReplyTo('**/storage/table/**'),
    needsNoSession: true,
    place: () => rowsOf('swp'),
  },
  'a comment': {
    async open(page) {
      await press(page, 'The Wall');
      const post = page.locator('.list .wallPost', { hasText: 'Eleven green lights' });
      // The button's name holds the number of comments, so the post can be opened this way only
      // until the new comment has arrived. The test body does all its opening before that.
      await post.getByRole('button', { name: 'Comments, 2' }).click();
    },
    field: (page) => onTop(page).locator('textarea'),
    send: (page) => press(page, 'POST'),
    loseReply: (phone) => phone.loseReplyTo('**/storage/table/**'),
    needsNoSession: true,
    place: () => rowsOf('swc'),
  },
  'a line of a chat': {
    async open(page) {
      await openSession(page, { Name: 'Sixty Kilometres of Sunday' });
      await press(page, 'Discussion Forum');
    },
    field: (page) => page.getByPlaceholder('Type a message'),
    send: (page) => press(page, 'Send'),
    loseReply: (phone) => phone.loseReplyTo('**/storage/table/**'),
    needsNoSession: true,
    place: () => rowsOf(CHAT_TABLE),
  },
  'a live question': {
    async open(page) {
      await openSession(page, onStage);
      await press(page, 'Live Question');
    },
    field: (page) => page.locator('.postContent'),
    send: (page) => page.locator('.postQuestion').click(),
    loseReply: (phone) => phone.loseReplyTo('**/storage/table/**'),
    needsNoSession: true,
    place: () => rowsOf('lq'),
  },
  'live feedback': {
    async open(page) {
      venue.platform.stateOf(livePollingFeature).allowFeedback(onStage.Id, true);
      await openPollingPage(page);
      await press(page, 'Tell the stage');
    },
    field: (page) => page.locator('[name=liveFeedback]'),
    send: (page) => press(page, 'Send'),
    async loseReply() {
      const rounds = venue.platform.stateOf(livePollingFeature);
      // Bound before the spy takes its place, so that the real method still runs, and on the same
      // object.
      const take = rounds.takeFeedback.bind(rounds);
      // Replaces the next call only: the feedback is taken first and the caller dropped
      // afterwards, so the platform has the text while the app hears nothing. Later calls reach
      // the real method again.
      const taking = vi.spyOn(rounds, 'takeFeedback').mockImplementationOnce((call) => {
        take(call);
        call.caller.drop();
      });
      return () => taking.mock.calls.length > 0;
    },
    needsNoSession: true,
    asksAgain: true,
    place: () => venue.platform.stateOf(livePollingFeature).roundOf(onStage.Id).feedback,
    reads: 'may have arrived',
  },
  'a letter': {
    async open(page) {
      await press(page, 'Partners');
      await onTop(page).getByText('Drizzle Works').click();
      await press(page, 'Send a message');
    },
    field: (page) => onTop(page).locator('textarea'),
    send: (page) => press(page, 'Send'),
    loseReply: (phone) => phone.loseReplyTo('**/SendMessage*'),
    place: () => venue.platform.stateOf(messagesFeature),
    reads: 'Your message is on its way',
  },
  'a request for information': {
    async open(page) {
      await press(page, 'Market Hall');
      await page.getByText('Lindqvist & Daughters').click();
      await onTop(page).getByText('Ask for information').click();
    },
    choose: (page) => page.getByLabel('A call next week').check(),
    field: (page) => onTop(page).locator('textarea'),
    send: (page) => press(page, 'Send'),
    loseReply: (phone) => phone.loseReplyTo('**/SubmitLeadResponse*'),
    asksAgain: true,
    place: () => leadsOf('UnattendedExhibitor'),
    reads: 'may have arrived',
  },
  'a lead': {
    by: 'Greta',
    async open(page) {
      await press(page, 'Scan a Badge');
      await onTop(page).getByText('Stand A2').click();
      // Typing the eleventh attendee's id and pressing Enter does the work of a scanned badge.
      await page.getByRole('textbox').fill(venue.platform.event.attendees[10]?.ContactId ?? '');
      await page.getByRole('textbox').press('Enter');
    },
    choose: (page) => page.getByLabel('A call next week').check(),
    field: (page) => onTop(page).locator('textarea'),
    send: (page) => press(page, 'Send'),
    loseReply: (phone) => phone.loseReplyTo('**/SubmitLeadResponse*'),
    goesByItself: true,
    place: () => leadsOf(''),
    reads: 'Programme',
  },
  settings: {
    open: (page) => press(page, 'My Settings'),
    field: (page) => page.locator('#bio'),
    send: (page) => press(page, 'Save'),
    loseReply: (phone) => phone.loseReplyTo('**/UpdateContactSettings*'),
    place: () => venue.platform.stateOf(peopleFeature).detailsOf(accountOf(venue.platform, 'Ida')),
    reads: 'Programme',
  },
  'an order of tickets': {
    open: (page) => press(page, 'Tickets'),
    async choose(page) {
      const seats = page.getByRole('group', { name: 'One seat' }).getByLabel('Increase');
      // The second seat brings a second guest, whose fields end in 2. Without it there would be no
      // Email2 or FirstName2 to fill.
      for (let guests = 0; guests < 2; guests++) await seats.click();
      await page.locator('[name=Email2]').fill('bo@example.com');
    },
    field: (page) => page.locator('[name=FirstName2]'),
    send: (page) => press(page, 'Send'),
    loseReply: (phone) => phone.loseReplyTo('**/InAppPurchase?*'),
    place: () => venue.platform.stateOf(ticketsFeature).orders,
    asksAgain: true,
    reads: 'may have arrived',
  },
};

/** No card of the event leads there, but the app comes back to the page where it has started anew. */
async function openPollingPage(page: Page) {
  // The app has to have started before its notes are written, and the reload then makes it read
  // them as a new start would.
  await page.locator('#home').waitFor();
  const pages = [{ name: 'livePollingContainer', props: { componentId: componentIdOf('polling') } }];
  const notes = {
    currentAutoNavigation: JSON.stringify({ componentId: componentIdOf('speakers'), pages }),
    livePollSession: onStage.Id,
    [`${onStage.Id}_pin_lp`]: onStage.SessionPin ?? '',
  };
  await page.evaluate((all) => Object.assign(localStorage, all), notes);
  await page.reload();
}

/** Some phones then ask for the event first. Whoever wants to sign in again finds the form. */
function signedOut(page: Page) {
  const logIn = page.locator('#home').getByRole('button', { name: 'Log in', exact: true });
  // Either a field for the event code or the email address shows up, or the home screen with its
  // button. Taking the first avoids the error Playwright raises when several elements match.
  return page.locator('#appCodeField, #emailTextField').or(logIn).first().waitFor();
}

async function timesArrived(place: Text['place']) {
  // Splitting gives one piece more than there are matches: text that holds the phrase twice falls
  // into three pieces, so the result is 2. Awaiting covers places that answer at once as well as
  // those that return a promise.
  return JSON.stringify(await place()).split(WRITTEN).length - 1;
}

/** Leads are scanned with phones only. */
const ON_PHONE = 'phone=Android';
/**
 * Joined with an ampersand, so linkFor has to return an address that already has a query.
 */
const linkOf = (name: 'Ida' | 'Mateo' | 'Greta') =>
  `${linkFor(venue.platform, accountOf(venue.platform, name))}&${ON_PHONE}`;

/** Whoever sends something is asked to sign in again. What needs no session goes on until the app reads something. */
async function endSession(phone: OwnPhone, { needsNoSession, send }: Text) {
  const { page } = phone;
  async function notice() {
    if (needsNoSession) {
      await page.reload();
      // Not a tap: a live connection that is refused may put a box in the way.
      return page.getByRole('button', { name: 'My Agenda', exact: true }).dispatchEvent('click');
    }
    await send(page);
    await page.getByRole('dialog', { name: 'Please sign in again' }).getByRole('button', { name: 'Log in' }).click();
  }
  // The session has to be over before notice() runs, or its request would still succeed and, for
  // most texts, send the text too early.
  await phone.endSession(venue.platform);
  // What the app still reads by itself may tell it before.
  await Promise.any([signedOut(page), notice()]);
  // Needed when notice() wins: its tap is done by then, but the sign-in may not be on the screen
  // yet.
  await signedOut(page);
  await phone.replacePage();
}

async function declineToRepeat(page: Page, { send }: Text) {
  // OK closes the message that the text may have arrived. Sending once more brings up the
  // question, and No keeps the platform's count at one.
  await press(page, 'OK');
  await send(page);
  await page.getByText('Send this one anyway?').waitFor();
  await press(page, 'No');
}

// Here expect comes from the test's own context, because a shared one cannot tell which of several
// concurrent tests an assertion belongs to.
it.concurrent.for(Object.entries(TEXTS))('%s', async ([, text], { expect, onTestFinished }) => {
  const { by = 'Ida', open, choose, field, send, place, reads = WRITTEN } = text;
  const phone = await OwnPhone.start();
  onTestFinished(() => phone.close());
  // Reads phone.page at each call, since both killBrowser and replacePage leave the test with
  // another page.
  const openAgain = async () => {
    await open(phone.page);
    await expect.poll(() => field(phone.page).inputValue()).toBe(WRITTEN);
  };
  await phone.page.goto(linkOf(by));
  await open(phone.page);
  await choose?.(phone.page);
  await field(phone.page).fill(WRITTEN);
  // The browser may be killed only once the phone has stored the text; before that, the loss would
  // prove nothing.
  await expect.poll(() => phone.kept()).toContain(WRITTEN);
  await phone.killBrowser();
  // Opened without the sign-in link, so the attendee has to be still signed in after the browser
  // was killed.
  await phone.page.goto(`${venue.platform.origin}/?${ON_PHONE}`);
  await openAgain();

  await endSession(phone, text);
  // Whatever had arrived by now would spoil the final count, which is to show the effect of the
  // sending below.
  expect(await timesArrived(place)).toBe(0);
  // Set up before the new sign-in, because a text that goes by itself may leave as soon as the
  // attendee is back.
  const isLost = await text.loseReply(phone);
  await phone.page.goto(linkOf(by));
  if (!text.goesByItself) {
    await openAgain();
    await send(phone.page);
  }

  await expect.poll(isLost).toBe(true);
  await phone.page.getByText(reads).first().waitFor();
  if (text.asksAgain) await declineToRepeat(phone.page, text);
  else await expect.poll(() => phone.kept()).toBe('');
  // A message box with any other text is a failure. Comparing the texts, and not their number,
  // makes a failing test show what the box said.
  expect(await phone.page.locator('.messageBox').filter({ hasNotText: reads }).allInnerTexts()).toEqual([]);
  // Still one, although the reply was lost: a repetition must not add a second copy.
  expect(await timesArrived(place)).toBe(1);
});

it('leaves nothing of it to the next attendee when the writer signs out', async ({ expect, onTestFinished }) => {
  const phone = await OwnPhone.start();
  onTestFinished(() => phone.close());
  await phone.page.goto(linkOf('Mateo'));
  await press(phone.page, 'My Settings');
  await phone.page.locator('#bio').fill(WRITTEN);
  await expect.poll(() => phone.kept()).toContain(WRITTEN);
  // After the reload the app has the text only from what the phone kept, no longer from memory, so
  // signing out has to clear the stored copy.
  await phone.page.reload();
  await press(phone.page, 'Log out');
  await press(phone.page, 'Yes');
  await signedOut(phone.page);
  expect(await phone.kept()).toBe('');
});
