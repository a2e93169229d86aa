import { type Report, tellFailure } from '../../../../core/waiting/underMask';
import { followDraft, followSending, keepDraft, readDraft, sendingOf } from '../../../../data/drafts';
import { tellFailedTry } from '../../../../data/unanswered';
import type { WallStorage } from '../storage/WallStorage';
import type { Draft } from './draft';

/** Whether the device has no draft but this one. In another window the attendee may write something else. */
export async function isOnlyDraft(about: string, { text }: Draft) {
  const kept = await readDraft<{ draft: Draft }>(about);
  return !kept || kept.draft.text === text;
}

/** What is sent keeps its draft until it is stored, wherever the attendee is by then. */
export function storeWritten<Result>(about: string, draft: Draft, storing: Promise<Result>) {
  const forget = async (result: Result) => {
    if (await isOnlyDraft(about, draft)) await keepDraft(about, null);
    return result;
  };
  return followSending(about, storing.then(forget));
}

/** Attendees can't read what waits for the moderator. A try that got no answer may be there. */
export function tellUnstored(wall: WallStorage, isTried: boolean, report: Report, failure: unknown) {
  const tell = wall.isModerated && isTried ? tellFailedTry : tellFailure;
  tell(report, failure);
}

interface Writing<Draft> {
  /** As for `followDraft`. */
  current(): Draft | null;
  restore(draft: Draft): void;
  /** Nothing can be written as long as the last text is on its way: if that fails, it is back. */
  lock(isLocked: boolean): void;
}

/** Brings back what was written and isn't stored, and keeps every change. Returns the function that ends it. */
export function followWriting<Draft extends object>(about: string, { lock, ...writing }: Writing<Draft>) {
  let stop: (() => void) | undefined;
  let isOver = false;
  const begin = () => {
    stop = followDraft(about, writing);
  };
  const earlier = sendingOf(about);
  if (earlier) {
    lock(true);
    const goOn = () => {
      if (isOver) return;
      lock(false);
      begin();
    };
    earlier.then(goOn, goOn);
  } else begin();
  return () => {
    isOver = true;
    stop?.();
  };
}
