/** The help desk's row about the attendee, as far as the app reads it. Each side writes its part. */
export interface TicketRow {
  /** "awating", "active" or "closed". */
  Status: string;
  /** "none", "requested", "in-call" or "closed". */
  VideoCallStatus: string;
  /** Lets the attendee into the room of the call. */
  ContactRoomToken: string;
  SupportRequestMessage: string;
  /** Tells one request from the next: the row is the same. Written as a date, and read as a text. */
  Started: Date | string;
  /** When a device last opened the conversation: the attendee's others need not ask whether they come. */
  Opened: string;
}

/**
 * "requested" by this device, which enters the room as soon as there is a token, or "elsewhere": on another device, or
 * before this one started anew. "running" is a call that this device is not in.
 */
export type CallState = 'none' | 'requested' | 'elsewhere' | 'running' | 'inRoom';

export interface Ticket {
  /** "active": a member of the support team has taken it. */
  stage: 'none' | 'waiting' | 'active';
  call: CallState;
  question: string;
  roomToken: string;
  /** In milliseconds since 1970. */
  started: number;
  opened: string;
  /** The conversation: "here" once it has been on this device's screen, "elsewhere" when another has opened it. */
  seen: 'no' | 'here' | 'elsewhere';
}

export const NO_TICKET: Ticket = {
  stage: 'none',
  call: 'none',
  question: '',
  roomToken: '',
  started: 0,
  opened: '',
  seen: 'no',
};

const STAGES = new Map<unknown, Ticket['stage']>([
  ['awating', 'waiting'],
  ['active', 'active'],
]);

/** Without a row there is no ticket. */
export function ticketAfter(before: Ticket, row: Partial<TicketRow> | null): Ticket {
  const stage = STAGES.get(row?.Status);
  if (!row || !stage) return NO_TICKET;
  return {
    stage,
    call: stage === 'active' ? callAfter(before.call, row) : 'none',
    question: row.SupportRequestMessage ?? '',
    roomToken: row.ContactRoomToken ?? '',
    started: startOf(row),
    opened: row.Opened ?? '',
    seen: stage === 'active' ? seenAfter(before, row) : 'no',
  };
}

export const startOf = ({ Started = '' }: Partial<TicketRow>) => new Date(Started).getTime() || 0;

function callAfter(before: CallState, { VideoCallStatus, ContactRoomToken }: Partial<TicketRow>): CallState {
  const isRequested = VideoCallStatus === 'requested';
  if (!isRequested && VideoCallStatus !== 'in-call') return 'none';
  const isHere = before === 'requested' || before === 'inRoom';
  if (isHere && ContactRoomToken) return 'inRoom';
  if (isRequested) return before === 'requested' ? 'requested' : 'elsewhere';
  return ContactRoomToken ? 'running' : 'none';
}

/** What was opened before this device knew of the request says nothing about now: that may have been this device. */
function seenAfter({ stage, seen, opened, started }: Ticket, row: Partial<TicketRow>): Ticket['seen'] {
  if (seen === 'here') return seen;
  if (stage === 'none' || started !== startOf(row)) return 'no';
  return row.Opened && row.Opened !== opened ? 'elsewhere' : seen;
}
