/*
 * Runs `confirmed` on a told record against a list that holds one known record or none, and checks
 * whether the news survives. The list's own status decides on requests and acceptances, while a
 * deletion counts once the record is gone. News of a meeting needs the same meeting status on both
 * sides.
 */
import { expect, it } from 'vitest';
import type { ConnectionNews } from '../../core/hub/hubEvents';
import type { MeetingHubConnection } from '../../data/records/meetings';
import { confirmed } from './news';

const pair = { connectionId: 'c', fromContactId: 'ida', toContactId: 'mateo' };
const asked: MeetingHubConnection = { ...pair, connectionStatus: 'Pending' };
const connected: MeetingHubConnection = { ...pair, connectionStatus: 'Accepted' };
/**
 * Built on the accepted connection, so told and known differ in nothing but the meeting's status.
 */
const meeting = (scheduledMeetingStatus: MeetingHubConnection['scheduledMeetingStatus']) => ({
  ...connected,
  scheduledMeetingStatus,
});

/** Between what the other one did and the reading of the list, something else may have been done. */
it.each<[ConnectionNews, told: MeetingHubConnection, known: MeetingHubConnection | undefined, isNews: boolean]>([
  ['ConnectionRequested', asked, asked, true],
  ['ConnectionRequested', asked, connected, false],
  ['ConnectionRequested', asked, undefined, false],
  ['ConnectionAccepted', connected, connected, true],
  ['ConnectionAccepted', connected, undefined, false],
  ['ConnectionDeleted', connected, undefined, true],
  ['ConnectionDeleted', connected, connected, false],
  ['MeetingHubScheduledMeetingUpdated', meeting('Accepted'), meeting('Accepted'), true],
  ['MeetingHubScheduledMeetingUpdated', meeting('Accepted'), meeting('Cancelled'), false],
  ['MeetingHubScheduledMeetingUpdated', meeting('ToContactRequesting'), meeting('Accepted'), false],
  ['ScheduledMeetingChanged', meeting('Accepted'), meeting('Cancelled'), false],
])('%s', (type, told, known, isNews) => {
  const news = confirmed({ type, connection: told }, known ? [known] : []);
  // The deletion is the one confirmed case without a known record, so there the told one is
  // expected back.
  expect(news).toEqual(isNews ? { type, connection: known ?? told } : null);
});
