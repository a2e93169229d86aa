import { signal } from '@preact/signals';
import { getMessage } from '../../core/app';
import { tellOwnDevices } from '../../core/hub/ownDevices';
import * as MessageBox from '../../core/MessageBox';
import { checkOnline } from '../../core/offline/checkOnline';
import { delay } from '../../core/waiting/delay';
import { underBriefMask } from '../../core/waiting/underMask';
import type { Meeting } from '../../data/records/meetings';
import { get, type Parameters, type RestOptions } from '../../data/rest';
import { tellRefusal } from '../../data/tellRefusal';

/**
 * What an attendee does to a meeting. Each answers what has changed, or null for nothing; the attendee knows why then. A
 * question goes when it has been answered elsewhere, which `isOpen` tells.
 */

const TIMEOUT_MS = 60_000;
/** The stars change when the attendee has seen that something happens. */
const RATING_MS = 500;

interface Deed {
  meeting: Meeting;
  action: `Component/${string}`;
  parameters: Parameters;
  options?: RestOptions;
  /** What the attendee reads when it fails. */
  failure: string;
}

async function act<Reply>(deed: Deed): Promise<{ data: Reply } | null> {
  const { meeting, action, parameters, options, failure: text } = deed;
  try {
    const answer = get<Reply>(action, parameters, { timeout: TIMEOUT_MS, ...options });
    const data = await whileBusy(meeting, answer);
    tellOwnDevices();
    return { data };
  } catch (failure) {
    tellRefusal({ what: action, text }, failure);
    return null;
  }
}

const busy = signal<readonly string[]>([]);

/** Whether the platform is being told something about it. The screen doesn't wait for a slow answer. */
export const isBusy = ({ Id }: Meeting) => busy.value.includes(Id);

export async function whileBusy<Result>({ Id }: Meeting, work: Promise<Result>) {
  busy.value = [...busy.peek(), Id];
  try {
    return await work;
  } finally {
    busy.value = busy.peek().toSpliced(busy.peek().indexOf(Id), 1);
  }
}

/** Who wasn't there: the other party of an exhibitor, or the exhibitor. */
export type NoShow = 'NoShow' | 'ExhibitorNoShow';

const NO_SHOW_ACTIONS = { NoShow: 'Component/MarkNoShow', ExhibitorNoShow: 'Component/MarkExhibitorNoShow' } as const;

/** Sets the mark or takes it away. Answers how it stands now. */
export async function toggleNoShow(meeting: Meeting, mark: NoShow, isOpen: () => boolean) {
  const question = getMessage(
    'AreYouSureYouWouldLikeToUpdateTheNoShowStatus',
    'Are you sure you would like to update the no show status?',
  );
  if (!(await MessageBox.confirm(getMessage('NoShow', 'No Show'), question, { while: isOpen }))) return null;
  const refusal = getMessage('YouNeedToBeOnlineToMarkNoShows', 'You need to be online to mark no shows');
  if (!checkOnline(refusal)) return null;
  const reply = await underBriefMask(() =>
    act<boolean>({
      meeting,
      action: NO_SHOW_ACTIONS[mark],
      parameters: { meetingId: meeting.Id },
      failure: getMessage('UnableToMarkNoShow', 'Unable to mark no show'),
    }),
  );
  return reply && { [mark]: reply.data };
}

/** Tapping the last lit star again takes the rating back. */
export async function updateRating(meeting: Meeting, tapped: number) {
  const { Id, Rating, RequestedMeeting } = meeting;
  const rating = tapped === Rating ? 0 : tapped;
  const refusal = getMessage('YouNeedToBeOnlineToRateMeetings', 'You need to be online to rate meetings');
  if (!checkOnline(refusal)) return null;
  return underBriefMask(async () => {
    const reply = await act({
      meeting,
      action: 'Component/RateMeeting',
      parameters: { meetingId: Id, requestedMeeting: RequestedMeeting, rating },
      options: { ignoreReply: true },
      failure: getMessage('UnableToUpdateRating', 'Unable to update rating at this time'),
    });
    if (reply) await delay(RATING_MS);
    return reply && { Rating: rating };
  });
}

export const acceptMeeting = (meeting: Meeting, isOpen: () => boolean) =>
  answerRequest(meeting, isOpen, {
    action: 'Component/AcceptMeeting',
    title: getMessage('AcceptMeeting', 'Accept Meeting'),
    question: getMessage(
      'AcceptMeetingConfirmation',
      'You are about to accept this meeting.  Would you like to continue?',
    ),
    failure: getMessage('UnableToAcceptMeeting', 'Unable to accept meeting at this time'),
    status: 'Confirmed',
  });

export const declineMeeting = (meeting: Meeting, isOpen: () => boolean) =>
  answerRequest(meeting, isOpen, {
    action: 'Component/DeclineMeeting',
    title: getMessage('DeclineMeeting', 'Decline Meeting'),
    question: getMessage(
      'DeclineMeetingConfirmation',
      'You are about to decline this meeting. Would you like to continue?',
    ),
    failure: getMessage('UnableToDeclineMeeting', 'Unable to decline meeting at this time'),
    status: 'Declined',
  });

interface Answer extends Pick<Deed, 'action' | 'failure'> {
  title: string;
  question: string;
  /** Of the meeting from then on. */
  status: string;
}

async function answerRequest(meeting: Meeting, isOpen: () => boolean, answer: Answer) {
  const { action, failure, title, question, status } = answer;
  if (!(await MessageBox.confirm(title, question, { while: isOpen }))) return null;
  const parameters = { meetingId: meeting.MeetingId };
  const reply = await underBriefMask(() =>
    act({ meeting, action, failure, parameters, options: { ignoreReply: true } }),
  );
  return reply && { MeetingStatus: status };
}
