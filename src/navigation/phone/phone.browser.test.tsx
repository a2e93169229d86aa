/*
 * Runs pushes and the phone's Back button against the real navigation in a browser. Before each
 * test the whole app view is drawn afresh with a list as its home screen and one plain test card
 * for all component types. The tests then call processNotification or goBack and read the outcome
 * from the page: the card shown, the open dialogs and the badges. Drawing takes time, so most of
 * these checks poll.
 */
import '../../../resources/styles.css';
import { render } from 'preact';
import { beforeEach, expect, it } from 'vitest';
import { userEvent } from 'vitest/browser';
import { getAppConfiguration, setAppConfiguration } from '../../core/app';
import { rewardPushed } from '../../core/moments';
import type { UserDetails } from '../../core/records';
import type { PushNotification } from '../../shell/Device';
import { LayersView } from '../../ui/layers/LayersView';
import { goBack } from '../../ui/layers/layers';
import { Page } from '../../ui/pages/Pages';
import { toggleMenu } from '../bars/menu';
import type { Card } from '../cards/Card';
import { MainView } from '../MainView';
import { badgeOf } from '../MenuHelper';
import { processNotification } from './notifications';

const attendee: UserDetails = { Id: 'me', SessionId: 'session' };
const COMPONENTS = ['News', 'Agenda', 'Messages', 'Gamification', 'ScanContacts', 'LiveSupport', 'AutoEventCheckIn'];

/**
 * The card drawn last. Tests push pages onto its stack, so they first wait until a card stands.
 */
let opened: Card | undefined;

function TestCard({ card }: { card: Card }) {
  opened = card;
  return <Page title={card.component.Heading}>{card.component.Type}</Page>;
}

const shownCard = () => document.querySelector('.card--shown')?.id.replace('compx-', '');
const boxes = () => Array.from(document.querySelectorAll('dialog[open]'), ({ textContent }) => textContent);

beforeEach(async () => {
  render(null, document.body);
  await new Promise((resolve) => setTimeout(resolve, 50)); // the browser may still be going back
  history.replaceState(null, '');
  localStorage.clear();
  // 'cards' comes before 'id-ScanContacts' and has the same type. A search by type alone would
  // find the wrong one, and the table below expects the second.
  setAppConfiguration({
    WebApiUri: '',
    TenantAlias: '',
    UserDetails: attendee,
    MobileAppPreferences: { EventId: '', ApplicationName: 'Event', NavigationOption: 'List' },
    MobileAppComponents: [
      { Id: 'cards', Type: 'ScanContacts', Heading: 'Exchanged cards' },
      ...COMPONENTS.map((Type) => ({
        Id: `id-${Type}`,
        Type,
        Heading: Type,
        ComponentDataField: 'MeetingHubContacts',
      })),
    ],
  });
  const cards = Object.fromEntries(COMPONENTS.map((Type) => [Type, TestCard]));
  render(
    <>
      <MainView cards={cards} />
      <LayersView />
    </>,
    document.body,
  );
});

/**
 * What a push must leave behind. A field left out means that it must not happen; without a card
 * the home screen must still show.
 */
interface Outcome {
  badge?: string;
  box?: string;
  card?: string;
  reward?: string[];
}

// The name in a push is compared with the types first, then searched for ids without regard to
// case: 'event_ID-AGENDA_1' contains 'id-agenda'. 'Agenda of id-News' equals no type, so the id in
// it decides. Pushes that the live connection has already told leave nothing while the app is
// open, but open their card when tapped outside. A name that fits no component shows a message box
// with the push's own title, or does nothing if the app was not open.
it.each<[named: string, push: Partial<PushNotification>, outcome: Outcome]>([
  ['News', {}, { badge: 'id-News', box: 'News<b>Hi</b>thereOk' }],
  ['News', { foreground: false }, { card: 'id-News' }],
  ['event_ID-AGENDA_1', {}, { badge: 'id-Agenda', box: 'Agenda<b>Hi</b>thereOk' }],
  ['Agenda of id-News', {}, { badge: 'id-News', box: 'News<b>Hi</b>thereOk' }],
  ['Gamification', { itemId: 'goal' }, { reward: ['goal', '&#60;b&#62;Hi&#60;/b&#62;<br>there'] }],
  ['ScanContacts', {}, {}],
  ['ScanContacts', { foreground: false }, { card: 'id-ScanContacts' }],
  ['Agenda', { itemId: 'LiveSupport' }, {}],
  ['LiveSupport', { foreground: false }, { card: 'id-LiveSupport' }],
  ['Unknown', { title: '<i>Note</i>' }, { box: '<i>Note</i><b>Hi</b>thereOK' }],
  ['Unknown', { foreground: false }, {}],
])('a push for %s, %o', async (componentId, push, { badge, box, card, reward }) => {
  const counted = COMPONENTS.map((Type) => `id-${Type}`);
  // Badges are compared with their counts before the push, so a case doesn't depend on what they
  // stood at.
  const before = counted.map((id) => Number(badgeOf(id)));
  const rewards: string[][] = [];
  rewardPushed.fill([(...details) => rewards.push(details)]);

  // Markup and a line break in the text show that it is escaped before breaks become tags. The
  // case's own fields come last and win.
  await processNotification({
    title: '',
    message: '<b>Hi</b>\r\nthere',
    componentId,
    itemId: '',
    foreground: true,
    ...push,
  });

  await expect.poll(() => [shownCard(), boxes()]).toEqual([card ?? 'home', box ? [box] : []]);
  expect(rewards).toEqual(reward ? [reward] : []);
  expect(counted.filter((id, position) => Number(badgeOf(id)) > (before[position] ?? 0))).toEqual(badge ? [badge] : []);
  // A space presses a focused button. A box that came unasked must not close by it.
  await userEvent.keyboard(' '); // Somebody was typing.
  expect(document.querySelector('.messageBox--closing')).toBeNull();
  // Cases without a box have no button to click.
  document.querySelector<HTMLElement>('dialog[open] button')?.click();
  await expect.poll(boxes).toEqual([]);
});

it('keeps the event’s check-in before its entry goes', async () => {
  const push = { title: '', message: '', componentId: 'AutoEventCheckIn', itemId: '', foreground: false };
  await processNotification(push);
  // A missing date parses to NaN, and the comparison then fails.
  expect(Date.parse(String(getAppConfiguration()?.UserDetails?.CheckInDate))).toBeGreaterThan(Date.now() - 5000);
  // The push was tapped outside the app, yet a check-in opens no card: its entry is hidden once
  // the date is set.
  expect(shownCard()).toBe('home');
});

it('asks the pages under the one on top before a tapped push starts the app anew', async () => {
  const push = { title: '', message: '', itemId: '', foreground: false };
  await processNotification({ ...push, componentId: 'Agenda' });
  // Until the card is drawn, its stack can't be reached through 'opened'.
  await expect.poll(() => document.querySelector('.card--shown .pages')).not.toBeNull();
  const asked: string[] = [];
  // The new length is at least 1, so this notes the title and then answers with isLeaving.
  const stay = (title: string, isLeaving: boolean) => () => asked.push(title) > 0 && isLeaving;
  // Post is pushed first and refuses to go; Photo lies on top and agrees.
  for (const [title, isLeaving] of Object.entries({ Post: false, Photo: true })) {
    opened?.stack.push(() => (
      <Page title={title} mayLeave={stay(title, isLeaving)}>
        The {title}
      </Page>
    ));
    await expect.poll(() => document.body.textContent).toContain(`The ${title}`);
  }

  await processNotification({ ...push, componentId: 'News' });
  // Asked from the top down: Photo agrees, so Post is asked as well, and its refusal stops the
  // push.
  expect(asked).toEqual(['Photo', 'Post']);
  // All three pages are still there, Photo included, although it had agreed.
  expect([shownCard(), opened?.stack.depth]).toEqual(['id-Agenda', 3]);
  expect(localStorage.getItem('currentAutoNavigation')).toBeNull();
});

it('closes the menu with the phone’s button, goes a page back, then home, and never further', async () => {
  const push = { title: '', message: '', componentId: 'Agenda', itemId: '', foreground: false };
  await processNotification(push);
  await expect.poll(() => document.querySelector('.card--shown .pages')).not.toBeNull();
  opened?.stack.push(() => <Page title="Session">Details</Page>);
  // 'opened' remains the Agenda card after it is left, so its depth can still be read on the home
  // screen.
  const place = () => [shownCard(), opened?.stack.depth];
  toggleMenu();
  // One press for each row: the first closes only the menu, the second takes the session page
  // away, the third leaves the card, and the fourth finds no active card and changes nothing.
  for (const expected of [
    ['id-Agenda', 2],
    ['id-Agenda', 1],
    ['home', 1],
    ['home', 1],
  ]) {
    await goBack('phone');
    await expect.poll(place).toEqual(expected);
  }
});
