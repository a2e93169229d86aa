import type { MeetingHubConnection } from '../../data/records/meetings';

/** What this attendee has done about the start of a meeting, as far as this device knows. */
export interface Attendance {
  readonly connectionId: string;
  /** When the meeting begins: the same two may agree on another. */
  readonly start: string;
  /** "elsewhere": they have pressed Join on another device, and wait there. */
  readonly step: 'waited' | 'entered' | 'elsewhere';
}

/**
 * What becomes of a running meeting here: it is announced, the attendee waits for the other one, both enter its room,
 * or they have been there. Nothing is asked while they wait elsewhere. `isHere`: they have pressed Join since the app was
 * opened, and nobody is shown to others without having done so.
 */
export type Start = 'announced' | 'awaited' | 'entering' | 'entered' | 'elsewhere';

type LiveStatus = Pick<MeetingHubConnection, 'scheduledMeetingLiveStatus' | 'videoCallStatus'>;

export function startOf(record: LiveStatus, own: Attendance | undefined, isHere: boolean): Start {
  if (isHere) return hasBoth(record) ? 'entering' : 'awaited';
  if (hasBoth(record)) return own?.step === 'entered' ? 'entered' : 'announced';
  return own?.step === 'elsewhere' && record.scheduledMeetingLiveStatus === 'Waiting' ? 'elsewhere' : 'announced';
}

/** Who comes first waits. What pressing Join changes, or nothing where the platform knows already. */
export function onJoin(record: LiveStatus, own: Attendance | undefined): Partial<MeetingHubConnection> | null {
  if (hasBoth(record)) return null;
  if (record.scheduledMeetingLiveStatus !== 'Waiting') {
    return { scheduledMeetingLiveStatus: 'Waiting', callStatus: 'None', videoCallStatus: 'None' };
  }
  return own ? null : BOTH_CAME;
}

export const BOTH_CAME: Partial<MeetingHubConnection> = {
  callStatus: 'Accepted',
  videoCallStatus: 'Accepted',
  isVideoCall: true,
};

/** What an earlier meeting of the two has left in the record doesn't count. */
const hasBoth = ({ scheduledMeetingLiveStatus, videoCallStatus }: LiveStatus) =>
  scheduledMeetingLiveStatus === 'Waiting' && videoCallStatus === 'Accepted';
