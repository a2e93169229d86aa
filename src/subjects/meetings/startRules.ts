import type { MeetingHubConnection } from '../../data/records/meetings';

/** What this attendee has done about the start of a meeting, on whichever device, as far as this one knows. */
export interface Attendance {
  readonly connectionId: string;
  /** When the meeting begins: the same two may agree on another. */
  readonly start: string;
  readonly step: 'waited' | 'entered';
}

/**
 * What becomes of a running meeting here: it is announced, the attendee waits for the other one, both enter its room,
 * or they have been there. `isHere`: they have pressed Join since the app was opened, and nobody is shown to others
 * without having done so.
 */
export type Start = 'announced' | 'awaited' | 'entering' | 'entered';

type LiveStatus = Pick<MeetingHubConnection, 'scheduledMeetingLiveStatus' | 'videoCallStatus'>;

export function startOf(record: LiveStatus, own: Attendance | undefined, isHere: boolean): Start {
  if (isHere) return hasBoth(record) ? 'entering' : 'awaited';
  return own?.step === 'entered' && hasBoth(record) ? 'entered' : 'announced';
}

/** Who comes first waits. What pressing Join changes, or nothing where the platform knows already. */
export function onJoin(record: LiveStatus, own: Attendance | undefined): Partial<MeetingHubConnection> | null {
  if (hasBoth(record)) return null;
  if (record.scheduledMeetingLiveStatus !== 'Waiting') {
    return { scheduledMeetingLiveStatus: 'Waiting', callStatus: 'None', videoCallStatus: 'None' };
  }
  return own ? null : BOTH_CAME;
}

/** The record says that somebody waits, but not who; and that both have come, but not whether they have left again. */
export const isOtherThere = (record: LiveStatus, own: Attendance | undefined) =>
  record.scheduledMeetingLiveStatus === 'Waiting' && !hasBoth(record) && !own;

export const BOTH_CAME: Partial<MeetingHubConnection> = {
  callStatus: 'Accepted',
  videoCallStatus: 'Accepted',
  isVideoCall: true,
};

/** What an earlier meeting of the two has left in the record doesn't count. */
const hasBoth = ({ scheduledMeetingLiveStatus, videoCallStatus }: LiveStatus) =>
  scheduledMeetingLiveStatus === 'Waiting' && videoCallStatus === 'Accepted';
