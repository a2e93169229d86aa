import type { Row } from '../../../data/cloud/CloudTable';
import type { ExhibitionMeeting } from '../../../subjects/exhibitionMeetings/exhibitionMeetings';
import { positionInQueue } from '../../../subjects/queues/positionInQueue';

export type MeetingRow = Row<ExhibitionMeeting>;

/** What an attendee has asked the staff of a stand for. */
export interface StandRequest {
  /**
   * "asking" until the platform has the request; "other" for what only the staff's own app knows; "refused" when it was
   * closed before anybody came, and "over" when the staff have ended the meeting.
   */
  readonly status:
    | 'not-started'
    | 'asking'
    | 'waiting-for-approval'
    | 'accepted'
    | 'other'
    | 'closed'
    | 'refused'
    | 'over';
  /** In the stand's queue; 0 as long as it is unknown. */
  readonly position: number;
  /** Once the staff have accepted. A chat can still be read when it is over. */
  readonly meeting: MeetingRow | null;
}

export type RequestEvent =
  | { name: 'asked' | 'written' | 'notWritten' | 'ended' }
  /** The attendee's own row, if there is one, and all that wait at the stand. */
  | { name: 'read'; row: MeetingRow | undefined; waiting: readonly MeetingRow[] };

const at = (status: StandRequest['status'], position = 0): StandRequest => ({ status, position, meeting: null });

export const NO_REQUEST = at('not-started');

/** While it is open, the attendee loses something by leaving. */
export const isOpen = ({ status }: StandRequest) => !['not-started', 'closed', 'refused', 'over'].includes(status);

export function requestAfter(request: StandRequest, event: RequestEvent): StandRequest {
  switch (event.name) {
    case 'asked':
      return isOpen(request) && request.status !== 'other' ? request : at('asking');
    case 'written':
      return request.status === 'asking' ? at('waiting-for-approval') : request;
    case 'notWritten':
      return request.status === 'asking' ? NO_REQUEST : request;
    case 'ended':
      return isOpen(request) || request.meeting ? at('closed') : request;
    case 'read':
      return isOpen(request) && request.status !== 'asking' ? afterReading(request, event) : request;
  }
}

function afterReading(request: StandRequest, { row, waiting }: Extract<RequestEvent, { name: 'read' }>): StandRequest {
  switch (row?.Status) {
    case undefined:
      return request;
    case 'closed':
      if (!request.meeting) return at('refused');
      return { ...at('over'), meeting: request.meeting.Type === 'chat' ? request.meeting : null };
    case 'waiting-for-approval':
      return at('waiting-for-approval', positionInQueue(waiting, row.RowKey));
    case 'accepted': {
      // A call is nothing without the key to its room, which may come later.
      const isReady = row.Type === 'chat' || Boolean(row.AttendeeRoomToken);
      return request.meeting || !isReady ? request : { status: 'accepted', position: 0, meeting: row };
    }
    default:
      return at('other');
  }
}
