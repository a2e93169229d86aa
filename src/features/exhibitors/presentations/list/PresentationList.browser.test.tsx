/*
 * Takes the list through one presentation's life on fake timers, with the platform's tables mocked
 * and the signals and modules in between real. Each step changes one thing, lets a minute pass and
 * reads the first heading or the empty text. The steps build on each other, so their order and
 * number matter.
 */
import { signal } from '@preact/signals';
import { render } from 'preact';
import { afterEach, expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../../../../core/app';
import type { MobileAppComponent, MobileAppConfiguration } from '../../../../core/records';
import type { Exhibitor } from '../../../../data/records/exhibitors';
import { Card } from '../../../../navigation/cards/Card';
import { browserShell } from '../../../../shell/browserShell';
import { useShell } from '../../../../shell/shell';
import * as tables from '../PresentationTables';
import { PresentationList } from './PresentationList';

vi.mock('../PresentationTables');

const MINUTE = 60_000;

afterEach(() => {
  // Unmounts the list while the fake timers are still in place, so that its effects are cleaned up
  // there.
  render(null, document.body);
  vi.useRealTimers();
});

it('finds the presentations after a bad start, drops what has ended, and says why it is empty', async () => {
  vi.useFakeTimers();
  vi.spyOn(console, 'error').mockImplementation(() => {});
  useShell(browserShell);
  const component = { Id: 'a', Type: 'Exhibitors' } as MobileAppComponent;
  const configuration = { MobileAppPreferences: {}, MobileAppComponents: [component], UserDetails: { Id: 'ida' } };
  setAppConfiguration(configuration as unknown as MobileAppConfiguration);
  vi.mocked(tables.hasPresentations).mockReturnValue(true);
  vi.mocked(tables.readParticipants).mockResolvedValue([]);
  // With no successful read the presentations are not known, which has to show as "Loading" and
  // not as an empty list.
  vi.mocked(tables.readPresentations).mockRejectedValue(new Error('No answer'));

  const card = new Card({ id: 'card', component }, () => null);
  card.shown.value = true;
  const exhibitors = signal<Exhibitor[] | null>(null);
  const test = signal<((exhibitor: Exhibitor) => boolean) | null>(null);
  render(<PresentationList card={card} label="Live" exhibitors={exhibitors} test={test} />, document.body);
  async function textAfter(minutes: number) {
    await vi.advanceTimersByTimeAsync(minutes * MINUTE);
    return document.querySelector('.list__empty, h3')?.textContent;
  }
  expect(await textAfter(1)).toBe('Loading');

  // The bench ends 4.5 minutes from here. The checks below come after 1, 2, 3, 4 and 5 minutes, so
  // it is still listed at the fourth and gone at the fifth.
  const [StartDateTimeUtc = '', EndDateTimeUtc = ''] = [0, 4.5].map((minutes) =>
    new Date(Date.now() + minutes * MINUTE).toISOString(),
  );
  const bench = { Id: 'bench', ExhibitionId: 'stand', Topic: 'Benches', StartDateTimeUtc, EndDateTimeUtc };
  vi.mocked(tables.readPresentations).mockResolvedValue([bench]);
  // The presentations are read by now, but the exhibitors are still null.
  expect(await textAfter(1)).toBe('Loading');
  exhibitors.value = [{ Id: 'stand' } as Exhibitor];
  expect(await textAfter(1)).toBe('Benches');
  test.value = () => false;
  expect(await textAfter(1)).toBe('No matching records found');
  test.value = null;
  expect(await textAfter(1)).toBe('Benches');
  expect(await textAfter(1)).toBe('No live presentations at the moment.');
});
