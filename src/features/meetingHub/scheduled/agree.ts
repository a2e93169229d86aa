/*
 * Sends an attendee's request, acceptance or ending of a meeting as a changed copy of the
 * connection, through changeScheduledMeeting. The saving runs under a brief mask, and a failure is
 * told to the attendee and ends as undefined instead of a rejection. Ending a meeting takes more
 * steps: confirm, read the connections again, compare them with what was on screen, and then save.
 */
import { getMessage } from '../../../core/app';
import { getMyContactId } from '../../../core/attendee';
import { getMeetingHub } from '../../../core/event';
import * as MessageBox from '../../../core/MessageBox';
import * as IconHelper from '../../../core/theme/IconHelper';
import { instantOf } from '../../../core/time/wallClock';
import { underBriefMask } from '../../../core/waiting/underMask';
import { untilAnswered } from '../../../data/cloud/untilAnswered';
import type { MeetingHubConnection, MeetingHubContact } from '../../../data/records/meetings';
import { tellRefusal } from '../../../data/tellRefusal';
import { connectionMessage } from '../../../subjects/meetingHub/connectionMessage';
import {
  getConnectionByConnectionId,
  hasAcceptedMeeting,
  readConnections,
  whileChanging,
} from '../../../subjects/meetingHub/MeetingHubHelper';
import { changeScheduledMeeting } from '../../../subjects/meetings/changeScheduledMeeting';
import { nameOf } from '../../../subjects/people/appearance';
import { isolate } from '../../../ui/Markup';
import { type Proposal, requestedTimes } from './meetingTimes';

/** What an attendee can do about the meeting with another. Each answers the saved connection, or undefined. */

const save = (connection: MeetingHubConnection, textKey: string) =>
  orTell(textKey, () => changeScheduledMeeting(connection, 'MeetingHubScheduledMeetingUpdated'));

const orTell = <Saved>(textKey: string, work: () => Promise<Saved>) =>
  underBriefMask(work).catch((failure) => {
    const text = getMessage(textKey, 'Unable to request Meeting');
    tellRefusal({ what: 'Agreeing on a meeting', text }, failure);
  });

export function requestScheduledMeeting(connection: MeetingHubConnection, proposal: Proposal) {
  const scheduledMeetingStatus =
    connection.fromContactId === getMyContactId() ? 'FromContactRequesting' : 'ToContactRequesting';
  // The proposal goes into the requested start and end. The scheduled start and end travel along
  // as they were in the connection.
  return save({ ...connection, ...requestedTimes(proposal), scheduledMeetingStatus }, 'UnableToRequestMeeting');
}

export const acceptMeeting = (connection: MeetingHubConnection) =>
  save(
    { ...connection, scheduledMeetingLiveStatus: 'None', scheduledMeetingStatus: 'Accepted' },
    'Unable_to_request_Meeting',
  );

/**
 * Withdrawing a request and cancelling a meeting save the same status and differ in the question
 * alone. The const assertion keeps each status a literal type instead of a plain string.
 */
const QUESTIONS = {
  decline: {
    status: 'Declined',
    key: 'AreYouSureYouWantToDeclineThisMeetingWith',
    text: 'Are you sure you want to decline this meeting with',
  },
  withdraw: {
    status: 'Cancelled',
    key: 'AreYouSureYouWantToCancelThisMeetingRequestWith',
    text: 'Are you sure you want to cancel this meeting request with',
  },
  cancel: {
    status: 'Cancelled',
    key: 'AreYouSureYouWantToCancelThisMeetingWith',
    text: 'Are you sure you want to cancel this meeting with',
  },
} as const;

/** Whether the meeting still is what the attendee sees: somebody may have answered elsewhere. */
export function isUnchanged({ connectionId, scheduledMeetingStatus, scheduledMeetingDateTime }: MeetingHubConnection) {
  const now = getConnectionByConnectionId(connectionId);
  // Instants are compared, not strings, so two spellings of one moment are equal. Object.is also
  // takes NaN as equal to NaN, where === would report a change between two times that can't be
  // read.
  const isSameTime = Object.is(instantOf(now?.scheduledMeetingDateTime), instantOf(scheduledMeetingDateTime));
  return now?.scheduledMeetingStatus === scheduledMeetingStatus && isSameTime;
}

/** `isOpen`: as long as there is something to ask. */
export function confirmEnd(
  connection: MeetingHubConnection,
  other: MeetingHubContact,
  how: keyof typeof QUESTIONS,
  isOpen = () => isUnchanged(connection),
) {
  const { key, text } = QUESTIONS[how];
  const question = `${getMessage(key, text)} ${isolate(nameOf(other))}`;
  const headingIcon = IconHelper.getIconCss(getMeetingHub()?.Icon) ?? undefined;
  return MessageBox.confirm(getMessage('Confirmation', 'Confirmation'), question, { headingIcon, while: isOpen });
}

export async function endMeeting(
  connection: MeetingHubConnection,
  other: MeetingHubContact,
  how: keyof typeof QUESTIONS,
) {
  if (!(await confirmEnd(connection, other, how))) return undefined;
  // Runs after the attendee has confirmed. The question may have stood open for a while, so the
  // meeting is checked once more before anything is written.
  const end = async () => {
    if (!(await isStillAsSeen(connection))) return undefined;
    const ended = { ...connection, scheduledMeetingStatus: QUESTIONS[how].status };
    // This doesn't go through save, because orTell below already wraps the whole sequence, the
    // check included.
    return changeScheduledMeeting(ended, 'MeetingHubScheduledMeetingUpdated');
  };
  return orTell('Unable_to_request_Meeting', () => whileChanging(connection, end));
}

/** The other one may have accepted, and this device not have heard of it: nobody calls off what they don't know of. */
async function isStillAsSeen(connection: MeetingHubConnection) {
  // The lookup below has to come after this read, or it would compare with what was known before
  // it.
  await untilAnswered(readConnections);
  const now = getConnectionByConnectionId(connection.connectionId);
  // True when the saved meeting is accepted and the one on screen was not. The update is then
  // passed on as a message, and since the status differs, the check fails and nothing is ended.
  const isNews = now && !hasAcceptedMeeting(connection) && hasAcceptedMeeting(now);
  if (isNews) connectionMessage.reach('MeetingHubScheduledMeetingUpdated', now);
  return isUnchanged(connection);
}
