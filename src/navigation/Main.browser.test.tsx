import '../../resources/styles.css';
import { render } from 'preact';
import { beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { returnToIndex, setAppConfiguration } from '../core/app';
import { platformAnswered, platformIsSilent } from '../core/offline/connection';
import type { MobileAppComponent, MobileAppConfiguration } from '../core/records';
import { storeComponentData } from '../data/ComponentDataHelper';
import { CloudTable } from '../data/cloud/CloudTable';
import { offerHomeScreen } from '../login/homeScreen/HomeScreenHint';
import { followBackButton } from '../ui/layers/browserBack';
import * as layers from '../ui/layers/layers';
import { Page } from '../ui/pages/Pages';
import { barsInSight } from '../ui/screen';
import type { Card } from './cards/Card';
import { homeBar } from './home/homeBar';
import { returnAfterSignIn, tabpanel } from './Main';
import { MainView } from './MainView';
import { addBadges, badgeOf, incrementBadge, updateBadge } from './MenuHelper';
import { checkAutoNavigationToItem, navigateTo, setAutoNavigation } from './NavigationHelper';

const component = (Id: string, Type = 'Agenda', more: Partial<MobileAppComponent> = {}): MobileAppComponent => ({
  Id,
  Type,
  Heading: Id,
  ...more,
});

const ARROW_WIDTH = 32;
const A_MINUTE_MS = 60_000;

const secret = component('secret', 'Agenda', { RequiresLogin: true });

function openEvent(NavigationOption: string, MobileAppComponents: MobileAppComponent[], DesktopIconsType = '') {
  const event: MobileAppConfiguration = {
    WebApiUri: '',
    TenantAlias: '',
    UserDetails: null,
    MobileAppPreferences: { EventId: '', ApplicationName: 'Event', NavigationOption, DesktopIconsType },
    MobileAppComponents,
  };
  setAppConfiguration(event);
  render(<MainView cards={{ Agenda: AgendaCard, News: AgendaCard, Alerts: AgendaCard }} />, document.body);
  return event;
}

const opened: Card[] = [];
let question: (() => boolean) | undefined;

function AgendaCard({ card }: { card: Card }) {
  opened.push(card);
  return (
    <Page title={card.component.Heading} mayLeave={question} holdsCard={question !== undefined}>
      Sessions
    </Page>
  );
}

const shownCard = () => document.querySelector('.card--shown')?.id;
const depth = () => history.state?.depth ?? 0;
const goBack = () =>
  new Promise((resolve) => {
    addEventListener('popstate', resolve, { once: true });
    history.back();
  });
const tap = (selector: string) => document.querySelector<HTMLElement>(selector)?.click();

beforeEach(async () => {
  render(null, document.body);
  await new Promise((resolve) => setTimeout(resolve, 50)); // the browser may still be going back
  history.replaceState(null, '');
  localStorage.clear();
  returnToIndex.value = null;
});

describe('a component for signed-in attendees', () => {
  const ways: [style: string, entry: string][] = [
    ['DesktopIcons', '#hc_secret button'],
    ['List', '#homeList button[aria-label^=secret]'],
    ['SideBar', '#sideMenu button[aria-label^=secret]'],
    ['BottomNavigation', '.tabBar button[aria-label^=secret]'],
  ];

  it.each(ways)('asks to sign in first and opens then: %s', async (style, entry) => {
    const event = openEvent(style, [component('open'), secret]);
    tap(entry);
    await expect.poll(() => shownCard()).toBe('loginButton');

    setAppConfiguration({ ...event, UserDetails: { Id: 'me', SessionId: 's', VisibleComponentIds: ['secret'] } });
    await returnAfterSignIn();
    await expect.poll(() => shownCard()).toBe('compx-secret');
    expect(document.getElementById('loginForm')).toBeNull();
  });

  it('has a lock that can be seen on a dark entry of the side menu', async () => {
    openEvent('SideBar', [component('open'), { ...secret, IconBackgroundColor: '#123456' }]);
    await expect.poll(() => tabpanel.value).not.toBeNull();
    const lock = document.getElementById('loginRequired secret') as Element;
    expect(getComputedStyle(lock).color).toBe('rgb(255, 255, 255)');
  });

  it('gives way to the first card when it is not for this attendee', async () => {
    const event = openEvent('DesktopIcons', [component('open'), secret]);
    tap('#hc_secret button');
    await expect.poll(() => shownCard()).toBe('loginButton');

    setAppConfiguration({ ...event, UserDetails: { Id: 'me', SessionId: 's', VisibleComponentIds: [] } });
    await returnAfterSignIn();
    await expect.poll(() => shownCard()).toBe('home');
  });
});

describe('a navigation that a notification asked for', () => {
  it.each(['DesktopIcons', 'SideBar'])('goes on after the app has started anew: %s', async (style) => {
    setAutoNavigation('news', 'item');
    openEvent(style, [component('open'), component('news', 'News')]);
    tap('.menuButton');
    await expect.poll(() => shownCard()).toBe('compx-news');
    await expect.poll(() => document.querySelector('.main--aside')).toBeNull();

    const asked: (string | undefined)[] = [];
    for (const card of ['open', 'news', 'news']) checkAutoNavigationToItem(card, (id) => asked.push(`${card} ${id}`));
    expect(asked).toEqual(['news item']);
    expect(localStorage.getItem('currentAutoNavigation')).toBeNull();
  });
});

describe('the browser’s Back button', () => {
  it('goes back page by page, home, and no further', async () => {
    openEvent('DesktopIcons', [component('one')]);
    onTestFinished(followBackButton());
    tap('#hc_one button');
    await expect.poll(() => document.querySelector('#compx-one h1')?.textContent).toBe('one');
    const card = opened.at(-1) as Card;
    const stubborn = card.stack.push(() => <Page title="Session">Text</Page>);
    await expect.poll(() => depth()).toBe(2);

    stubborn.mayLeave = () => false;
    await goBack();
    await expect.poll(() => depth()).toBe(2);
    expect(card.stack.depth).toBe(2);

    stubborn.mayLeave = () => true;
    await goBack();
    await expect.poll(() => card.stack.depth).toBe(1);
    expect(shownCard()).toBe('compx-one');

    await goBack();
    await expect.poll(() => shownCard()).toBe('home');
    expect(depth()).toBe(0);
  });
});

describe('a card that holds the attendee', () => {
  const ways: [way: string, style: string, leave: () => unknown, to: string][] = [
    ['the home button', 'DesktopIcons', () => tap('.card--shown .homeButton'), 'home'],
    ['the browser’s Back', 'DesktopIcons', goBack, 'home'],
    ['the phone’s Back', 'DesktopIcons', () => layers.goBack('phone'), 'home'],
    ['the side menu', 'SideBar', () => tap('#sideMenu button[aria-label^=two]'), 'compx-two'],
    ['the tab bar', 'BottomNavigation', () => tap('.tabBar button[aria-label^=two]'), 'compx-two'],
  ];

  it.each(ways)('is asked by %s', async (_, style, leave, to) => {
    const answers = [false, true];
    question = () => answers.shift() ?? true;
    onTestFinished(() => {
      question = undefined;
    });
    openEvent(style, [component('one'), component('two')]);
    onTestFinished(followBackButton());
    tap('#hc_one button');
    await expect.poll(() => document.querySelector('#compx-one h1')?.textContent).toBe('one');
    await expect.poll(() => depth()).toBe(to === 'home' ? 1 : 0);

    await leave();
    await expect.poll(() => answers).toHaveLength(1);
    expect(shownCard()).toBe('compx-one');
    await expect.poll(() => depth()).toBe(to === 'home' ? 1 : 0);
    await leave();
    await expect.poll(() => shownCard()).toBe(to);
  });

  it('is not asked for the sake of a card that stays closed to the attendee', async () => {
    const ask = vi.fn(() => true);
    question = ask;
    onTestFinished(() => {
      question = undefined;
    });
    const event = openEvent('SideBar', [component('one'), secret]);
    setAppConfiguration({ ...event, UserDetails: { Id: 'me', SessionId: 's', VisibleComponentIds: [] } });
    await expect.poll(() => shownCard()).toBe('compx-one');

    await navigateTo('secret', 'item');
    expect(shownCard()).toBe('compx-one');
    expect(ask).not.toHaveBeenCalled();
  });
});

describe('the hint that an iPhone can keep the event', () => {
  const ways: [what: string, style: string, leave: () => unknown][] = [
    ['card', 'DesktopIcons', () => tap('#hc_one button')],
    ['tab', 'BottomNavigation', () => tap('.tabBar button[aria-label^=two]')],
    ['page', 'BottomNavigation', () => opened.at(-1)?.stack.push(() => <Page title="Session">Text</Page>)],
  ];

  it.each(ways)('stands on the first screen, and on no other %s', async (_, style, leave) => {
    vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('iPhone');
    onTestFinished(() => void vi.restoreAllMocks());
    const isShown = () => document.querySelector('.homeScreenHint')?.checkVisibility() ?? false;
    openEvent(style, [component('one'), component('two')]);
    offerHomeScreen();
    await expect.poll(isShown).toBe(true);
    leave();
    await expect.poll(isShown).toBe(false);
    await layers.goBack('browser');
    await expect.poll(isShown).toBe(true);

    tap('.homeScreenHint button');
    await expect.poll(isShown).toBe(false);
    expect(localStorage.getItem('installapp')).toBe('1');
  });
});

it.each(['SideBar', 'BottomNavigation'])(
  'the first card takes the place of a home screen that goes: %s',
  async (style) => {
    const event = openEvent('DesktopIcons', [component('one'), component('two')]);
    const MobileAppPreferences = { ...event.MobileAppPreferences, NavigationOption: style };
    setAppConfiguration({ ...event, MobileAppPreferences });
    await expect.poll(() => shownCard()).toBe('compx-one');
  },
);

it('a card that slides in leaves what floats the room that it will have', async () => {
  openEvent('List', [component('open')]);
  tap('#homeList button[aria-label^=open]');
  await expect.poll(() => barsInSight.value.top).toBeGreaterThan(0);
  expect(barsInSight.value).toMatchObject({ left: 0, right: 0 });
});

describe('home icons', () => {
  it.each([
    [390, 9, 4, 12.25],
    [390, 2, 2, 58.5],
    [820, 9, 4, 64],
  ])('at %i pixels %i icons stand in %i columns', async (width, count, columns, margin) => {
    await page.viewport(width, 844);
    openEvent(
      'DesktopIcons',
      Array.from({ length: count - 1 }, (_, index) => component(`icon${index}`)),
    );
    const squares = [...document.querySelectorAll('.desktop-button')].map((square) => square.getBoundingClientRect());
    const [first, second] = squares;
    expect(squares.filter(({ top }) => top === first?.top)).toHaveLength(columns);
    expect((second?.left ?? 0) - (first?.right ?? 0)).toBeCloseTo(2 * margin, 1);
  });
});

describe('a bar across the home screen', () => {
  it.each([
    ['DesktopIcons', 'Tiles', 50],
    ['DesktopIcons', 'Cards', 0],
    ['List', '', 50],
  ])('stands above everything else: %s %s', async (style, icons, room) => {
    openEvent(style, [component('one')], icons);
    const placeOf = (selector: string) => document.querySelector(selector)?.getBoundingClientRect().top ?? Number.NaN;
    const before = placeOf('#home button');
    homeBar.value = () => <p id="bar" style={{ height: '50px', margin: 0 }} />;
    onTestFinished(() => {
      homeBar.value = null;
    });
    await expect.poll(() => placeOf('#bar')).toBe(placeOf('#home'));
    expect(placeOf('#home button')).toBe(before + room);
  });
});

it('shows the tab at which the keyboard is, clear of the arrows', async () => {
  openEvent(
    'BottomNavigation',
    Array.from({ length: 20 }, (_, index) => component(`tab ${index}`)),
  );
  document.querySelector<HTMLElement>('.tabBar button')?.focus();
  const overlaps = () => {
    const tab = document.activeElement?.getBoundingClientRect() ?? new DOMRect();
    const line = document.querySelector('.tabBar .tabLine')?.getBoundingClientRect() ?? new DOMRect();
    return tab.left < line.left || tab.right > line.right - ARROW_WIDTH;
  };
  for (let index = 1; index < 12; index++) {
    await userEvent.tab();
    expect(document.activeElement?.getAttribute('aria-label')).toBe(`tab ${index}`);
    await expect.poll(overlaps).toBe(false);
  }
});

describe('badges', () => {
  it.each<[string, Record<string, string>, string]>([
    ['nothing seen yet', {}, '3'],
    ['some seen', { 'newsCount-other': '3', 'newsCount-news': '1' }, '2'],
    ['all seen', { 'newsCount-news': '3' }, ''],
    ['more seen than there is', { 'newsCount-news': '5' }, ''],
  ])('count what is new: %s', async (_, seen, badge) => {
    openEvent('List', [component('news', 'News')]);
    await storeComponentData('NewsItems-news', '[{}, {}, {}]');
    for (const [key, count] of Object.entries(seen)) localStorage.setItem(key, count);
    await addBadges();
    expect(badgeOf('news')).toBe(badge);
    incrementBadge('news');
    expect(badgeOf('news')).toBe(String(Number(badge) + 1));
  });

  it('count an item from its moment on', async () => {
    openEvent('List', [component('embargo', 'News')]);
    const soon = Date.now() + A_MINUTE_MS;
    await storeComponentData('NewsItems-embargo', JSON.stringify([{}, { EventTimeZonePublish: soon }]));
    await addBadges();
    expect(badgeOf('embargo')).toBe('1');
    const clock = vi.spyOn(Date, 'now').mockReturnValue(soon);
    onTestFinished(() => clock.mockRestore());
    document.dispatchEvent(new Event('visibilitychange'));
    expect(badgeOf('embargo')).toBe('2');
  });

  it('wait for nothing without a network', async () => {
    const event = openEvent('List', [component('offline', 'News')]);
    const UserDetails = {
      Id: 'me',
      SessionId: 's',
      TableStorageUri: 'https://localhost:1',
      AppCommunicationContactsSasToken: 'token',
    };
    setAppConfiguration({ ...event, UserDetails });
    await storeComponentData('NewsItems-offline', '[{}]');
    const neverAnswers = vi.spyOn(CloudTable.prototype, 'page').mockReturnValue(new Promise(() => {}));
    platformIsSilent();
    onTestFinished(() => {
      platformAnswered();
      neverAnswers.mockRestore();
    });
    addBadges();
    await expect.poll(() => badgeOf('offline')).toBe('1');
  });

  it('go when what they count has been seen, and stay when they count nothing', async () => {
    openEvent('BottomNavigation', [component('wall'), component('help'), component('other')]);
    updateBadge('help', ' ');
    incrementBadge('wall'); // on screen
    for (const card of ['help', 'wall', 'other']) {
      tap(`.tabBar button[aria-label^=${card}]`);
      await expect.poll(() => shownCard()).toBe(`compx-${card}`);
    }
    expect([badgeOf('wall'), badgeOf('help')]).toEqual(['', ' ']);
  });
});
