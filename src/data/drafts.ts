import { effect } from '@preact/signals';
import { getMyContactId } from '../core/attendee';
import { getEventId } from '../core/event';
import { logFailure } from '../core/log';
import { mayDiscard } from '../core/mayDiscard';
import { jsonOf } from '../core/outsideData';
import * as waiting from './outbox/waiting';

/**
 * What the attendee is writing stays until it is sent or thrown away. It lies beside the outboxes: there it outlasts a
 * killed browser and a session that the platform ends. Drafts name their attendee and event, and go when that attendee
 * signs out.
 */

const ownDrafts = () => `${waiting.DRAFTS}-${getEventId()}-${getMyContactId()}-`;

export async function readDraft<Draft extends object>(about: string) {
  const json = await waiting.read(ownDrafts() + about).catch((error) => logFailure('Reading a draft', error));
  return json ? jsonOf<Draft>(json) : null;
}

/** Null once there is nothing left to send. Who sends something next waits until the device has it. */
export function keepDraft(about: string, draft: object | null) {
  const key = ownDrafts() + about;
  const keeping = draft ? waiting.put(key, JSON.stringify(draft), 'relaxed') : waiting.remove(key);
  return keeping.catch((error) => logFailure('Keeping a draft', error));
}

/** Once this has arrived. What has been written about the same on another page since then stays. */
export async function endDraft(about: string, sent: object) {
  if (JSON.stringify(await readDraft(about)) === JSON.stringify(sent)) await keepDraft(about, null);
}

/** By draft: what has been sent, and has no answer yet. Its page may have been left, and opened anew. */
const onTheirWay = new Map<string, Promise<unknown>>();

export const sendingOf = (about: string) => onTheirWay.get(about);

/** `sending` resolves once the draft of what has arrived is gone. */
export async function followSending<Result>(about: string, sending: Promise<Result>) {
  onTheirWay.set(about, sending);
  try {
    return await sending;
  } finally {
    onTheirWay.delete(about);
  }
}

interface Writing<Draft> {
  /** What is written now; null for nothing worth keeping. It reads signals. */
  current(): Draft | null;
  /** Puts back what was kept. Whoever was faster than the device goes on with what they have typed. */
  restore(draft: Draft): void;
}

/** Brings back what was written about this, then keeps every change. Returns the function that ends it. */
export function followDraft<Draft extends object>(about: string, { current, restore }: Writing<Draft>) {
  let stop: (() => void) | undefined;
  let isOver = false;
  readDraft<Draft>(about).then((kept) => {
    if (isOver) return;
    if (kept) restore(kept);
    let known = JSON.stringify(kept);
    stop = effect(() => {
      const draft = current();
      const json = JSON.stringify(draft);
      if (json !== known) keepDraft(about, draft);
      known = json;
    });
  });
  return () => {
    isOver = true;
    stop?.();
  };
}

/** Before the attendee signs out. */
export const removeDrafts = () =>
  waiting.removeAll(ownDrafts()).catch((error) => logFailure('Removing the drafts', error));

/** For the `mayLeave` of a page where something is written: whoever leaves without sending it throws it away. */
export async function mayDiscardDraft(about: string, isUnsent: boolean) {
  const isLeaving = await mayDiscard(isUnsent);
  if (isLeaving && isUnsent) keepDraft(about, null);
  return isLeaving;
}
