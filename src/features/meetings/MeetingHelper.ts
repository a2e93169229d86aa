import { signal } from '@preact/signals';
import { getMessage } from '../../core/app';
import { tellOwnDevices } from '../../core/hub/ownDevices';
import * as MessageBox from '../../core/MessageBox';
import { checkOnline } from '../../core/offline/checkOnline';
import { delay } from '../../core/waiting/delay';
import { underBriefMask } from '../../core/waiting/underMask';
import { askOrFind } from '../../data/askOrFind';
import { untilAnswered } from '../../data/cloud/untilAnswered';
import type { Meeting } from '../../data/records/meetings';
import { get, type RestOptions } from '../../data/rest';
import { tellRefusal } from '../../data/tellRefusal';
import type { Diary } from '../../subjects/meetings/diary';

/**
 * What an attendee does to a meeting. Each answers what has changed, or null for nothing; the attendee knows why then. A
 * question goes when it has been answered elsewhere, which `isOpen` tells.
 */

const TIMEOUT_MS = 60_000;
const WITHOUT_REPLY: RestOptions = { timeout: TIMEOUT_MS, ignoreReply: true };
/** The stars change when the attendee has seen that something happens. */
const RATING_MS = 500;

interface Deed {
  diary: Diary;
  meeting: Meeting;
  /** Of the meeting, once it is done. */
  changes: Partial<Meeting>;
  action: `Component/${string}`;
  /** What the attendee reads when it fails. */
  failure: string;
}

/** `ask` answers what has changed. */
async function act({ diary, meeting, changes, action, failure: text }: Deed, ask: () => Promise<Partial<Meeting>>) {
  const find = async () => ((await isDone(changes, meeting, diary)) ? changes : undefined);
  try {
    const changed = await whileBusy(meeting, askOrFind(ask, find));
    tellOwnDevices();
    return changed;
  } catch (failure) {
    tellRefusal({ what: action, text }, failure);
    return null;
  }
}

/** Whether the platform's diary has these changes. What was declined is no meeting any more. */
async function isDone(changes: Partial<Meeting>, { Id }: Meeting, diary: Diary) {
  await untilAnswered(() => diary.load());
  const now = await diary.seek(Id);
  if (!now?.IsMeeting) return changes.MeetingStatus === 'Declined';
  const members = Object.entries(changes) as [keyof Meeting, unknown][];
  return members.every(([name, value]) => (now[name] || null) === (value || null));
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
export async function toggleNoShow(diary: Diary, meeting: Meeting, mark: NoShow, isOpen: () => boolean) {
  const question = getMessage(
    'AreYouSureYouWouldLikeToUpdateTheNoShowStatus',
    'Are you sure you would like to update the no show status?',
  );
  if (!(await MessageBox.confirm(getMessage('NoShow', 'No Show'), question, { while: isOpen }))) return null;
  const refusal = getMessage('YouNeedToBeOnlineToMarkNoShows', 'You need to be online to mark no shows');
  if (!checkOnline(refusal)) return null;
  const action = NO_SHOW_ACTIONS[mark];
  const changes = { [mark]: !meeting[mark] };
  const failure = getMessage('UnableToMarkNoShow', 'Unable to mark no show');
  return underBriefMask(() =>
    act({ diary, meeting, changes, action, failure }, async () => {
      // The platform turns the mark round: an earlier try may have set it, and its answer been lost.
      if (await isDone(changes, meeting, diary)) return changes;
      return { [mark]: await get<boolean>(action, { meetingId: meeting.Id }, { timeout: TIMEOUT_MS }) };
    }),
  );
}

/** Tapping the last lit star again takes the rating back. */
export async function updateRating(diary: Diary, meeting: Meeting, tapped: number) {
  const { Id, Rating, RequestedMeeting } = meeting;
  const rating = tapped === Rating ? 0 : tapped;
  const refusal = getMessage('YouNeedToBeOnlineToRateMeetings', 'You need to be online to rate meetings');
  if (!checkOnline(refusal)) return null;
  const action = 'Component/RateMeeting';
  const changes = { Rating: rating };
  const failure = getMessage('UnableToUpdateRating', 'Unable to update rating at this time');
  return underBriefMask(async () => {
    const changed = await act({ diary, meeting, changes, action, failure }, async () => {
      await get(action, { meetingId: Id, requestedMeeting: RequestedMeeting, rating }, WITHOUT_REPLY);
      return changes;
    });
    if (changed) await delay(RATING_MS);
    return changed;
  });
}

export const acceptMeeting = (diary: Diary, meeting: Meeting, isOpen: () => boolean) =>
  answerRequest(diary, meeting, isOpen, {
    action: 'Component/AcceptMeeting',
    title: getMessage('AcceptMeeting', 'Accept Meeting'),
    question: getMessage(
      'AcceptMeetingConfirmation',
      'You are about to accept this meeting.  Would you like to continue?',
    ),
    failure: getMessage('UnableToAcceptMeeting', 'Unable to accept meeting at this time'),
    status: 'Confirmed',
  });

export const declineMeeting = (diary: Diary, meeting: Meeting, isOpen: () => boolean) =>
  answerRequest(diary, meeting, isOpen, {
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

async function answerRequest(diary: Diary, meeting: Meeting, isOpen: () => boolean, answer: Answer) {
  const { action, failure, title, question, status } = answer;
  if (!(await MessageBox.confirm(title, question, { while: isOpen }))) return null;
  const changes = { MeetingStatus: status };
  return underBriefMask(() =>
    act({ diary, meeting, changes, action, failure }, async () => {
      await get(action, { meetingId: meeting.MeetingId }, WITHOUT_REPLY);
      return changes;
    }),
  );
}
