import { signal } from '@preact/signals';
import { getMessage } from '../../core/app';
import { isOnline } from '../../core/offline/connection';
import { isSessionRefused } from '../../data/endSession';
import { RestFailure } from '../../data/rest';
import { offersSignIn } from '../../data/tellRefusal';

/** By the ids of the captured leads that the platform hasn't taken at the last try. */
const refusals = signal<ReadonlyMap<string, RestFailure>>(new Map());

/** The outbox goes on trying, but asks nobody to sign in again and again. */
let hasOfferedSignIn = false;

export const remindOfSignIn = () => {
  hasOfferedSignIn = false;
};

const FIRST_REFUSAL = 400;

/** `failure`: null when the platform has the lead now. */
export function noteRefusal(id: string, failure: unknown) {
  const others = [...refusals.peek()].filter(([otherId]) => otherId !== id);
  const isRefusal = failure instanceof RestFailure && Number(failure.status) >= FIRST_REFUSAL;
  refusals.value = new Map(isRefusal ? [...others, [id, failure]] : others);
  if (!hasOfferedSignIn) hasOfferedSignIn = offersSignIn(failure);
}

/** Why the platform doesn't have this captured lead yet. */
export function obstacleTo(id: string) {
  if (!isOnline()) return getMessage('LeadsNotSentYet', 'Waiting for a network');
  if ([...refusals.value.values()].some(isSessionRefused)) return getMessage('SignInAgain', 'Please sign in again');
  if (refusals.value.has(id)) return getMessage('LeadsNotAccepted', 'Not accepted by the server yet');
  return getMessage('LeadsAreBeingSent', 'Being sent');
}
