/*
 * Runs the news card inside the real MainView, with articles written to the device's component
 * data instead of coming from a server. `openNews` stores them before it renders, and later writes
 * under the same key must reach the screen without a new render.
 */
import '../../../../resources/styles.css';
import { render } from 'preact';
import { beforeEach, expect, it, onTestFinished, vi } from 'vitest';
import { page } from 'vitest/browser';
import { setAppConfiguration } from '../../../core/app';
import { storeComponentData } from '../../../data/ComponentDataHelper';
import { MainView } from '../../../navigation/MainView';
import { addBadges, badgeOf } from '../../../navigation/MenuHelper';
import { navigateTo } from '../../../navigation/NavigationHelper';
import { NewsCard } from '../news/NewsCard';

beforeEach(() => {
  // Unmounts what the previous test drew, so that its effects end before the configuration
  // changes.
  render(null, document.body);
  setAppConfiguration({
    WebApiUri: '',
    TenantAlias: '',
    UserDetails: null,
    MobileAppPreferences: { EventId: '', ApplicationName: 'Event', NavigationOption: 'BottomNavigation' },
    MobileAppComponents: [
      { Id: 'news', Type: 'News', Heading: 'News' },
      { Id: 'other', Type: 'Other', Heading: 'Other' },
    ],
  });
  document.body.style.cssText = 'display: flex; flex-direction: column; height: 800px';
});

/**
 * The headline doubles as the Id, so 'First' can be navigated to by name and has the body 'First
 * text'.
 */
const article = (HeadLine: string) => ({ Id: HeadLine, HeadLine, HtmlBody: `${HeadLine} text` });

async function openNews(articles: object[]) {
  await storeComponentData('NewsItems-news', JSON.stringify(articles));
  render(<MainView cards={{ News: NewsCard, Other: () => null }} />, document.body);
}

it('opens the article of a tapped push, also while the list is on screen, and follows its changes', async () => {
  const articles = ['First', 'Second'].map(article);
  await openNews(articles);
  await page.getByRole('heading', { name: 'Second' }).findElement();

  // The first round starts from the list, the second while the first article is still open.
  for (const { Id, HtmlBody } of articles) {
    await navigateTo('news', Id);
    await expect.element(page.getByText(HtmlBody)).toBeInTheDocument();
  }
  // The open article changes because the page asks the list for the latest item whenever it is
  // drawn.
  await storeComponentData('NewsItems-news', JSON.stringify([{ ...articles[1], HtmlBody: 'Changed' }]));
  await expect.element(page.getByText('Changed')).toBeInTheDocument();

  await storeComponentData('NewsItems-news', JSON.stringify([...articles, { Id: 'Third', HeadLine: 'Third' }]));
  await expect.element(page.getByText('Third')).toBeInTheDocument();
  await navigateTo('other');
  // 'Third' came in while the card was open, so the remembered count must already include it for
  // the badge to stay empty.
  await addBadges();
  expect(badgeOf('news')).toBe('');
});

it('shows an article from its moment on', async () => {
  const soon = Date.now() + 60_000;
  await openNews([{ ...article('Embargo'), EventTimeZonePublish: soon }, article('Today')]);
  // Waits for the other article first, or an empty screen would pass the next check.
  await page.getByText('Today').findElement();
  expect(document.body.textContent).not.toContain('Embargo');
  // The clock stands exactly at the publishing moment, which must already count as published.
  const clock = vi.spyOn(Date, 'now').mockReturnValue(soon);
  onTestFinished(() => clock.mockRestore());
  document.dispatchEvent(new Event('visibilitychange'));
  await expect.element(page.getByRole('heading', { name: 'Embargo' })).toBeInTheDocument();
});
