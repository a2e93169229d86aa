import '../../../../resources/styles.css';
import { render } from 'preact';
import { expect, it } from 'vitest';
import { page } from 'vitest/browser';
import { setAppConfiguration } from '../../../core/app';
import { storeComponentData } from '../../../data/ComponentDataHelper';
import { MainView } from '../../../navigation/MainView';
import { addBadges, badgeOf } from '../../../navigation/MenuHelper';
import { navigateTo } from '../../../navigation/NavigationHelper';
import { NewsCard } from '../news/NewsCard';

it('opens the article of a tapped push, also while the list is on screen, and follows its changes', async () => {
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
  const articles = ['First', 'Second'].map((HeadLine) => ({ Id: HeadLine, HeadLine, HtmlBody: `${HeadLine} text` }));
  await storeComponentData('NewsItems-news', JSON.stringify(articles));
  document.body.style.cssText = 'display: flex; flex-direction: column; height: 800px';
  render(<MainView cards={{ News: NewsCard, Other: () => null }} />, document.body);
  await page.getByRole('heading', { name: 'Second' }).findElement();

  for (const { Id, HtmlBody } of articles) {
    await navigateTo('news', Id);
    await expect.element(page.getByText(HtmlBody)).toBeInTheDocument();
  }
  await storeComponentData('NewsItems-news', JSON.stringify([{ ...articles[1], HtmlBody: 'Changed' }]));
  await expect.element(page.getByText('Changed')).toBeInTheDocument();

  await storeComponentData('NewsItems-news', JSON.stringify([...articles, { Id: 'Third', HeadLine: 'Third' }]));
  await expect.element(page.getByText('Third')).toBeInTheDocument();
  await navigateTo('other');
  await addBadges();
  expect(badgeOf('news')).toBe('');
});
