import { getMessage } from '../../core/app';
import * as MessageBox from '../../core/MessageBox';
import { checkOnline } from '../../core/offline/checkOnline';
import { delay } from '../../core/waiting/delay';
import { underBriefMask } from '../../core/waiting/underMask';
import type { Meeting } from '../../data/records/meetings';
import { get, type Parameters, type RestOptions } from '../../data/rest';
import { tellRefusal } from '../../data/tellRefusal';

/** What an attendee does to a meeting. Each answers null when nothing has changed; the attendee knows why then. */

const TIMEOUT_MS = 60_000;
/** The stars change when the attendee has seen that something happens. */
const RATING_MS = 500;

interface Deed {
  action: `Component/${string}`;
  parameters: Parameters;
  options?: RestOptions;
  /** What the attendee reads when it fails. */
  failure: string;
}

async function act<Reply>({ action, parameters, options, failure: text }: Deed): Promise<{ data: Reply } | null> {
  try {
    return { data: await get<Reply>(action, parameters, { timeout: TIMEOUT_MS, ...options }) };
  } catch (failure) {
    tellRefusal({ what: action, text }, failure);
    return null;
  }
}

/** Who wasn't there: the other party of an exhibitor, or the exhibitor. */
export type NoShow = 'NoShow' | 'ExhibitorNoShow';

const NO_SHOW_ACTIONS = { NoShow: 'Component/MarkNoShow', ExhibitorNoShow: 'Component/MarkExhibitorNoShow' } as const;

/** Sets the mark or takes it away. Answers how it stands now. */
export async function toggleNoShow({ Id }: Meeting, mark: NoShow) {
  const question = getMessage(
    'AreYouSureYouWouldLikeToUpdateTheNoShowStatus',
    'Are you sure you would like to update the no show status?',
  );
  if (!(await MessageBox.confirm(getMessage('NoShow', 'No Show'), question))) return null;
  const refusal = getMessage('YouNeedToBeOnlineToMarkNoShows', 'You need to be online to mark no shows');
  if (!checkOnline(refusal)) return null;
  const reply = await underBriefMask(() =>
    act<boolean>({
      action: NO_SHOW_ACTIONS[mark],
      parameters: { meetingId: Id },
      failure: getMessage('UnableToMarkNoShow', 'Unable to mark no show'),
    }),
  );
  return reply && { [mark]: reply.data };
}

/** Tapping the last lit star again takes the rating back. */
export async function updateRating({ Id, Rating, RequestedMeeting }: Meeting, tapped: number) {
  const rating = tapped === Rating ? 0 : tapped;
  const refusal = getMessage('YouNeedToBeOnlineToRateMeetings', 'You need to be online to rate meetings');
  if (!checkOnline(refusal)) return null;
  return underBriefMask(async () => {
    const reply = await act({
      action: 'Component/RateMeeting',
      parameters: { meetingId: Id, requestedMeeting: RequestedMeeting, rating },
      options: { ignoreReply: true },
      failure: getMessage('UnableToUpdateRating', 'Unable to update rating at this time'),
    });
    if (reply) await delay(RATING_MS);
    return reply && { Rating: rating };
  });
}

export const acceptMeeting = (meeting: Meeting) =>
  answerRequest(meeting, {
    action: 'Component/AcceptMeeting',
    title: getMessage('AcceptMeeting', 'Accept Meeting'),
    question: getMessage(
      'AcceptMeetingConfirmation',
      'You are about to accept this meeting.  Would you like to continue?',
    ),
    failure: getMessage('UnableToAcceptMeeting', 'Unable to accept meeting at this time'),
  });

export const declineMeeting = (meeting: Meeting) =>
  answerRequest(meeting, {
    action: 'Component/DeclineMeeting',
    title: getMessage('DeclineMeeting', 'Decline Meeting'),
    question: getMessage(
      'DeclineMeetingConfirmation',
      'You are about to decline this meeting. Would you like to continue?',
    ),
    failure: getMessage('UnableToDeclineMeeting', 'Unable to decline meeting at this time'),
  });

type Answer = Pick<Deed, 'action' | 'failure'> & { title: string; question: string };

async function answerRequest({ MeetingId: meetingId }: Meeting, { title, question, ...deed }: Answer) {
  if (!(await MessageBox.confirm(title, question))) return null;
  return underBriefMask(() => act({ ...deed, parameters: { meetingId }, options: { ignoreReply: true } }));
}
