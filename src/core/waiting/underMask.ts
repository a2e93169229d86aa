import { holdMask } from '../../ui/screen';
import { getMessage } from '../app';
import { logFailure } from '../log';
import * as MessageBox from '../MessageBox';
import { endsInTime } from './patience';

/** A loading bar for less than this would only flash. */
export const QUICK_MS = 200;

export interface Report {
  /** For the log: "Signing in". */
  what: string;
  /** For the attendee, as markup. */
  text: string | null;
  /** The box goes when this no longer holds. It follows signals. */
  while?: () => boolean;
}

/**
 * Runs work for which the attendee has to wait: the screen takes no taps until the last such work has ended. With a
 * report a failure is told and answers undefined; without one it is thrown.
 *
 * Never for what a text field saves when it is left: the tap that left it, on Back for one, would be lost.
 */
export function underMask<Result>(work: () => Promise<Result>): Promise<Result>;
export function underMask<Result>(work: () => Promise<Result>, report: Report): Promise<Result | undefined>;
export async function underMask<Result>(work: () => Promise<Result>, report?: Report) {
  const release = holdMask();
  try {
    return await work();
  } catch (error) {
    if (!report) throw error;
    tellFailure(report, error);
  } finally {
    release();
  }
}

/** For work without which the attendee can go on: when it takes long, the screen is theirs again while it lasts. */
export function underBriefMask<Result>(work: () => Promise<Result>): Promise<Result>;
export function underBriefMask<Result>(work: () => Promise<Result>, report: Report): Promise<Result | undefined>;
export async function underBriefMask<Result>(work: () => Promise<Result>, report?: Report) {
  const working = work();
  await underMask(() => endsInTime(working));
  return report ? working.catch((error) => tellFailure(report, error)) : working;
}

export function tellFailure({ what, text, while: holds }: Report, error: unknown) {
  logFailure(what, error);
  MessageBox.alert(getMessage('Error', 'Error'), text, { while: holds });
}
