import type { Page } from 'playwright';
import { isOnAt, liveSessions } from '../platform/features/host/liveSessions';
import type { Platform } from '../platform/startPlatform';
import { press } from './attendees';

/** At any time of day one pair of the Long Conversation is on, with a stream, questions, a poll and a survey. */
export function sessionOnStage({ event }: Platform) {
  const session = liveSessions(event).find((one) => one.Name.includes('Long Conversation') && isOnAt(Date.now())(one));
  if (!session) throw new Error('Nobody is on stage.');
  return session;
}

/** From the home screen. */
export async function openSession(page: Page, { Name }: { Name: string }) {
  await press(page, 'Programme');
  await page.getByRole('button', { name: 'Filter' }).click();
  await page.locator('[name=searchFilter]').fill(Name);
  await press(page, 'Apply');
  await page.locator('.agendaItemRow', { hasText: Name }).click();
}
