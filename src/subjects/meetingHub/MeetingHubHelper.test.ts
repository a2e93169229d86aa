import { beforeEach, expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../../core/app';
import { follow } from '../../core/hub/VirtualAttendeeConnectionHelper';
import type { MobileAppConfiguration } from '../../core/records';
import type { MeetingHubConnection } from '../../data/records/meetings';
import * as rest from '../../data/rest';
import { connectionMessage } from './connectionMessage';
import { getMeetingId } from './getMeetingId';
import { connections, connectSignalR, deleteConnection, updateConnection } from './MeetingHubHelper';

vi.mock('../../core/hub/VirtualAttendeeConnectionHelper');
vi.mock('../../core/MessageBox');
vi.mock('../../data/rest');

const asked: MeetingHubConnection = {
  connectionId: 'c',
  fromContactId: 'greta',
  toContactId: 'ida',
  connectionStatus: 'Pending',
};
const accepted = { ...asked, connectionStatus: 'Accepted' } as const;
const told = vi.fn();

beforeEach(() => {
  const MobileAppComponents = [{ Id: 'hub', Type: 'ScanContacts', ComponentDataField: 'MeetingHubContacts' }];
  setAppConfiguration({ MobileAppComponents, UserDetails: { Id: 'ida' } } as MobileAppConfiguration);
  connectionMessage.fill([told]);
  told.mockReset();
  connectSignalR();
});

const answers = (...lists: MeetingHubConnection[][]) => {
  vi.mocked(rest.get).mockReset();
  for (const list of lists) vi.mocked(rest.get).mockResolvedValueOnce({ connections: list });
};

async function hear(Type: string, Data: object) {
  await vi.mocked(follow).mock.lastCall?.[0].on?.meetingHubConnectionMessage?.({ Type, Data });
}

it('believes the platform, whatever others tell', async () => {
  answers([asked]);
  await hear('ConnectionAccepted', accepted);
  expect([connections.value, told.mock.calls]).toEqual([[asked], []]);

  answers([accepted]);
  await hear('ConnectionAccepted', { ...accepted, scheduledMeetingStatus: 'Accepted' });
  expect([connections.value, told.mock.calls]).toEqual([[accepted], [['ConnectionAccepted', accepted]]]);

  answers([accepted]);
  await hear('ConnectionDeleted', accepted);
  await hear('ConnectionRequested', { ...asked, toContactId: 'mateo' });
  expect([connections.value.length, told.mock.calls.length]).toEqual([1, 1]);
});

it('asks again when something was changed here while the list was on its way', async () => {
  let answer = (_: object) => {};
  const late = new Promise<object>((resolve) => {
    answer = resolve;
  });
  answers();
  vi.mocked(rest.get).mockReturnValueOnce(late).mockResolvedValueOnce({ connection: accepted });
  const loading = vi.mocked(follow).mock.lastCall?.[0].catchUp?.();
  await updateConnection(accepted);
  vi.mocked(rest.get).mockResolvedValueOnce({ connections: [accepted] });
  answer({ connections: [asked] });
  await loading;
  expect(connections.value).toEqual([accepted]);
});

it('reads the list anew when the platform refuses a change: another device may have been faster', async () => {
  connections.value = [asked];
  answers();
  vi.mocked(rest.get).mockRejectedValueOnce(new Error('Gone')).mockResolvedValueOnce({ connections: [] });
  await expect(deleteConnection(asked)).rejects.toThrow('Gone');
  await expect.poll(() => connections.value).toEqual([]);
});

it('names a pair alike on both sides', () => {
  expect([getMeetingId('b', 'aa'), getMeetingId('aa', 'b')]).toEqual(['aa_b', 'aa_b']);
});
