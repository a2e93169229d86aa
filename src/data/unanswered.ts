import { getMessage } from '../core/app';
import * as MessageBox from '../core/MessageBox';
import type { Report } from '../core/waiting/underMask';
import { isAnswer } from './cloud/untilAnswered';
import { keepDraft, readDraft } from './drafts';
import { tellNoAnswer, tellRefusal } from './tellRefusal';

/**
 * For what the platform takes without a key, so that a second try arrives as a second one. That something is on its way
 * lies on the device until an answer has come: after a lost one, or a killed app, the attendee is asked first.
 */

const keyOf = (what: string) => `unanswered-${what}`;

/** Whether the last one may have arrived, although nobody has said so. */
export const isUnanswered = async (what: string) => (await readDraft(keyOf(what))) !== null;

export async function sendWithoutKey<Reply>(what: string, request: () => Promise<Reply>) {
  const earlier = await readDraft(keyOf(what));
  await keepDraft(keyOf(what), {});
  try {
    const reply = await request();
    keepDraft(keyOf(what), null);
    return reply;
  } catch (failure) {
    // A refusal says nothing about an earlier one.
    if (isAnswer(failure)) keepDraft(keyOf(what), earlier);
    throw failure;
  }
}

/** Like `tellRefusal`. Nobody is told that it failed as long as it may have arrived. */
export function tellFailedTry(report: Report, failure: unknown) {
  const tell = isAnswer(failure) ? tellRefusal : tellNoAnswer;
  tell(report, failure);
}

/** Before a second try. `text` says what may have arrived. */
export const confirmSecond = (text: string) =>
  MessageBox.confirm(getMessage('Confirm', 'Confirm'), text, { reversed: true });
