import type { Page } from 'playwright';
import { accountOf, linkFor, press, type Venue } from './attendees';

/** What journeys and measurements of the session page share. */

/** In the open programme, whose list draws only the rows in sight. Around midnight it may be on another day. */
export async function findSession(page: Page, name: string) {
  const list = page.locator('.card--shown .list');
  const row = list.getByText(name, { exact: true });
  await list.locator('.agendaItemRow').first().waitFor();
  // The list opens at what is on now, so only the second time at its end has all of the day been seen.
  for (let ends = 0; !(await row.count()); ) {
    const wasAtEnd = await list.evaluate(async (element) => {
      const isAtEnd = element.scrollTop + element.clientHeight >= element.scrollHeight - 1;
      element.scrollTop = isAtEnd ? 0 : element.scrollTop + element.clientHeight / 2;
      for (let frames = 0; frames < 6; frames++) await new Promise(requestAnimationFrame);
      return isAtEnd;
    });
    if (wasAtEnd && ++ends % 2 === 0 && !(await row.count())) await showNextDay(page);
  }
  return row;
}

const showNextDay = (page: Page) =>
  page.locator('.card--shown').getByRole('tab', { selected: true }).press('ArrowRight');

/** Of every video that is running, also in frames, whether it can be heard. */
export async function playing(page: Page) {
  const inFrames = page.frames().map((frame) =>
    frame
      .locator('video')
      .evaluateAll((videos: HTMLVideoElement[]) =>
        videos
          .filter(({ paused, currentTime, readyState }) => !paused && currentTime > 0 && readyState > 1)
          .map(({ muted, volume }) => (muted || volume === 0 ? 'quiet' : 'loud')),
      )
      // A frame may go while it is being asked.
      .catch(() => []),
  );
  return (await Promise.all(inFrames)).flat();
}

/** Of each of these video elements. */
export const isMuted = (page: Page, ...videos: string[]) =>
  Promise.all(videos.map((video) => page.locator(video).evaluate(({ muted }: HTMLVideoElement) => muted)));

/** Signs in on a new phone, and opens the page of an item of the programme. */
export async function openItemAs({ platform, arrive }: Venue, who: Parameters<typeof accountOf>[1], name: string) {
  const page = await arrive(linkFor(platform, accountOf(platform, who)));
  await press(page, 'Programme');
  await (await findSession(page, name)).click();
  return page;
}
