/*
 * Drives the filter popup in a real browser, once through its tabs to the values it leaves behind,
 * and once to measure its layout, for which the app's stylesheet is loaded. Each test starts
 * `showFilter` without awaiting it, acts on the page, and awaits the answer only after something
 * has closed the popup.
 */
import '../../../resources/styles.css';
import { signal } from '@preact/signals';
import { render } from 'preact';
import { beforeEach, expect, it } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { LayersView } from '../../ui/layers/LayersView';
import { showFilter } from './showFilter';

const component = { Id: '', Type: '', Heading: 'Exhibitors' };
/**
 * The blank at the end of the value must survive, since only typed texts are tidied.
 */
const options = [{ value: 'DK ', text: 'Denmark' }];

beforeEach(() => render(<LayersView />, document.body));

it('keeps what is chosen in each tab, and applies it at Enter without idle blanks', async () => {
  // No option has the value 'gone', so the field starts out showing "All".
  const values = signal({ country: 'gone', organization: '', seeds: '' });
  const answer = showFilter({
    component,
    maxHeight: 600,
    values,
    content: {
      tabs: [
        {
          title: 'Exhibitor',
          fields: [
            { kind: 'choice', name: 'country', label: 'Country', options },
            { kind: 'text', name: 'organization', label: 'Organization' },
          ],
        },
        { title: 'Profile', fields: [{ kind: 'ticks', label: 'Sells', boxes: [{ name: 'seeds' }] }] },
        { title: 'More', draw: () => 'Anything' },
      ],
    },
  });
  await expect.element(page.getByLabelText('Country')).toHaveDisplayValue('All');
  await page.getByLabelText('Country').selectOptions('Denmark');
  await page.getByRole('tab', { name: 'Profile' }).click();
  // The label wraps its checkbox, so a click on the text ticks it.
  await page.getByText('Sells').click();
  await page.getByRole('tab', { name: 'More' }).click();
  await expect.element(page.getByText('Anything')).toBeVisible();
  await page.getByRole('tab', { name: 'Exhibitor' }).click();
  await page.getByLabelText('Organization').fill('Seed  & Sons ');
  // Enter stands for the apply button. 'Seed  & Sons ' loses its doubled and its last blank, while
  // 'DK ' stays as chosen.
  await userEvent.keyboard('{Enter}');
  expect([await answer, values.value]).toEqual(['apply', { country: 'DK ', organization: 'Seed & Sons', seeds: 'on' }]);
});

it('stays within its box, however much its tabs say', async () => {
  const tabs = ['Representatives', 'Neighbourhoods', 'Responsibilities'].map((title) => ({ title, draw: () => title }));
  const answer = showFilter({ component, values: signal({}), content: { tabs } });
  await expect.poll(() => document.querySelectorAll('dialog').length).toBe(1); // that of another test takes a moment to go
  const content = document.querySelector('.messageBox__content');
  // Equal widths show that the long titles haven't pushed the tab panel wider than the box.
  expect(content?.firstElementChild?.clientWidth).toBe(content?.clientWidth);
  await page.getByRole('button', { name: 'Close' }).click();
  await answer;
});
