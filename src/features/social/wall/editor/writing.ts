import { type Report, tellFailure } from '../../../../core/waiting/underMask';
import { followDraft, keepDraft } from '../../../../data/drafts';
import { tellFailedTry } from '../../../../data/unanswered';
import type { WallStorage } from '../storage/WallStorage';

/** By draft: what the tables have been sent, and haven't answered yet. Its page may have been left, and opened anew. */
const onTheirWay = new Map<string, Promise<unknown>>();

/** What is sent keeps its draft until it is stored, wherever the attendee is by then. */
export async function storeWritten<Result>(about: string, storing: Promise<Result>) {
  onTheirWay.set(about, storing);
  try {
    const result = await storing;
    keepDraft(about, null);
    return result;
  } finally {
    onTheirWay.delete(about);
  }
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
  const earlier = onTheirWay.get(about);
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
