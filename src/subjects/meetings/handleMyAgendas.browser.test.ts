/*
 * Checks which changes in the list of connections mark the attendee's agendas for a refresh. One
 * effect is started before all the cases and lives through them. Each case feeds it two lists in
 * turn, then reads from local storage which components have been noted.
 */
import { beforeAll, expect, it } from 'vitest';
import { setAppConfiguration } from '../../core/app';
import type { MobileAppConfiguration } from '../../core/records';
import type { MeetingHubConnection } from '../../data/records/meetings';
import { connections } from '../meetingHub/MeetingHubHelper';
import { followAgreedMeetings, PENDING_REFRESHES } from './handleMyAgendas';

const asked: MeetingHubConnection = {
  connectionId: 'pair',
  fromContactId: 'ida',
  toContactId: 'mateo',
  connectionStatus: 'Accepted',
  scheduledMeetingStatus: 'FromContactRequesting',
  scheduledMeetingDateTime: '2060-06-14T10:00:00Z',
};
const agreed: MeetingHubConnection = { ...asked, scheduledMeetingStatus: 'Accepted' };
const later: MeetingHubConnection = { ...agreed, scheduledMeetingDateTime: '2060-06-14T11:00:00Z' };
const other: MeetingHubConnection = { ...asked, connectionId: 'other', toContactId: 'greta' };

beforeAll(() => {
  const MobileAppComponents = [{ Id: 'mine', Type: 'MyAgenda', Show: ['Meetings'] }];
  setAppConfiguration({ MobileAppComponents } as unknown as MobileAppConfiguration);
  followAgreedMeetings();
});

it.each<[what: string, before: MeetingHubConnection[], now: MeetingHubConnection[], isRenewed: boolean]>([
  ['the first list', [], [agreed], false],
  ['a meeting that was agreed', [asked], [agreed], true],
  ['one with somebody new, while there was no network', [other], [other, agreed], true],
  ['one that was moved', [agreed], [later], true],
  ['one that was called off', [agreed], [asked], true],
  ['the end of a connection', [agreed, other], [other], true],
  ['somebody who waits', [agreed, other], [other, { ...agreed, scheduledMeetingLiveStatus: 'Waiting' }], false],
])('loads the own agendas anew after %s', (_what, before, now, isRenewed) => {
  // An empty list makes the effect take the next one for a first list again, so `before` can't
  // trigger a refresh by differing from the previous case.
  connections.value = [];
  connections.value = before;
  // Emptying the list may itself have noted a refresh, if the previous case ended with an agreed
  // meeting. The key is therefore removed only now.
  localStorage.removeItem(PENDING_REFRESHES);
  connections.value = now;
  // Effects run synchronously on assignment, so the result can be read at once.
  expect(localStorage.getItem(PENDING_REFRESHES)).toBe(isRenewed ? '["mine"]' : null);
});
