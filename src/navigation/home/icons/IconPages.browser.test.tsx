/*
 * Draws IconPages in a real browser, because the deal onto pages rests on measured heights.
 * Repeated draws go into the same body, so the component keeps its state between them, as it does
 * in the app.
 */
import { signal } from '@preact/signals';
import '../../../../resources/styles.css';
import { render } from 'preact';
import { expect, it, vi } from 'vitest';
import { page } from 'vitest/browser';
import type { MobileAppConfiguration } from '../../../core/records';
import { entriesOf } from '../../entries/entries';
import { IconPages } from './IconPages';

/**
 * Forty icons are enough to need a second page at 400 pixels, which the first test turns to.
 */
const configuration: MobileAppConfiguration = {
  WebApiUri: '',
  TenantAlias: '',
  UserDetails: null,
  MobileAppPreferences: { EventId: '', ApplicationName: '', NavigationOption: 'DesktopIcons' },
  MobileAppComponents: Array.from({ length: 40 }, (_, index) => ({ Id: `${index}`, Type: 'Agenda', Heading: 'Icon' })),
};
const entries = entriesOf(configuration, () => true);

const pageCount = () => document.querySelectorAll('.carouselDot').length;
const position = () => document.querySelector('.carousel__track')?.scrollLeft ?? 0;
/**
 * By the second callback a whole frame has passed, with its layout and its resize reports.
 */
const twoFrames = () => new Promise((resolve) => requestAnimationFrame(() => requestAnimationFrame(resolve)));

/** Other cards may leave more room, since they show no adverts. */
async function draw(height: number, shown: boolean) {
  render(
    <div style={{ display: 'flex', flexDirection: 'column', width: '390px', height: `${height}px` }}>
      <IconPages entries={entries} configuration={configuration} onOpen={() => {}} shown={signal(shown)} />
    </div>,
    document.body,
  );
  await twoFrames();
}

it('shows the same page again when the attendee comes back, and deals anew when the room has changed', async () => {
  await draw(400, true);
  const pages = pageCount();
  document.querySelectorAll<HTMLElement>('.carouselDot')[1]?.click();
  // One page is as wide as the box, 390 pixels.
  await expect.poll(position).toBe(390);

  // Nothing is observed while the home screen is hidden, and back at 400 pixels the size equals
  // the measured one, so the deal stands.
  await draw(700, false);
  await draw(400, true);
  expect([pageCount(), position()]).toEqual([pages, 390]);

  // Now the new height is still there when the screen shows again: the icons are measured anew and
  // more fit on each page.
  await draw(700, false);
  await draw(700, true);
  await expect.poll(pageCount).toBeLessThan(pages);
});

it('offers the way out as soon as somebody has signed in, also by a tap on its name', async () => {
  // Unmounting makes IconPages forget which icons it has dealt.
  render(null, document.body);
  const onOpen = vi.fn();
  // The first round deals only the sign-in entry. The second brings 'logoutButton', which is not
  // among the dealt ones and shows because of its type.
  for (const UserDetails of [null, { Id: 'me', SessionId: 's' }]) {
    const now = { ...configuration, MobileAppComponents: [], UserDetails };
    render(
      <IconPages entries={entriesOf(now, () => true)} configuration={now} onOpen={onOpen} shown={signal(true)} />,
      document.body,
    );
  }
  // The name lies outside the button, so the tap has to pass through the label, and must arrive
  // once.
  await page.getByText('Logout').click();
  expect(onOpen.mock.calls).toMatchObject([[{ id: 'logoutButton' }]]);
});
