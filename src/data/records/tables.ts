import type { RegistrationCategory } from './people';
import { clockTime, dateText, epochMs, flag, listOf, number, type RecordOf, record, type Sent, text } from './record';

/** The attendee's registration for one function with seating. */
export const TableAllocation = record({
  Id: text,
  FunctionRegistrationId: text,
  AgendaItemId: text,
  Date: dateText,
  EventTimeZoneStartDate: epochMs,
  EventTimeZoneEndDate: epochMs,
  DateString: dateText,
  StartTime: clockTime,
  EndTime: clockTime,
  Name: text,
  AdditionalInformation: text,
  Overview: text,
  /** Where the function is. */
  Details: text,
  ShowInAttendeeApp: flag,
  AllowTableSelection: flag,
  AllowTableSelectionFromDate: text,
  AllowTableSelectionToDate: text,
  EventTimeZoneAllowTableSelectionFromDate: epochMs,
  EventTimeZoneAllowTableSelectionToDate: epochMs,
  Tables: listOf<Table>(),
  ChairAllocations: listOf<ChairAllocation>(),
  Guests: listOf<Guest>(),
  TableInvitations: listOf<TableInvitation>(),
  /** The attendee is another registrant's guest and changes nothing. */
  GuestOf: flag,
  FunctionGuestNamesMethod: text,
});
export type TableAllocation = RecordOf<typeof TableAllocation>;

/** Someone else who is registered for the function. */
export const TableAllocationAttendee = record({
  Id: text,
  FunctionRegistrationId: text,
  Title: text,
  FirstName: text,
  LastName: text,
  Organization: text,
  Position: text,
  Photo: text,
  TableId: text,
  TableName: text,
  ChairId: text,
  /** Free seats for those who join them. */
  Available: number,
  Tables: listOf<Table>(),
  Guests: listOf<Guest>(),
  RegistrationTypeGroups: listOf<RegistrationCategory>(),
});
export type TableAllocationAttendee = RecordOf<typeof TableAllocationAttendee>;

export const Table = record({
  Id: text,
  /** A table without a name is called by its number. */
  Name: text,
  Number: number,
  /** Free seats. */
  Available: number,
  Guests: listOf<SeatedGuest>(),
  Status: text,
});
export type Table = RecordOf<typeof Table>;

/** One seat that the registration holds. */
type ChairAllocation = Sent<{
  Id: string;
  TableId: string;
  TableNumber: number;
  TableName: string;
  ChairId: string;
  IsBlocked: boolean;
  GuestId: string;
}>;

export type Guest = Sent<{
  Id: string;
  Title: string;
  FirstName: string;
  LastName: string;
  Organization: string;
  Position: string;
  Order: number;
  TicketCollectedDate: string;
  TableName: string;
  RegistrationTypeGroups: RegistrationCategory[];
}>;

/** Somebody at a table, whoever brought them. */
export type SeatedGuest = Guest &
  Sent<{
    Id: string;
    /** Of somebody whom the event knows. */
    ContactId: string;
    /** Those who came with them. */
    Guests: Guest[];
  }>;

export type TableInvitation = Sent<{
  Id: string;
  /** The attendee's own registration when the invitation was received. */
  FunctionRegistrationInvitedId: string;
  Title: string;
  FirstName: string;
  LastName: string;
  Organization: string;
  Position: string;
  Photo: string;
  Notes: string;
  /** "Pending", "Accepted", "Declined" or "Canceled". */
  Status: string;
  TableName: string;
  Guests: Guest[];
  RegistrationTypeGroups: RegistrationCategory[];
}>;
