import { expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../../core/app';
import type { MobileAppConfiguration } from '../../core/records';
import { browserShell } from '../../shell/browserShell';
import { useShell } from '../../shell/shell';
import { getRoom, openRoom } from '../../subjects/rooms/TwilioRoomHelper';
import { checkForLiveSupportTicket } from './followTicket';
import { cancelRequest, requestVideoCall, ticket } from './LiveSupportHelper';
import { closeTicket, readTicket, requestCall } from './ticket/TicketTables';

vi.mock('./ticket/TicketTables');

it('the help desk ends nobody else’s call, and comes after it', async () => {
  useShell(browserShell);
  const configuration = { MobileAppPreferences: { EventId: 'e' }, MobileAppComponents: [], UserDetails: { Id: 'ida' } };
  setAppConfiguration(configuration as unknown as MobileAppConfiguration);
  const row = { PartitionKey: 'desk', RowKey: 'ida', Status: 'active', Started: new Date(1000) };
  vi.mocked(readTicket).mockResolvedValue({ ...row, VideoCallStatus: 'requested', ContactRoomToken: '' });
  vi.mocked(requestCall).mockResolvedValue();
  vi.mocked(closeTicket).mockResolvedValue();
  await checkForLiveSupportTicket();
  await requestVideoCall();

  const other = openRoom({ roomToken: () => new Promise(() => {}), roomTitle: 'Mateo', context: null });
  vi.mocked(readTicket).mockResolvedValue({ ...row, VideoCallStatus: 'in-call', ContactRoomToken: 'key' });
  await expect.poll(() => ticket.value.call, { timeout: 5000 }).toBe('inRoom');
  expect(getRoom()).toBe(other);
  other.hangUp();
  expect(getRoom()?.roomSettings.roomName).toBe('LiveSupport');
  cancelRequest();
  expect(getRoom()).toBeNull();
});
