/*
 * Plays one polling session between a host's page and an attendee's page, from joining with a PIN
 * to leaving again. Most questions and answers go through the buttons of the two pages, while the
 * platform's own state is driven directly where a message has to be missed at a chosen moment. The
 * hub's audience shows at the end whether the attendee has really left.
 */
import { expect, it, onTestFinished } from 'vitest';
import { componentIdOf } from '../platform/event/components';
import { livePollingFeature } from '../platform/features/livePolling/livePollingFeature';
import { POLLING_HUB } from '../platform/features/livePolling/Rounds';
import { accountOf, linkFor, openVenue, press } from './attendees';
import { sessionOnStage } from './onStage';

/** No card leads to this page. Only an app that runs from its sources lets a test open it by its name. */
it('takes the PIN, the answer to the host’s question, and feedback', async () => {
  const venue = await openVenue({ fromSources: true });
  onTestFinished(() => venue.close());
  const { platform } = venue;
  const session = sessionOnStage(platform);
  const host = await venue.arrive(`${platform.origin}/organiser/host/${session.Id}`, {});
  const page = await venue.arrive(linkFor(platform, accountOf(platform, 'Ida')));
  // The app has to be up before a page can be opened by name; this wait may use 90 of the test's
  // 150 seconds.
  await page.getByRole('button', { name: 'Programme' }).waitFor({ timeout: 90_000 });
  const props = JSON.stringify({ componentId: componentIdOf('polling') });
  await page.evaluate(
    `import('/src/navigation/Place.ts').then((m) => void m.openPage('livePollingContainer', ${props}))`,
  );

  await page.getByText(session.Name).click();
  await press(page, 'Connect');
  await press(page, 'OK');
  await page.getByRole('button', { name: 'OK', exact: true }).waitFor({ state: 'detached' });
  // A zero in front of the PIN must not keep the attendee out.
  await page.getByLabel('Session PIN').fill(`0${session.SessionPin}`);
  await press(page, 'Connect');
  await press(host, 'Ask the room');
  await page.getByRole('radio', { name: 'Not yet' }).check();
  await press(page, 'Send');
  await page.getByText('Your answer is in').waitFor();
  await host.getByRole('row', { name: 'Not yet 1 ×' }).waitFor();

  platform.stateOf(livePollingFeature).start(session.Id, 'Once more?', ['Gladly']);
  await page.getByRole('radio', { name: 'Gladly' }).waitFor();
  // The connections go first and the question closes right after, so the attendee's page can't
  // hear of it as it happens and has to find out by itself.
  platform.hub.dropAll();
  platform.stateOf(livePollingFeature).step(session.Id, 'questionClosed');
  await page.locator('.livePollingPage__waiting').waitFor({ state: 'attached' });

  await press(host, 'Take feedback');
  await press(page, 'Tell the stage');
  await page.locator('[name=liveFeedback]').fill('Louder, please');
  await press(page, 'Send');
  await host.getByText('Louder, please').waitFor();
  await page.locator('[name=liveFeedback]').waitFor({ state: 'detached' });
  await page.goBack();
  // Going back has to end the subscription as well; an audience that stays would still be sent
  // every round.
  await expect.poll(() => platform.hub.audience({ hub: POLLING_HUB })).toEqual([]);
}, 150_000);
