import { instantOf } from '../../../core/time/wallClock';
import type { Agenda } from '../../../data/records/agenda';

export type FunctionTimes = Pick<
  Agenda,
  'StartDateTimeUtc' | 'EndDateTimeUtc' | 'ConversationDuration' | 'KelmoraDeliveryMode'
>;

type FunctionState =
  | { phase: 'before'; secondsLeft: number }
  /** `secondsLeft` runs to the end of the conversation, or to that of the function if it comes first. */
  | { phase: 'running'; secondsLeft: number; conversationNumber: number }
  | { phase: 'ended' };

const SINGLE_GROUP_NUMBER = 999;

export const isSingleGroup = (item: FunctionTimes) => item.KelmoraDeliveryMode === 'SingleGroup';

/** Where a function stands at this moment of the server's clock. */
export function functionAt(item: FunctionTimes, now: number): FunctionState {
  const secondsTo = (time: Agenda['StartDateTimeUtc']) => Math.trunc((instantOf(time) - now) / 1000);
  const [toStart, toEnd] = [secondsTo(item.StartDateTimeUtc), secondsTo(item.EndDateTimeUtc)];
  if (toStart > 0) return { phase: 'before', secondsLeft: toStart };
  if (!(toEnd > 0)) return { phase: 'ended' };
  if (isSingleGroup(item)) return { phase: 'running', secondsLeft: toEnd, conversationNumber: SINGLE_GROUP_NUMBER };

  const period = 60 * (item.ConversationDuration || Number.POSITIVE_INFINITY);
  const elapsed = Math.abs(toStart);
  const secondsLeft = Math.min(toEnd, period - (elapsed % period));
  return { phase: 'running', secondsLeft, conversationNumber: Math.floor(elapsed / period) };
}

/** Seconds are told in the last two minutes only. */
export function timeLeftText(total: number) {
  const [hours, minutes, seconds] = [Math.trunc(total / 3600), Math.trunc(total / 60) % 60, total % 60];
  if (hours > 0) return `${hours}h ${minutes}m`;
  if (minutes > 1) return `${minutes}m`;
  return minutes > 0 ? `${minutes}m ${seconds}s` : `${seconds}s`;
}
