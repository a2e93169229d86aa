import type { RequestListener, Server } from 'node:http';
import { accountOf, linkFor, openVenue, press } from '../../e2e/attendees';
import type { Feature } from '../../platform/Feature';
import { type Bench, bestOf } from './hall';

/**
 * Most attendees come by the link in their invitation, on a new device, through Wi-Fi that is slow to answer. A browser
 * asks a server for six files at a time, so many small ones take long, which this machine alone would hide.
 */
export const benchFirstVisit: Bench = async () => [...(await visit(300, 500)), ...(await visit(1000, 5000))];

/** Four seconds of it are the splash. */
const HOME_MS = 6500;
const SCRIPTS = 45;

async function visit(lateness: number, programmeLimit: number) {
  const { platform, arrive, close } = await openVenue({ splash: true, moreFeatures: [lateBy(lateness)] });
  const link = linkFor(platform, accountOf(platform, 'Ida'));
  const what = (part: string) => `First visit, answers ${lateness} ms late, ${part}`;
  const figures = await bestOf(async () => {
    const page = await arrive('about:blank');
    const scripts = new Set<string>();
    page.on('request', (request) => request.url().endsWith('.js') && scripts.add(request.url()));
    const begun = performance.now();
    await page.goto(link, { waitUntil: 'commit' });
    await page.getByRole('button', { name: 'Log out' }).waitFor();
    const home = performance.now();
    await press(page, 'Programme');
    await page.locator('.card--shown .agendaItemRow').first().waitFor();
    const rows = performance.now();
    await page.context().close();
    return [
      { what: what('home'), value: home - begun, atMost: lateness === 300 ? HOME_MS : undefined },
      { what: what('programme tapped at once'), value: rows - home, atMost: programmeLimit },
      { what: what('scripts'), value: scripts.size, unit: '', atMost: SCRIPTS },
    ];
  });
  await close();
  return figures;
}

/** Every answer of the platform's own server. */
const lateBy =
  (lateness: number): Feature =>
  () => ({
    start(server: Server) {
      const [answer] = server.listeners('request') as RequestListener[];
      server.removeAllListeners('request');
      server.on('request', (...request) => setTimeout(() => answer?.(...request), lateness));
      return () => {};
    },
  });
