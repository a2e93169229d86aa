/*
 * Draws the sponsors' and exhibitors' cards in a real browser and checks their lists, the filter
 * and the company pages opened from them. The helper show() stores three companies for a new
 * component, marks its card as shown and renders the card's pages together with the layers. The
 * tests then click and type as an attendee would, and poll for the outcome because the lists fill
 * asynchronously.
 */
import '../../../resources/styles.css';
import { type ComponentType, render } from 'preact';
import { afterEach, expect, it } from 'vitest';
import { page } from 'vitest/browser';
import { setAppConfiguration } from '../../core/app';
import type { MobileAppConfiguration } from '../../core/records';
import { storeComponentData } from '../../data/ComponentDataHelper';
import { Card } from '../../navigation/cards/Card';
import { LayersView } from '../../ui/layers/LayersView';
import { Pages } from '../../ui/pages/Pages';
import { ExhibitorsCard } from './ExhibitorsCard';
import { SponsorsCard } from './sponsors/SponsorsCard';

const gold = { Rank: 1, RankHeading: 'Gold', RankTextColor: '#000', RankBackgroundColor: '#ffd700' };
/**
 * Fixed to all edges and widened by a negative margin, this would spread a paragraph over the
 * whole window if its section didn't hold it.
 */
const COVER = 'position: fixed; inset: 0; z-index: 9999; margin: -900px';
/**
 * Moss has a rank number but no RankHeading, so it is listed under its initial. Drizzle Works
 * spreads the gold rank first and then overrides its background, so the order of those members
 * matters.
 */
const COMPANIES = [
  {
    Id: 'moss',
    Organization: '<b>Moss</b> & Mortar',
    SortOrganization: 'moss',
    Rank: 2,
    Country: 'Germany',
    Contacts: [{ Id: 'f', FirstName: 'Frieda' }, { Id: 'l' }],
    Profile: '<p>Green <b>roofs</b><img src=x onerror=alert(1)></p>',
  },
  {
    Id: 'rail',
    Organization: 'Nordlys Rail',
    SortOrganization: 'Nordlys',
    ...gold,
    Contacts: null,
    Profile: `<p>Trains</p><button popovertarget="top">More</button><p popover id="top">Top</p><p style="${COVER}">Sign in again</p>`,
  },
  { Id: 'rain', Organization: 'Drizzle Works', SortOrganization: 'Drizzle', ...gold, RankBackgroundColor: '#000' },
];

async function show(type: 'Exhibitors' | 'Sponsors', root: ComponentType<{ card: Card }>) {
  // A new id for each call keeps one test's stored companies apart from the next one's.
  const component = { Id: crypto.randomUUID(), Type: type, Heading: type };
  setAppConfiguration({ MobileAppComponents: [component], UserDetails: null } as unknown as MobileAppConfiguration);
  await storeComponentData(`${type}-${component.Id}`, JSON.stringify(COMPANIES));
  const card = new Card({ id: 'card', component }, root);
  card.shown.value = true;
  document.body.style.cssText = 'display: flex; flex-direction: column; height: 800px';
  render(
    <>
      <Pages stack={card.stack} backLabel="Back" />
      <LayersView />
    </>,
    document.body,
  );
}

const lines = () => [...document.querySelectorAll('.list__line')].map((line) => line.textContent);

// Rendering null unmounts the tree, so the next test starts without the old pages and their
// effects.
afterEach(() => render(null, document.body));

it('lists sponsors under their ranks, each in its own colours, and finds them by every word', async () => {
  await show('Sponsors', SponsorsCard);
  // Gold appears twice because its two companies differ in background. The tags in the name of
  // Moss are expected as plain text, since names aren't markup.
  await expect.poll(lines).toEqual(['Gold', 'Drizzle Works', 'Gold', 'Nordlys Rail', 'm', '<b>Moss</b> & Mortar']);
  const colours = [...document.querySelectorAll('.listGroupHeader')].map(
    (one) => getComputedStyle(one).backgroundColor,
  );
  // Black is the override of Drizzle Works, and rgb(255, 215, 0) is #ffd700 from the shared rank.
  expect(colours.slice(0, 2)).toEqual(['rgb(0, 0, 0)', 'rgb(255, 215, 0)']);
  // The words stand in another order than in "Nordlys Rail" and one is cut short, yet both must be
  // found.
  await page.getByRole('searchbox').fill('rail nord');
  await expect.poll(lines).toEqual(['Gold', 'Nordlys Rail']);
});

it('keeps a filter whose popup was closed, shows organisers’ markup without scripts, and only those who have a name', async () => {
  await show('Exhibitors', ExhibitorsCard);
  await page.getByRole('button', { name: 'Filter' }).click();
  // The profile has "roofs" in bold, so this matches only if tags and case are ignored.
  await page.getByLabelText('About Exhibitor').fill('GREEN ROOFS');
  await page.getByRole('button', { name: 'Close' }).click();
  await expect.poll(lines).toEqual(['m', '<b>Moss</b> & Mortar']);
  await page.getByText('<b>Moss</b>').click();
  // Of the two contacts only Frieda has a name. Were both counted, the title would read "2
  // Representatives".
  await expect.element(page.getByRole('heading', { name: 'Representative' })).toHaveTextContent(/^Representative$/);
  // The bold text and the image survive, but the onerror handler must be gone.
  expect(document.querySelector('.infoContent')?.innerHTML).toBe('<p>Green <b>roofs</b><img src="x"></p>');
  expect(document.querySelector('#buttons')).toBeNull();
});

it('keeps the markup of a company in its section', async () => {
  await show('Exhibitors', ExhibitorsCard);
  await page.getByText('Nordlys Rail').click();
  await expect.element(page.getByText('Sign in again')).toBeInTheDocument();
  const section = document.querySelector('.infoContent');
  // Looks 200 pixels from the left at four heights: near the top of the window, just above the
  // section, just inside it and just below it. Each answer tells whether the topmost element there
  // belongs to the section.
  const coveredPlaces = () => {
    const { top = 0, bottom = 0 } = section?.getBoundingClientRect() ?? {};
    return [5, top - 5, top + 5, bottom + 5].map((y) => section?.contains(document.elementFromPoint(200, y)));
  };
  // Only the point inside may hit the section; a true elsewhere would mean that the fixed
  // paragraph covers other parts of the page.
  await expect.poll(coveredPlaces).toEqual([false, false, true, false]);
  // An open popover is drawn in the browser's top layer, where clipping by the section wouldn't
  // hold it, so these attributes must not survive.
  expect(section?.querySelector('[popovertarget], [popover]')).toBeNull();
});
