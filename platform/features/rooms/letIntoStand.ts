import { textOf } from '../../../src/core/outsideData';
import { where } from '../../../src/data/cloud/values';
import type { RunningEvent } from '../../RunningEvent';
import type { Rooms } from './Rooms';

/** An attendee has accepted an exhibitor's invitation into a running room: the token goes into the attendee's row. */
export async function letIntoStand({ content, storage }: RunningEvent, rooms: Rooms, asked: Record<string, unknown>) {
  const room = rooms.bySid(asked.roomSid);
  const account = content.accounts.find(({ details }) => details.Id === asked.attendeeId);
  if (!room || !account || !rooms.mayEnter(room.roomName, account.details.Id)) return;
  const keys = where`PartitionKey eq ${textOf(asked.exhibitionId)} and RowKey eq ${account.details.Id}`;
  const [row] = await storage.rows('vmem', keys);
  if (row?.Status !== 'accepted') return;
  const AttendeeRoomToken = rooms.tokenOnRequest(room.roomName, account);
  await storage.putRow({ prefix: 'vmem', row: { ...row, AttendeeRoomToken } });
}
