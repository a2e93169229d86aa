import type {
  Guest,
  Table,
  TableAllocation,
  TableAllocationAttendee,
  TableInvitation,
} from '../../data/records/tables';
import { tableTitle } from './tableNames';

/** What follows from an allocation: who sits where, and what the attendee may do about it. */

/** Whether the attendee may choose tables and send invitations. */
export function isChoiceOpen(allocation: TableAllocation, now: number) {
  const { EventTimeZoneAllowTableSelectionFromDate: from, EventTimeZoneAllowTableSelectionToDate: to } = allocation;
  return allocation.AllowTableSelection === true && now >= (from || 0) && (!to || now <= to);
}

const chairsOf = ({ ChairAllocations }: TableAllocation) => ChairAllocations ?? [];

export const hasSeats = (allocation: TableAllocation) => chairsOf(allocation).length > 0;

export const hasUnAllocatedGuests = (allocation: TableAllocation) =>
  (allocation.Guests ?? []).length !== chairsOf(allocation).length;

/** The registration's guests at this table, or those who have no seat yet. */
export function guestsAt(allocation: TableAllocation, tableId: string | null) {
  const tables = new Map(chairsOf(allocation).map(({ GuestId, TableId }) => [GuestId, TableId]));
  return (allocation.Guests ?? []).filter(({ Id }) => (tables.get(Id) ?? null) === tableId);
}

/** The other people at one of the registration's tables. */
export function neighboursAt(allocation: TableAllocation, tableId: string) {
  const own = new Set(chairsOf(allocation).map(({ GuestId }) => GuestId));
  const table = allocation.Tables?.find(({ Id }) => Id === tableId);
  return (table?.Guests ?? []).filter(({ Id }) => !own.has(Id));
}

export interface SeatRow {
  TableId: string;
  Name: string;
  Seats: number;
}

/** How many seats the registration holds at each of its tables. */
export function seatRowsOf(allocation: TableAllocation): SeatRow[] {
  const taken = new Map<string, number>();
  for (const { TableId } of chairsOf(allocation)) if (TableId) taken.set(TableId, (taken.get(TableId) ?? 0) + 1);
  return [...taken].flatMap(([TableId, Seats]) => {
    const table = allocation.Tables?.find(({ Id }) => Id === TableId);
    return table ? [{ TableId, Seats, Name: tableTitle(table) }] : [];
  });
}

/** One that the platform doesn't list any more has been withdrawn. */
export const latestOf = ({ TableInvitations }: TableAllocation, invitation: TableInvitation): TableInvitation =>
  TableInvitations?.find(({ Id }) => Id === invitation.Id) ?? { ...invitation, Status: 'Canceled' };

export const isReceived = (allocation: TableAllocation, invitation: TableInvitation) =>
  String(invitation.FunctionRegistrationInvitedId) === String(allocation.FunctionRegistrationId);

/** What the attendee and another registrant can do for each other, and the tables at which they can. */
export function togetherWith(
  allocation: TableAllocation,
  registrant: TableAllocationAttendee,
): { way: 'invite' | 'join'; tables: readonly Table[] } | null {
  const own = allocation.Tables ?? [];
  const theirs = registrant.Tables ?? [];
  const isSeated = registrant.TableId !== null && registrant.TableId !== undefined;
  if (own.length > 0) return isSeated ? null : { way: 'invite', tables: own };
  const hasRoom = theirs.some(({ Available }) => (Available ?? 0) > 0);
  return isSeated && hasRoom ? { way: 'join', tables: theirs } : null;
}

export const fullNameOf = ({ Title, FirstName, LastName }: Pick<Guest, 'Title' | 'FirstName' | 'LastName'>) =>
  [Title, FirstName, LastName].filter(Boolean).join(' ');
