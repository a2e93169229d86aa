import { textOf } from '../../../src/core/outsideData';
import { where } from '../../../src/data/cloud/values';
import type { RunningEvent } from '../../RunningEvent';
import type { Rooms } from './Rooms';

/** An attendee has accepted an exhibitor's invitation into a running room: the token goes into the attendee's row. */
export async function letIntoStand(
  { storage }: RunningEvent,
  rooms: Rooms,
  asked: Record<string, unknown>,
  sender: string | null,
) {
  const room = rooms.bySid(asked.roomSid);
  if (!room || !sender || !rooms.mayEnter(room.roomName, sender)) return;
  const [row] = await storage.rows(
    'vmem',
    where`PartitionKey eq ${textOf(asked.exhibitionId)} and RowKey eq ${sender}`,
  );
  if (row?.Status !== 'accepted') return;
  await storage.mergeUnlessChanged(
    { prefix: 'vmem', row },
    { AttendeeRoomToken: rooms.personalToken(room.roomName, sender) },
  );
}
