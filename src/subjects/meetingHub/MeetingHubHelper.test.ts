/*
 * Tests how the list of connections follows the platform while hints, changes and lost replies
 * come in between. The network is replaced by `rest.get`, whose answers are queued in the order in
 * which the code will ask, so the number and order of requests matter in each test. News from
 * another attendee is played in through the handlers that `connectSignalR` gave to the mocked
 * `follow`. The `connections` signal lives in the module and isn't reset between tests, so a test
 * that needs a certain list sets it or has it read first.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../../core/app';
import { follow } from '../../core/hub/VirtualAttendeeConnectionHelper';
import type { MobileAppConfiguration } from '../../core/records';
import type { MeetingHubConnection } from '../../data/records/meetings';
import * as rest from '../../data/rest';
import { connectionMessage } from './connectionMessage';
import { getMeetingId } from './getMeetingId';
import type { UnsavedConnection } from './holdsChange';
import { connections, connectSignalR, deleteConnection, updateConnection } from './MeetingHubHelper';

vi.mock('../../core/hub/VirtualAttendeeConnectionHelper');
vi.mock('../../core/MessageBox');
vi.mock('../../data/rest');
vi.mock('../../shell/shell', () => ({ shell: { isOnline: () => true } }));

/**
 * The signed-in attendee is ida, so this is a request that greta made and ida has yet to answer.
 */
const asked: MeetingHubConnection = {
  connectionId: 'c',
  fromContactId: 'greta',
  toContactId: 'ida',
  connectionStatus: 'Pending',
};
const accepted = { ...asked, connectionStatus: 'Accepted' } as const;
const told = vi.fn();

beforeEach(() => {
  // Without a meeting hub in the configuration `loadConnections` returns before it asks for the
  // list.
  const MobileAppComponents = [{ Id: 'hub', Type: 'ScanContacts', ComponentDataField: 'MeetingHubContacts' }];
  setAppConfiguration({ MobileAppComponents, UserDetails: { Id: 'ida' } } as MobileAppConfiguration);
  connectionMessage.fill([told]);
  told.mockReset();
  // Calls `follow` twice. The second call is the one for connection news, and so `lastCall` finds
  // its handlers in the tests.
  connectSignalR();
});

const answers = (...lists: MeetingHubConnection[][]) => {
  // Drops what an earlier test left in the queue. Called without lists, it does just that.
  vi.mocked(rest.get).mockReset();
  for (const list of lists) vi.mocked(rest.get).mockResolvedValueOnce({ connections: list });
};

async function hear(Type: string, Data: object) {
  await vi.mocked(follow).mock.lastCall?.[0].on?.meetingHubConnectionMessage?.({ Type, Data });
}

it('believes the platform, whatever others tell', async () => {
  // The platform still has the request as pending, so the told acceptance changes nothing and is
  // passed on to nobody.
  answers([asked]);
  await hear('ConnectionAccepted', accepted);
  expect([connections.value, told.mock.calls]).toEqual([[asked], []]);

  answers([accepted]);
  // The news claims an accepted meeting too, yet the listener gets the platform's record, which
  // has none.
  await hear('ConnectionAccepted', { ...accepted, scheduledMeetingStatus: 'Accepted' });
  expect([connections.value, told.mock.calls]).toEqual([[accepted], [['ConnectionAccepted', accepted]]]);

  answers([accepted]);
  await hear('ConnectionDeleted', accepted);
  // A request between greta and mateo doesn't concern ida and is dropped before the list is read.
  // One queued answer is therefore enough for these two calls.
  await hear('ConnectionRequested', { ...asked, toContactId: 'mateo' });
  expect([connections.value.length, told.mock.calls.length]).toEqual([1, 1]);

  answers([]);
  // A deleted connection is no longer in the platform's list, so the last record known from there
  // is reported, again without the claimed meeting.
  await hear('ConnectionDeleted', { ...accepted, scheduledMeetingStatus: 'Accepted' });
  expect([connections.value, told.mock.lastCall]).toEqual([[], ['ConnectionDeleted', accepted]]);
});

it('tells once that the other one has removed a connection, also when the list has come before their news', async () => {
  const read = vi.mocked(follow).mock.lastCall?.[0].catchUp;
  // The first list has the connection, the second has lost it, which moves the record to `gone`.
  // The first news finds it there, is confirmed by the third list and clears it. The second news
  // finds no record, so the fourth list leads to no message.
  answers([accepted], [], [], []);
  await read?.();
  await read?.();
  for (let times = 0; times < 2; times++) await hear('ConnectionDeleted', accepted);
  expect(told.mock.calls).toEqual([['ConnectionDeleted', accepted]]);
});

it('asks again when something was changed here while the list was on its way', async () => {
  // The executor of the promise below runs at once and replaces this placeholder, so `answer` can
  // be called later.
  let answer = (_: object) => {};
  const late = new Promise<object>((resolve) => {
    answer = resolve;
  });
  answers();
  // The list asks first and gets the promise that is still open; the change asks second and is
  // answered at once.
  vi.mocked(rest.get).mockReturnValueOnce(late).mockResolvedValueOnce({ connection: accepted });
  const loading = vi.mocked(follow).mock.lastCall?.[0].catchUp?.();
  await updateConnection(accepted);
  vi.mocked(rest.get).mockResolvedValueOnce({ connections: [accepted] });
  // The old list arrives after the change has raised `changes`. `readConnections` sees the
  // difference, discards it and takes the answer queued above.
  answer({ connections: [asked] });
  await loading;
  expect(connections.value).toEqual([accepted]);
});

it('reads the list anew when the platform refuses a change: another device may have been faster', async () => {
  connections.value = [asked];
  answers();
  // The rejection meets the list that a deletion reads first. The refresh begun in the catch of
  // `change` takes the second answer; the deletion doesn't wait for it, hence the poll below.
  vi.mocked(rest.get).mockRejectedValueOnce(new Error('Gone')).mockResolvedValueOnce({ connections: [] });
  await expect(deleteConnection(asked)).rejects.toThrow('Gone');
  await expect.poll(() => connections.value).toEqual([]);
});

describe('when an answer of the platform is lost', () => {
  const lost = () => Promise.reject(new rest.RestFailure('No connection', null, false));
  const meeting = {
    ...accepted,
    scheduledMeetingStatus: 'Accepted',
    scheduledMeetingDateTime: '2030-05-14T10:00Z',
  } as const;
  // The same moment is written as '2030-05-14T11:00:00Z' in a list below, and the change still has
  // to be recognised: times count as moments, not as text.
  const times = { requestedScheduledMeetingDateTime: '2030-05-14T11:00+00:00' };
  const agreed = { scheduledMeetingStatus: 'Accepted' } as const;
  // A new request has no id yet, so it has to be recognised in the list by its two attendees.
  const { connectionId, ...unsaved } = asked;
  // The same pair with ida as the one who asked.
  const both = { ...asked, fromContactId: 'ida', toContactId: 'greta' };

  // Each case gives the list before, the wished change, the list that the platform shows after the
  // lost reply, and whether the wish is found in it.
  it.each<[string, known: MeetingHubConnection[], UnsavedConnection, now: MeetingHubConnection[], isDone: boolean]>([
    ['a request has arrived', [], unsaved, [asked], true],
    ['a request has not', [], unsaved, [], false],
    ['both have asked', [], unsaved, [both], true],
    ['an acceptance has arrived', [asked], accepted, [accepted], true],
    ['an acceptance has not', [asked], accepted, [asked], false],
    [
      'a meeting was called off',
      [meeting],
      { ...meeting, scheduledMeetingStatus: 'Cancelled' },
      [{ ...accepted, scheduledMeetingStatus: 'Cancelled', scheduledMeetingLiveStatus: 'Cancelled' }],
      true,
    ],
    ['Join was pressed', [meeting], { ...meeting, scheduledMeetingLiveStatus: 'Waiting' }, [meeting], false],
    [
      'another time was proposed',
      [accepted],
      { ...accepted, ...times },
      [{ ...accepted, requestedScheduledMeetingDateTime: '2030-05-14T11:00:00Z' }],
      true,
    ],
    [
      'a proposal has been accepted already',
      [accepted],
      { ...accepted, ...times, scheduledMeetingStatus: 'FromContactRequesting' },
      [{ ...accepted, ...times, scheduledMeetingStatus: 'Accepted' }],
      true,
    ],
    [
      'the other one has come as well',
      [meeting],
      { ...meeting, scheduledMeetingLiveStatus: 'Waiting', callStatus: 'None', videoCallStatus: 'None' },
      [{ ...meeting, scheduledMeetingLiveStatus: 'Waiting', callStatus: 'Accepted', videoCallStatus: 'Accepted' }],
      true,
    ],
    [
      'another time was not',
      [{ ...accepted, requestedScheduledMeetingDateTime: '2030-05-14T09:00Z' }],
      { ...accepted, ...times },
      [{ ...accepted, requestedScheduledMeetingDateTime: '2030-05-14T09:00Z' }],
      false,
    ],
  ])('the list tells: %s', async (_, known, wish, now, isDone) => {
    connections.value = known;
    answers();
    // The reply to the change is lost, and each later request gets the list as it is now.
    vi.mocked(rest.get).mockImplementationOnce(lost).mockResolvedValue({ connections: now });
    const saving = updateConnection(wish).catch(() => null);
    // A wish that was found answers the platform's record and not the wish itself; one that wasn't
    // found rejects, which the catch turned into null.
    expect(await saving).toEqual(isDone ? now[0] : null);
    expect(connections.value).toEqual(now);
  });

  // The third case is still pending as a connection: the meeting alone, accepted since the
  // attendee looked, is enough to keep it.
  it.each<[string, now: MeetingHubConnection[], isDeleted: boolean, deletions: number]>([
    ['ends what is as the attendee has seen it', [asked], true, 1],
    ['leaves what the other one has accepted meanwhile', [accepted], false, 0],
    ['leaves a meeting that the other one has accepted meanwhile', [{ ...asked, ...agreed }], false, 0],
    ['has nothing to do where it is gone', [], true, 0],
  ])('%s', async (_, now, isDeleted, deletions) => {
    connections.value = [asked];
    answers();
    let isThere = true;
    // A deletion takes effect, but its reply is lost; from then on the list is empty. This shows
    // whether the code finds out by reading instead of deleting again.
    vi.mocked(rest.get).mockImplementation(async (action) => {
      if (action === 'Component/GetConnections') return { connections: isThere ? now : [] };
      isThere = false;
      return lost();
    });
    // Goes before the general implementation for one call, so the first reading of the list is
    // lost as well.
    vi.mocked(rest.get).mockImplementationOnce(lost);
    expect(await deleteConnection(asked)).toBe(isDeleted);
    const asksFor = vi.mocked(rest.get).mock.calls.filter(([action]) => action === 'Component/DeleteConnection');
    // One deletion at most, even though its reply was lost, and none where the other one has
    // accepted or the connection is gone.
    expect([asksFor.length, connections.value]).toEqual([deletions, isDeleted ? [] : now]);
  });
});

// Swapping the two ids must not change the name, or the two sides would end up with different
// meetings.
it('names a pair alike on both sides', () => {
  expect([getMeetingId('b', 'aa'), getMeetingId('aa', 'b')]).toEqual(['aa_b', 'aa_b']);
});
