import type { Account } from '../EventContent';
import type { RunningEvent } from '../RunningEvent';

/** Answers the reply's `data`, and may add headers to the reply. */
export type Action = (event: RunningEvent, parameters: URLSearchParams, replyHeaders: Headers) => unknown;
/** Answers the reply's `data`, or a whole reply where it is not a plain one. */
export type SignedInAction = (
  event: RunningEvent,
  caller: Caller,
  parameters: URLSearchParams,
  replyHeaders: Headers,
) => unknown;

export interface Caller {
  account: Account;
  sessionId: string;
}
