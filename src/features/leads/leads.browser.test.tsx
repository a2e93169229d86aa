/*
 * The tests capture leads and open the lead page in a browser, against a `fetch` that plays the
 * platform. Each test steers that `fetch` through the variables below, which decide whether a
 * request fails, is refused or finds listed leads, and reads what was posted from `replaced` and
 * `sent`. `waitingLeads` and `heldUpLeads` show what the device still keeps. The page tests go
 * through `open`, which draws the page afresh, so a tick that is still there has outlived the
 * page.
 */
import '../../../resources/styles.css';
import { type ComponentProps, render } from 'preact';
import { beforeEach, expect, it, vi } from 'vitest';
import { page } from 'vitest/browser';
import { setAppConfiguration } from '../../core/app';
import type { MobileAppConfiguration } from '../../core/records';
import { readDraft } from '../../data/drafts';
import { Card } from '../../navigation/cards/Card';
import { LayersView } from '../../ui/layers/LayersView';
import { Pages } from '../../ui/pages/Pages';
import { captureLead, heldUpLeads, sendCapturedLeads, waitingLeads } from './CapturedLeads';
import { LeadPage } from './LeadPage';

/**
 * `Item1` is the value that is sent, `Item2` the label on the page: ticking "A visit" sends
 * "visit".
 */
const QUESTION = {
  QuestionId: 'wish',
  QuestionType: 16,
  ValidResponseOptions: ['call', 'visit'].map((wish) => ({ Item1: wish, Item2: `A ${wish}` })),
};
/**
 * The stand and the badge text name the draft, `lead-stand-code`. Once there is a
 * `leadManagementResponseId`, it takes the place of the badge text, as in `lead-stand-theirs`.
 */
const lead = { exhibitionId: 'stand', badge: { text: 'code', componentId: 'scanner' }, leadManagementResponseId: '' };
const person = { Id: 'visitor', FirstName: 'Freja' };

/** What the platform lists, by the id of the lead. */
let listed: Record<string, string>;
let isCutOff: boolean;
/**
 * While it is set, this status answers posts and requests for the list alike.
 */
let refusal: number | undefined;
/**
 * One entry for each post that was taken, so its length also tells how many there were.
 */
let replaced: (string | null)[];
let sent: unknown;
/**
 * Holds back the reply with the list until it resolves; undefined lets it through at once.
 */
let listing: Promise<void> | undefined;

beforeEach(() => {
  setAppConfiguration({
    WebApiUri: location.origin,
    UserDetails: { Id: 'me', SessionId: 'session' },
    MobileAppPreferences: { EventId: 'event' },
    MobileAppComponents: [{ Id: 'leads', Type: 'ViewLeads' }],
  } as unknown as MobileAppConfiguration);
  listed = {};
  isCutOff = false;
  refusal = undefined;
  replaced = [];
  listing = undefined;
  // The order counts: a cut-off comes before a refusal, and neither leaves a trace in `replaced`.
  // Whatever isn't a post gets the list, whichever address was asked.
  vi.stubGlobal('fetch', async (_: string, { method, body }: RequestInit) => {
    if (isCutOff) throw new TypeError('Failed to fetch');
    if (refusal) return new Response(null, { status: refusal });
    if (method === 'POST') {
      const parameters = new URLSearchParams(String(body));
      replaced.push(parameters.get('leadManagementResponseId'));
      sent = JSON.parse(parameters.get('responseValues') ?? '');
      return new Response();
    }
    await listing;
    const leads = Object.entries(listed).map(([Id, wish]) => ({
      Id,
      ContactId: person.Id,
      ExhibitionId: lead.exhibitionId,
      Date: new Date().toISOString(),
      Questions: [{ ...QUESTION, ValidResponses: [wish] }],
    }));
    return Response.json({ data: leads });
  });
});

// In the first row the list holds a lead with the very answer that was captured, so the post names
// its id. In the second the only lead about this visitor says "visit", not "call", and the post
// may not name it.
it.each([
  ['its own, which has arrived', { theirs: 'visit', own: 'call' }, 'own'],
  ['no colleague’s about the same visitor', { theirs: 'visit' }, ''],
])('a lead that is sent again replaces %s', async (_, arrived, expected) => {
  isCutOff = true;
  expect(await captureLead({ ...lead, person, responseValues: '{"wish":"call"}' })).toBe('waiting');
  isCutOff = false;
  listed = arrived;
  await sendCapturedLeads();
  await expect.poll(() => waitingLeads.value).toEqual([]);
  expect(replaced).toEqual([expected]);
});

// The post is answered at once while the list is held back, so the lead is "sent" and still counts
// as waiting. The list that then comes is empty: it is the finished reading that clears the lead,
// not a matching row.
it('keeps the answers at hand until the list has them', async () => {
  const arrival = Promise.withResolvers<void>();
  listing = arrival.promise;
  expect(await captureLead({ ...lead, person, responseValues: '{"wish":"call"}' })).toBe('sent');
  expect(waitingLeads.value).toHaveLength(1);
  arrival.resolve();
  await expect.poll(() => waitingLeads.value).toEqual([]);
});

it.each([
  [403, 'Not accepted by the server yet'],
  [401, 'Please sign in again'],
])('says what keeps a changed lead from the platform that answers %i', async (status, obstacle) => {
  render(<LayersView />, document.body);
  refusal = status;
  const changed = {
    ...lead,
    person,
    leadManagementResponseId: 'theirs',
    responseValues: '{"wish":"call"}',
    before: {},
  };
  expect(await captureLead(changed)).toBe('waiting');
  expect(heldUpLeads.value.map(([text, { length }]) => [text, length])).toEqual([[obstacle, 1]]);
  // Only the 401 brings up the offer to sign in, which `LayersView` draws.
  if (status === 401) await page.getByRole('button', { name: 'Not Now' }).click();
  refusal = undefined;
  listed = { theirs: 'visit' };
  await sendCapturedLeads();
  await expect.poll(() => waitingLeads.value).toEqual([]);
});

// Both captures name the same `leadManagementResponseId`, so the later one replaces the earlier.
it('lists a visitor once whose lead was changed twice without a network', async () => {
  isCutOff = true;
  const changed = { ...lead, person, leadManagementResponseId: 'theirs', before: {} };
  for (const wish of ['call', 'visit']) await captureLead({ ...changed, responseValues: JSON.stringify({ wish }) });
  expect(heldUpLeads.value.map(([, { length }]) => length)).toEqual([1]);
  isCutOff = false;
  await sendCapturedLeads();
  await expect.poll(() => waitingLeads.value).toEqual([]);
  expect(sent).toEqual({ wish: 'visit' });
});

function open(shown: Partial<ComponentProps<typeof LeadPage>> = {}) {
  document.body.style.cssText = 'display: flex; flex-direction: column; height: 800px';
  const card = new Card({ id: 'leads', component: { Id: 'leads', Type: 'ViewLeads', Heading: 'Leads' } }, () => null);
  card.stack.push(() => <LeadPage person={person} questions={[QUESTION]} lead={lead} place={card} {...shown} />);
  // Takes down the page of an earlier `open`. Otherwise Preact could update it in place and keep
  // its ticks, and the draft would go untested.
  render(null, document.body);
  render(
    <>
      <Pages stack={card.stack} backLabel="Back" />
      <LayersView />
    </>,
    document.body,
  );
  return card;
}

it('has half a lead again, also once it is known whose badge it is', async () => {
  open({ person: { FirstName: 'code' } });
  await page.getByLabelText('A visit').click();
  // The draft is written a moment after the click; a page opened sooner could find none.
  await expect.poll(() => readDraft('lead-stand-code')).not.toBeNull();
  open();
  await expect.element(page.getByLabelText('A visit')).toBeChecked();
  await page.getByRole('button', { name: 'Submit' }).click();
  await expect.poll(() => readDraft('lead-stand-code')).toBeNull();
});

// The rule is that of `joinChoices`. With nothing ticked before, "visit" is touched and stays as
// the attendee left it, while "call" is untouched and stays as the colleague left it, which gives
// both.
it('takes back no answer that a colleague has given since half a lead was kept', async () => {
  const opened = { ...lead, leadManagementResponseId: 'theirs' };
  const asked = (...ValidResponses: string[]) => [{ ...QUESTION, ValidResponses }];
  open({ lead: opened, questions: asked() });
  await page.getByLabelText('A visit').click();
  await expect.poll(() => readDraft('lead-stand-theirs')).not.toBeNull();
  listed = { theirs: 'call' };
  open({ lead: opened, questions: asked('call') });
  await expect.element(page.getByLabelText('A visit')).toBeChecked();
  await page.getByRole('button', { name: 'Submit' }).click();
  await expect.poll(() => sent).toEqual({ wish: ['call', 'visit'] });
});

it('asks before answers about a visitor are thrown away', async () => {
  const card = open();
  await page.getByLabelText('A visit').click();
  // Not awaited yet: `back` settles only once the question is answered, so waiting here would keep
  // the click from ever coming.
  const left = card.stack.back();
  await page.getByRole('button', { name: 'Stay' }).click();
  expect([await left, card.stack.depth]).toEqual([false, 2]);
});
