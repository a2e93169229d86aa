/*
 * Checks what the attendee's details hold after asking for their rights, with a file in place of
 * the platform's answer. Each case writes the file, asks, and compares the result and the details
 * with what was known before.
 */
import { beforeEach, expect, it } from 'vitest';
import { commands } from 'vitest/browser';
import { setAppConfiguration } from '../../core/app';
import { getUserDetails } from '../../core/attendee';
import type { MobileAppConfiguration } from '../../core/records';
import { refreshAllowedToJoinSessionIds } from './AgendaHelper';

/** The test server hands out the project's files: one stands for the platform's answer. */
const ANSWER = 'node_modules/.agenda-rights.txt';

const known = { Id: 'me', SessionId: 's', AllowedToJoinSessionIds: ['before'], AgendaItemAcceses: [] };
const accesses = [{ AgendaItemId: 'a', HasCheckedIn: true }];

beforeEach(() => {
  // The question mark at the end turns whatever is appended into a query, so the same file
  // answers.
  const configuration = { WebApiUri: `/${ANSWER}?`, UserDetails: known };
  setAppConfiguration(configuration as unknown as MobileAppConfiguration);
});

it.each([
  ['a pulled list', false, { AllowedToJoinSessionIds: ['a'], AgendaItemAcceses: accesses }, ['a'], []],
  ['the button', true, { AllowedToJoinSessionIds: ['a'], AgendaItemAcceses: accesses }, ['a'], accesses],
  ['a reply without its lists', true, { AllowedToJoinSessionIds: null }, ['before'], []],
  ['an empty reply', true, null, ['before'], []],
])('after %s the attendee may join', async (_, asked, data, sessions, checkedIn) => {
  await commands.writeFile(ANSWER, JSON.stringify({ data }));
  // Only the complete replies name session "a", so that also tells when true is expected.
  expect(await refreshAllowedToJoinSessionIds({ accesses: asked })).toBe(sessions[0] === 'a');
  expect(getUserDetails()).toMatchObject({ AllowedToJoinSessionIds: sessions, AgendaItemAcceses: checkedIn });
});
