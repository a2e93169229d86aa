import { signal } from '@preact/signals';
import { getMyContactId, getUserDetails } from '../../../core/attendee';
import { logFailure } from '../../../core/log';
import { guid } from '../../../core/random';
import type { LiveQuestionVote } from '../../../data/records/live';
import { anonymousKey } from './anonymousKey';

/** The attendee's own questions are known by their keys: what isn't anonymous bears their contact id. */

type Asked = Pick<LiveQuestionVote, 'RowKey'>;

/** Keys of anonymous questions: of the attendee's own, and of all that have been looked at. */
const own = signal<ReadonlySet<string>>(new Set());
const seen = new Set<string>();

/** Where the platform gives none, only this run of the app recognises its anonymous questions. */
const ownSecret = guid();
const secret = () => getUserDetails()?.ContactToken || ownSecret;

export const isMine = ({ RowKey }: Asked) => RowKey.startsWith(`${getMyContactId()}_`) || own.value.has(RowKey);

export const questionIdIn = ({ RowKey }: Asked) => RowKey.slice(RowKey.indexOf('_') + 1);

/** The key of a question that is asked like this, and the one that it would have otherwise. */
export async function keysFor(questionId: string, isAnonymous: boolean) {
  const [named, anonymous] = [`${getMyContactId()}_${questionId}`, await anonymousKey(questionId, secret())];
  addOwn([anonymous]);
  return isAnonymous ? ([anonymous, named] as const) : ([named, anonymous] as const);
}

/** Finds out which anonymous questions the attendee has asked, perhaps on another device. */
export async function recogniseOwn(questions: readonly Pick<LiveQuestionVote, 'RowKey' | 'Details'>[]) {
  const unknown = questions.filter(({ RowKey, Details }) => !Details && !seen.has(RowKey));
  if (unknown.length === 0) return;
  for (const { RowKey } of unknown) seen.add(RowKey);
  try {
    const keys = await Promise.all(unknown.map((question) => anonymousKey(questionIdIn(question), secret())));
    addOwn(keys.filter((key, index) => key === unknown[index]?.RowKey));
  } catch (error) {
    logFailure('Recognising own questions', error);
  }
}

/** Of the keys of questions, those of the attendee's own. */
export async function ownAmong(keys: readonly string[]) {
  await recogniseOwn(keys.map((RowKey) => ({ RowKey, Details: null })));
  return keys.filter((RowKey) => isMine({ RowKey }));
}

function addOwn(keys: string[]) {
  if (keys.length > 0) own.value = new Set([...own.peek(), ...keys]);
}
