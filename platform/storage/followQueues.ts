/*
 * Polls the queues of a running event and hands each message to the features that listen under
 * that queue's name. Each followed queue has its own timer and one read at a time. A message is
 * deleted before it is handled, so a failing handler doesn't bring it back.
 */
import type { RunningEvent } from '../RunningEvent';
import type { EventStorage } from './EventStorage';
import { accountToken, STORAGE_ACCOUNT } from './sharedAccess';

type Receive = (message: Record<string, unknown>) => unknown;

const PAUSE_MS = 500;

/** Takes what the app puts on the queues, as the platform's own programs would. Returns the function that ends it. */
export function followQueues({ storage, features, tokens }: RunningEvent) {
  const names = new Set(features.flatMap(({ queues = {} }) => Object.keys(queues)));
  const stops = [...tokens.queues].flatMap((queue) => {
    // An attendee's own queue goes by the name that features know, with the attendee's id; another
    // goes by its own name, with null.
    const { name, contactId } = tokens.ownQueues.get(queue) ?? { name: queue, contactId: null };
    const receive: Receive = (message) =>
      Promise.all(features.map(({ queues }) => queues?.[name]?.(message, contactId)));
    return names.has(name) ? [followQueue(storage, queue, receive)] : [];
  });
  return () => Promise.all(stops.map((stop) => stop()));
}

function followQueue(storage: EventStorage, name: string, receive: Receive) {
  let reading: Promise<void> | undefined;
  async function read() {
    const running = storage.running;
    if (!running) return;
    try {
      const { queue } = await running;
      await readMessages(`${queue}/${STORAGE_ACCOUNT}/${name}/messages`, receive);
    } catch (failure) {
      // Silent once `storage.running` has changed during the read, as the failure then belongs to
      // an emulator no longer in use.
      if (running === storage.running) console.error(`Reading the queue "${name}":`, (failure as Error).message);
    }
  }
  const timer = setInterval(() => {
    // While a slow read is under way, further ticks start nothing.
    reading ??= read().finally(() => {
      reading = undefined;
    });
  }, PAUSE_MS);
  timer.unref();
  return async () => {
    clearInterval(timer);
    await reading; // a message that has left the queue is nowhere else
  };
}

async function readMessages(queue: string, receive: Receive) {
  const reply = await fetch(`${queue}?numofmessages=32&${accountToken()}`);
  if (!reply.ok) throw new Error(`The storage emulator answered ${reply.status}.`);
  const messages = (await reply.text()).matchAll(/<MessageId>(.*?)<.*?<PopReceipt>(.*?)<.*?<MessageText>(.*?)</gs);
  // A throw in `receive` ends the batch: the messages behind it are not yet deleted and stay on
  // the queue.
  for (const [, id, receipt = '', text = ''] of messages) {
    const address = `${queue}/${id}?popreceipt=${encodeURIComponent(receipt)}&${accountToken()}`;
    const { ok: isTaken } = await fetch(address, { method: 'DELETE' });
    if (!isTaken) continue; // it comes again
    await receive(JSON.parse(Buffer.from(text, 'base64').toString()));
  }
}
