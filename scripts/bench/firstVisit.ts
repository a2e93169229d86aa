import type { RequestListener } from 'node:http';
import { accountOf, linkFor, openVenue, press, type Venue } from '../../e2e/attendees';
import type { Feature } from '../../platform/Feature';
import { type Bench, bestOf, type Figure } from './hall';

/** In milliseconds. Four seconds of the way to the home screen are the splash. */
const VISITS = [
  { lateness: 300, home: 6500, programme: 500 },
  { lateness: 1000, home: 10_500, programme: 5000 },
];
const SCRIPTS = 20;

/**
 * Most attendees come by the link in their invitation, on a new device, through Wi-Fi that is slow to answer. Browsers
 * ask a server for six files at a time. This machine alone would hide what many files and rounds cost.
 */
export const benchFirstVisit: Bench = async () => {
  const figures: Figure[] = [];
  for (const { lateness, ...atMost } of VISITS) {
    const venue = await openVenue({ splash: true, moreFeatures: [lateBy(lateness)] });
    const best = await bestOf(async () => {
      const { home, programme, scripts } = await visit(venue);
      return [
        { what: 'home screen', value: home, atMost: atMost.home },
        { what: 'programme, tapped at once', value: programme, atMost: atMost.programme },
        { what: 'scripts until then', value: scripts, unit: '', atMost: SCRIPTS },
      ];
    });
    await venue.close();
    figures.push(...best.map((figure) => ({ ...figure, what: `First visit, ${lateness} ms late, ${figure.what}` })));
  }
  return figures;
};

async function visit({ platform, arrive }: Venue) {
  const page = await arrive('about:blank');
  const scripts: string[] = [];
  page.on('request', (request) => request.url().endsWith('.js') && scripts.push(request.url()));
  const begun = performance.now();
  await page.goto(linkFor(platform, accountOf(platform, 'Ida')), { waitUntil: 'commit' });
  await page.locator('#viewport:not(.disable-click)').getByRole('button', { name: 'Log out' }).waitFor();
  const atHome = performance.now();
  await press(page, 'Programme');
  await page.locator('.card--shown .agendaItemRow').first().waitFor();
  const atRows = performance.now();
  await page.context().close();
  return { home: atHome - begun, programme: atRows - atHome, scripts: scripts.length };
}

/** Every answer of the platform's own server. What is asked last is left: it would start again what has been stopped. */
const lateBy =
  (lateness: number): Feature =>
  () => ({
    start(server) {
      const [answer] = server.listeners('request') as RequestListener[];
      let isOpen = true;
      server.removeAllListeners('request');
      server.on('request', (...request) => setTimeout(() => isOpen && answer?.(...request), lateness));
      return () => {
        isOpen = false;
      };
    },
  });
