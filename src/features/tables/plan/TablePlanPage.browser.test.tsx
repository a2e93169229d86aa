/*
 * Runs the table plan page in a real browser against a mocked fetch, to check taps, keys, renewal
 * and failure. Each test goes through `open`, which sets the answer before it renders, and the ids
 * of chosen tables gather in `chosen`. That list starts empty for each test, and afterwards the
 * page is unmounted and the mocks are restored.
 */
import '../../../../resources/styles.css';
import { render } from 'preact';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { setAppConfiguration } from '../../../core/app';
import { platformAnswered, platformIsSilent } from '../../../core/offline/connection';
import type { TablePlanData, TablePlanTable } from '../../../data/records/tablePlan';
import { LayersView } from '../../../ui/layers/LayersView';
import { TablePlanPage } from './TablePlanPage';

const table = (TableId: string, X: number, Available: number): TablePlanTable => ({
  TableId,
  Text: TableId,
  Available,
  Shape: { X, Y: 0, Width: 80, Height: 80, Geometry: 'M0 0H1V1H0Z', Fill: '#17443A', Rotation: 30 },
});

/**
 * The roof is drawn after the tables and covers their middles, where clicks land, so a tap has to
 * get through it.
 */
const PLAN: TablePlanData = {
  Tables: [table('Linden', 0, 4), table('Rowan', 150, 0), table('Hazel', 300, 12)],
  Shapes: [{ X: 0, Y: 0, Width: 400, Height: 80, Geometry: 'M0 0H9V9H0Z', Fill: 'pink', Opacity: 0.3, Label: 'Roof' }],
};

let chosen: string[];
beforeEach(() => {
  chosen = [];
  setAppConfiguration({
    WebApiUri: location.origin,
    TenantAlias: '',
    UserDetails: null,
    MobileAppPreferences: { EventId: '', ApplicationName: '', NavigationOption: '' },
    MobileAppComponents: [],
  });
});

afterEach(() => {
  render(null, document.body);
  vi.restoreAllMocks();
});

function open(data: object) {
  vi.spyOn(window, 'fetch').mockResolvedValue(Response.json({ data }));
  render(
    <>
      <div style={{ height: '600px' }}>
        <TablePlanPage componentId="c" allocation={{ Id: 'r' }} onTableClick={(id) => chosen.push(id)} />
      </div>
      <LayersView />
    </>,
    document.body,
  );
}

/**
 * The opening bracket after the name lets a table be found whatever number of seats follows.
 */
const drawn = (name: string) => page.getByLabelText(new RegExp(`^${name} \\(`));

it('takes a tap on a free table, also through what is drawn above it, and none on a full one', async () => {
  open(PLAN);
  await drawn('Hazel').click();
  // With force the click is made without first checking that the element would receive it.
  await drawn('Rowan').click({ force: true });
  await drawn('Linden').click();
  expect(chosen).toEqual(['Hazel', 'Linden']);
});

it('is one stop for the keyboard, where the arrows go from table to table', async () => {
  open(PLAN);
  await expect.element(drawn('Linden')).toBeVisible();
  await userEvent.tab();
  await expect.element(drawn('Linden')).toHaveFocus();
  // Rowan is full, so the right arrow goes from Linden past it to Hazel. Enter chooses Hazel, the
  // left arrow leads back, and the space at the end chooses Linden.
  await userEvent.keyboard('{ArrowRight}{Enter}{ArrowLeft} ');
  expect(chosen).toEqual(['Hazel', 'Linden']);
  await userEvent.tab();
  await expect.element(page.getByRole('button', { name: 'Zoom out' })).toHaveFocus();
});

it('follows the free seats while it is open, and keeps the keyboard where it is', async () => {
  open(PLAN);
  await userEvent.click(drawn('Hazel'));
  await expect.element(drawn('Hazel')).toHaveFocus();
  const Tables = [table('Linden', 0, 0), table('Rowan', 150, 2), table('Hazel', 300, 11)];
  vi.spyOn(window, 'fetch').mockResolvedValue(Response.json({ data: { ...PLAN, Tables } }));
  // The new answer has to be in place by now, since the return of the connection makes the open
  // page read the plan again.
  platformIsSilent();
  platformAnswered();
  // The table's id is its key, so the same element stays in the page and keeps the focus while its
  // seats go from 12 to 11.
  await expect.element(page.getByLabelText(/^Hazel \(11/)).toHaveFocus();
  await drawn('Rowan').click();
  expect(chosen).toEqual(['Hazel', 'Rowan']);
});

it('stays open and empty when the plan can’t be had, and when there is nothing on it', async () => {
  // Before the page is there or while it is busy this is false, so the poll goes on.
  const isEmpty = () => document.querySelector('#tablePlan[aria-busy="false"]')?.childElementCount === 0;
  vi.spyOn(console, 'error').mockReturnValue();
  open({ ErrorMessage: 'No such function' });
  await page.getByRole('button', { name: 'OK' }).click();
  await expect.poll(isEmpty).toBe(true);

  // Rendering over the old page would keep its state and not run its loading effect again.
  render(null, document.body);
  // A null message is no refusal: this is a plan with nothing to place, so no alert is expected.
  open({ ErrorMessage: null });
  await expect.poll(isEmpty).toBe(true);
  await expect.element(page.getByRole('button', { name: 'OK' })).not.toBeInTheDocument();
});
