/*
 * Polls one queue of the storage emulator over REST every half second and hands each decoded
 * message to a callback. A tick without running storage does nothing, and unref keeps the timer
 * from holding the process open.
 */
import type { EventStorage } from './storage/EventStorage';
import { accountToken, STORAGE_ACCOUNT } from './storage/sharedAccess';

type Message = Record<string, unknown>;

const PAUSE_MS = 500;

/** Takes what the app puts on a queue, as the platform's own programs would. Returns the function that ends it. */
export function followQueue(storage: EventStorage, name: string, receive: (message: Message) => void) {
  const timer = setInterval(async () => {
    const running = storage.running;
    if (!running) return;
    try {
      const { queue } = await running;
      await readMessages(`${queue}/${STORAGE_ACCOUNT}/${name}/messages`, receive);
    } catch (failure) {
      // A failure is reported only while the same storage still runs; one that comes with its
      // stopping or restarting stays silent.
      if (running === storage.running) console.error(`Reading the queue "${name}":`, (failure as Error).message);
    }
  }, PAUSE_MS);
  timer.unref();
  return () => clearInterval(timer);
}

async function readMessages(queue: string, receive: (message: Message) => void) {
  const reply = await fetch(`${queue}?numofmessages=32&${accountToken()}`);
  if (!reply.ok) throw new Error(`The storage emulator answered ${reply.status}.`);
  const messages = (await reply.text()).matchAll(/<MessageId>(.*?)<.*?<PopReceipt>(.*?)<.*?<MessageText>(.*?)</gs);
  for (const [, id, receipt = '', text = ''] of messages) {
    const address = `${queue}/${id}?popreceipt=${encodeURIComponent(receipt)}&${accountToken()}`;
    // Deleting comes before receiving, so a message whose deletion fails is not handed on until
    // the queue shows it again.
    const { ok: isTaken } = await fetch(address, { method: 'DELETE' });
    if (!isTaken) continue; // it comes again
    receive(JSON.parse(Buffer.from(text, 'base64').toString()));
  }
}
