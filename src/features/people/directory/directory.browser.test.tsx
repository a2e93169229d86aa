/*
 * Draws the attendees card in a browser from stored records and compares the texts of its lines.
 * Each test calls `show` with the settings it is about and then polls, because the list fills and
 * searches asynchronously.
 */
import '../../../../resources/styles.css';
import { render } from 'preact';
import { afterEach, expect, it } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { setAppConfiguration } from '../../../core/app';
import type { MobileAppComponent, MobileAppConfiguration } from '../../../core/records';
import { storeComponentData } from '../../../data/ComponentDataHelper';
import { Card } from '../../../navigation/cards/Card';
import { AttendeesCard } from './AttendeesCard';

/**
 * The markup in an organization has to come out as plain text.
 */
const PEOPLE = [
  { Id: '1', FirstName: 'Zoe', LastName: 'Adler', Position: 'Chief', Organization: '<b>Moss</b>', Department: 'Roots' },
  { Id: '2', FirstName: 'Wulandari', LastName: null, Organization: null },
  // The record holds more than she shares.
  { Id: '3', FirstName: 'Ida', LastName: 'Bruun', Organization: 'Studio', Photo: 'data:,', ConsentGiven: false },
];

async function show(settings: Partial<MobileAppComponent>) {
  const component = { Id: 'a', Type: 'Attendees', Heading: 'People', ...settings };
  setAppConfiguration({ MobileAppComponents: [component], UserDetails: null } as MobileAppConfiguration);
  // The key joins the type and the id of the component above. The people are stored before the
  // card is drawn, so that they are there when it reads.
  await storeComponentData('Attendees-a', JSON.stringify(PEOPLE));
  const card = new Card({ id: 'card', component }, AttendeesCard);
  // Set by hand, as no navigation shows the card here.
  card.shown.value = true;
  render(
    <div class="page">
      <AttendeesCard card={card} />
    </div>,
    document.body,
  );
}

/**
 * Takes the headings, names and initials in the order of the document; joined, a person reads
 * 'ZA/Zoe Adler/Chief/<b>Moss</b>'.
 */
const textsIn = (line: Element) => [...line.querySelectorAll('h2, bdi, .avatarIcon')].map((part) => part.textContent);
const lines = () => [...document.querySelectorAll('.list__line')].map((line) => textsIn(line).join('/'));

afterEach(() => render(null, document.body));

// Whoever lacks the field sorted by comes first and without a heading. Under 'Organization' this
// holds for Ida too, since hers is not shared. With no setting the order goes by last name, yet
// the first name is written first.
it.each([
  ['Last Name', ['Wulandari', 'A', 'Adler, Zoe/Chief/<b>Moss</b>', 'B', 'B, Ida']],
  ['FirstName', ['I', 'Ida B', 'W', 'Wulandari', 'Z', 'Zoe Adler/Chief/<b>Moss</b>']],
  ['Organization', ['Wulandari', 'Ida B', '<', '<b>Moss</b>/Zoe Adler/Chief']],
  [null, ['Wulandari', 'A', 'Zoe Adler/Chief/<b>Moss</b>', 'B', 'Ida B']],
])('lists by %s', async (DisplayOrder, shown) => {
  await show({ DisplayOrder });
  await expect.poll(lines).toEqual(shown);
});

it('searches as one types, and finds nobody by what they keep to themselves', async () => {
  await show({ IncludePhoto: true });
  const field = page.getByRole('searchbox');
  // The texts follow one another in the same field. 'ROOTS zo' shows that case doesn't matter,
  // that each word may match a different field, and that the department counts although no line
  // shows it. Ida is found by 'ida ' but not by her full last name or her organization, and 'wul
  // x' fails because both words must match.
  for (const [text, found] of [
    ['ROOTS zo', ['A', 'ZA/Zoe Adler/Chief/<b>Moss</b>']],
    ['bruun', []],
    ['ida ', ['B', 'IB/Ida B']],
    ['studio', []],
    ['wul ', ['W/Wulandari']],
    ['wul x', []],
  ] as const) {
    await field.fill(text);
    await expect.poll(lines).toEqual(found);
  }
  await userEvent.keyboard('{Enter}');
  await expect.element(page.getByText('No matching records found')).toBeVisible();
  await page.getByRole('button', { name: 'Clear' }).click();
  // Three people and the headings A and B make five lines again.
  await expect.poll(() => lines().length).toBe(5);
});
