/*
 * Draws the agenda card in a real browser and checks which day, rows and boxes the attendee gets
 * to see. `show` sets the date, stores 48 sessions and then calls `draw`; calling `draw` alone
 * leaves the card without a stored programme. The card fills and scrolls in its own time, so the
 * tests poll instead of looking once. Each test starts from an emptied page and ends with the real
 * clock.
 */
import '../../../resources/styles.css';
import { render } from 'preact';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { page } from 'vitest/browser';
import { setAppConfiguration } from '../../core/app';
import type { MobileAppComponent, MobileAppConfiguration, UserDetails } from '../../core/records';
import { storeComponentData } from '../../data/ComponentDataHelper';
import type { Agenda } from '../../data/records/agenda';
import { Card } from '../../navigation/cards/Card';
import { LayersView } from '../../ui/layers/LayersView';
import { masked } from '../../ui/screen';
import { AgendaCard } from './AgendaCard';

const HOUR = 60 * 60 * 1000;
const MESSAGES = { Today: 'Today', Tomorrow: 'Tomorrow', AllDates: 'All days' };
const COMPONENT = { Id: 'a', Type: 'Agenda', Heading: 'Programme' };

/** Two days of sessions, one an hour. */
const SESSIONS = Array.from({ length: 48 }, (_, hour): Agenda => {
  // Month 4 is May, and hours beyond 23 run into the next day: hour 34 is 10:00 on 15 May, which
  // gives Session 34 the start time 1000.
  const start = new Date(2030, 4, 14, hour).getTime();
  return {
    Id: String(hour),
    AgendaType: 'Session',
    Name: `Session ${hour}`,
    Date: hour < 24 ? '2030-05-14T00:00:00+00:00' : '2030-05-15T00:00:00+00:00',
    StartTime: `${String(hour % 24).padStart(2, '0')}00`,
    EventTimeZoneStartDate: start,
    EventTimeZoneEndDate: start + HOUR - 1,
  };
});

async function show(SelectFieldOption: string, now: Date, UserDetails: UserDetails | null = null) {
  // Only `Date` is replaced. The timers stay real, or the polling and the card's own timeouts
  // would stand still.
  vi.useFakeTimers({ toFake: ['Date'], now });
  // The key is the list's data name and the component's id, so it has to match `COMPONENT`.
  await storeComponentData('Agendas-a', JSON.stringify(SESSIONS));
  draw(COMPONENT, SelectFieldOption, UserDetails);
}

function draw(component: MobileAppComponent, SelectFieldOption = 'Slider', UserDetails: UserDetails | null = null) {
  setAppConfiguration({
    MobileAppPreferences: { SelectFieldOption },
    MobileAppComponents: [component],
    Messages: MESSAGES,
    UserDetails,
  } as unknown as MobileAppConfiguration);
  const entry = { id: 'card', component, position: 0, lock: 'open', colours: {} } as const;
  const card = new Card(entry, AgendaCard);
  // The card counts as in sight only when this is set, and nothing else here sets it.
  card.shown.value = true;
  render(
    <>
      <AgendaCard card={card} />
      <LayersView />
    </>,
    document.body,
  );
}

const list = () => document.querySelector('.list')?.getBoundingClientRect();
const names = () => [...document.querySelectorAll('.agendaItemRow h3')].map((heading) => heading.textContent.trim());
/**
 * Takes the place of the name among the headings as the place of the row, so every row needs
 * exactly one `h3`. An unknown name gives -1 and thus undefined, which the tests wait on.
 */
const row = (name: string) => document.querySelectorAll('.agendaItemRow')[names().indexOf(name)];

beforeEach(() => {
  // Unmounts the card of the test before, so that its effects don't run on into this one.
  render(null, document.body);
  // The fixed height gives the list bounds to scroll in; the tests compare a row's top with the
  // list's.
  document.body.style.cssText = 'display: flex; flex-direction: column; height: 800px';
});
afterEach(() => {
  vi.useRealTimers();
});

it('opens today, at what is on now', async () => {
  await show('Slider', new Date(2030, 4, 14, 10, 30));
  await expect.element(page.getByRole('tab', { selected: true })).toHaveTextContent('Today');
  // No decimals means less than half a pixel apart.
  await expect.poll(() => row('Session 10')?.getBoundingClientRect().top).toBeCloseTo(list()?.top ?? 0, 0);

  await page.getByRole('tab', { name: 'Tomorrow' }).click();
  await expect.poll(() => names()[0]).toBe('Session 24');
});

it('says that the programme has not come, and shows it when it does', async () => {
  // Nothing is stored for this id. What is stored further down has to reach the card while it is
  // open.
  draw({ ...COMPONENT, Id: 'late', DataStorageId: 'lost' });
  await page.getByRole('button', { name: 'OK' }).click();
  await expect.element(page.getByText('Unable to load data')).toBeVisible();
  await storeComponentData('Agendas-late', JSON.stringify(SESSIONS));
  await expect.poll(() => names()[0]).toBe('Session 0');
});

it('is at the new day when the attendee comes back the next morning', async () => {
  await show('Slider', new Date(2030, 4, 14, 22, 30));
  await expect.poll(() => row('Session 22')).toBeDefined();
  // The clock jumps twelve hours, and the event below stands for the return to the app. Session 34
  // is then the one that is on.
  vi.setSystemTime(new Date(2030, 4, 15, 10, 30));
  document.dispatchEvent(new Event('visibilitychange'));
  await expect.poll(() => row('Session 34')?.querySelector('.agendaOnNow')).toBeTruthy();
  await expect.poll(() => row('Session 34')?.getBoundingClientRect().top).toBeCloseTo(list()?.top ?? 0, 0);
  const tabs = [...document.querySelectorAll('[role="tab"]')].map((tab) => `${tab.textContent} ${tab.ariaSelected}`);
  // The day before has lost its "Today" and shows its date.
  expect(tabs).toEqual(['Tue May 14 false', 'Today true']);
});

it('shows all days under their dates where the event wants a field, until one is chosen', async () => {
  // New Year's Day lies outside the programme, so none of its days is today.
  await show('', new Date(2030, 0, 1));
  await expect.poll(() => document.querySelector('.listGroupHeader')?.textContent).toBe('Tuesday May 14');
  await page.getByRole('combobox').selectOptions('Wednesday May 15');
  await expect.poll(() => names()[0]).toBe('Session 24');
  expect(document.querySelector('.listGroupHeader')).toBeNull();
});

it('says once that a refresh has failed', async () => {
  // Without user details there would be no refresh button to click.
  await show('', new Date(2030, 0, 1), { Id: 'me', SessionId: 's' });
  await page.getByRole('button', { name: 'Refresh' }).click();
  await expect.poll(() => document.querySelectorAll('dialog[open]')).toHaveLength(1);
  // Once the mask has gone the refresh is over, so a second box would be there by now. List and
  // rights both fail here, and the model stays silent about the rights in that case.
  await expect.poll(() => masked.value).toBe(false);
  expect(document.querySelectorAll('dialog[open]')).toHaveLength(1);
});
