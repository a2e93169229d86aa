/*
 * Follows which meeting the attendee is asked into or waits in, as the connections, their own
 * presses of Join and their other devices change. The module's signals outlive each test, so what
 * one test has joined or put aside is still known in the next.
 */
import { beforeEach, expect, it, onTestFinished, vi } from 'vitest';
import { setAppConfiguration } from '../../core/app';
import type { MobileAppConfiguration } from '../../core/records';
import type { MeetingHubConnection } from '../../data/records/meetings';
import { connections } from '../meetingHub/MeetingHubHelper';
import {
  isOtherWaiting,
  joinScheduledMeeting,
  noteElsewhere,
  putAside,
  startingMeeting,
  startOfMeeting,
} from './scheduledMeetings';

const inMinutes = (minutes: number) => new Date(Date.now() + minutes * 60_000).toISOString();
const meeting: MeetingHubConnection = {
  connectionId: 'pair',
  fromContactId: 'ida',
  toContactId: 'mateo',
  connectionStatus: 'Accepted',
  scheduledMeetingStatus: 'Accepted',
  scheduledMeetingLiveStatus: 'None',
  scheduledMeetingDateTime: inMinutes(-5),
  scheduledMeetingEndDateTime: inMinutes(10),
};
const other = { ...meeting, connectionId: 'other', toContactId: 'greta' };
const someoneWaits = { scheduledMeetingLiveStatus: 'Waiting', videoCallStatus: 'None' } as const;
const bothCame = { scheduledMeetingLiveStatus: 'Waiting', videoCallStatus: 'Accepted' } as const;

/**
 * Joins the connection's id and its start, as in 'pair announced', or gives undefined when there
 * is nothing to say.
 */
const now = () =>
  startingMeeting.value && `${startingMeeting.value.connectionId} ${startOfMeeting(startingMeeting.value)}`;

beforeEach(() => {
  const UserDetails = { Id: 'ida' };
  setAppConfiguration({ WebApiUri: location.origin, UserDetails } as unknown as MobileAppConfiguration);
  // The platform takes every change.
  vi.stubGlobal('fetch', async (address: string) => {
    // The record sent in the address comes back as the reply, so each change counts as taken.
    const connection = JSON.parse(new URL(address).searchParams.get('json') ?? '');
    return Response.json({ data: { connection } });
  });
});

it('leaves a start aside until somebody comes, and speaks of the next one meanwhile', () => {
  connections.value = [meeting, other];
  expect(now()).toBe('pair announced');
  putAside(meeting);
  expect(now()).toBe('other announced');
  putAside(other);
  expect(now()).toBeUndefined();
  // What was put aside is the meeting together with its live status 'None'. With 'Waiting' it no
  // longer matches, while the other meeting stays aside.
  connections.value = [{ ...meeting, ...someoneWaits }, other];
  expect(now()).toBe('pair announced');
});

it('waits in one meeting', async () => {
  connections.value = [meeting];
  await joinScheduledMeeting('pair');
  expect(now()).toBe('pair awaited');
  // Same connection, another start: the press of Join belonged to the earlier time and doesn't
  // carry over.
  const later = { ...meeting, scheduledMeetingDateTime: inMinutes(-1) };
  connections.value = [later];
  expect(now()).toBe('pair announced');
});

it('goes on waiting when the platform writes the time in another way', async () => {
  connections.value = [meeting];
  await joinScheduledMeeting('pair');
  const scheduledMeetingDateTime = meeting.scheduledMeetingDateTime?.replace('Z', '+00:00');
  connections.value = [{ ...meeting, ...someoneWaits, scheduledMeetingDateTime }];
  // Both spellings are the same instant, so the attendee's own attendance is still found, and the
  // one who waits is not taken for the other person.
  expect([now(), isOtherWaiting(connections.value[0] ?? meeting)]).toEqual(['pair awaited', false]);
});

it('asks nothing about a meeting in which the attendee is on another device, as long as that one is awake', () => {
  // `Date` stays real, so advancing the timers doesn't move the meeting out of its running time.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  onTestFinished(() => void vi.useRealTimers());
  // A new id, to which nothing noted by the earlier tests applies.
  const third = { ...meeting, connectionId: 'third' };
  connections.value = [{ ...third, ...someoneWaits }];
  noteElsewhere('third', false);
  expect(now()).toBeUndefined();
  connections.value = [{ ...third, ...bothCame }];
  expect(now()).toBeUndefined();
  // Exceeds the 25 seconds of silence after which the other device no longer counts.
  vi.advanceTimersByTime(60_000);
  expect(now()).toBe('third announced');
  noteElsewhere('third', true);
  vi.advanceTimersByTime(60_000);
  // The silence has passed here too, but having entered a meeting to which both came keeps it
  // quiet.
  expect(now()).toBeUndefined();
});
