import type { HubConnection } from './HubConnection';

/** A device calls a method of one of the hubs. */
export interface HubCall {
  caller: HubConnection;
  /** The arguments, as the device sent them. */
  values: unknown[];
  /** The members of the first argument: most methods take nothing else. */
  fields: Record<string, unknown>;
}

/** What it answers, at once or later, is the caller's result. A `Refusal` that it throws is the caller's error. */
export type HubMethod = (call: HubCall) => unknown;

export type HubMethods = Record<string, HubMethod>;
