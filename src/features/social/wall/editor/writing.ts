import { type Report, tellFailure } from '../../../../core/waiting/underMask';
import { followDraft, followSending, keepDraft, readDraft, sendingOf } from '../../../../data/drafts';
import { tellFailedTry } from '../../../../data/unanswered';
import type { WallStorage } from '../storage/WallStorage';
import type { Draft } from './draft';

interface Written {
  draft: Draft;
  /** Names its photo and its video. */
  media?: string;
}

const isSame = (one: Written, other: Written) => one.draft.text === other.draft.text && one.media === other.media;

/** Whether the device has no draft but this one. In another window the attendee may write something else. */
export async function isOnlyDraft(about: string, written: Written) {
  const kept = await readDraft<Written>(about);
  return !kept || isSame(kept, written);
}

/** The device has one place for them: what one window has sent may have replaced what is written in another. */
const otherWindows = new BroadcastChannel('writtenStored');

/** What is sent keeps its draft until it is stored, wherever the attendee is by then. */
export function storeWritten<Result>(about: string, written: Written, storing: Promise<Result>) {
  const forget = async (result: Result) => {
    if (await isOnlyDraft(about, written)) await keepDraft(about, null);
    otherWindows.postMessage({ about, written });
    return result;
  };
  return followSending(about, storing.then(forget));
}

/** Attendees can't read what waits for the moderator. A try that got no answer may be there. */
export function tellUnstored(wall: WallStorage, isTried: boolean, report: Report, failure: unknown) {
  const tell = wall.isModerated && isTried ? tellFailedTry : tellFailure;
  tell(report, failure);
}

interface Writing<Kept> {
  /** As for `followDraft`. */
  current(): Kept | null;
  restore(kept: Kept): void;
  /** Nothing can be written as long as the last text is on its way: if that fails, it is back. */
  lock(isLocked: boolean): void;
}

/** Brings back what was written and isn't stored, and keeps every change. Returns the function that ends it. */
export function followWriting<Kept extends Written>(about: string, { lock, ...writing }: Writing<Kept>) {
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
  const keepAgain = ({ data }: MessageEvent<{ about: string; written: Written }>) => {
    const own = writing.current();
    if (data.about === about && own && !isSame(own, data.written)) keepDraft(about, own);
  };
  otherWindows.addEventListener('message', keepAgain);
  return () => {
    isOver = true;
    otherWindows.removeEventListener('message', keepAgain);
    stop?.();
  };
}
