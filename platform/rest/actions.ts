import type { Account } from '../EventContent';

export interface OpenCall {
  /** The form of a POST, else the query. */
  parameters: URLSearchParams;
  replyHeaders: Headers;
}

export interface SignedInCall extends OpenCall {
  account: Account;
  sessionId: string;
}

/** An action answers, at once or later, the reply's `data`, or a whole `Response` where it is not a plain one. */
export type OpenAction = (call: OpenCall) => unknown;
export type SignedInAction = (call: SignedInCall) => unknown;
