import type { RequestPolicyFactory } from '@azure/storage-queue';
import type { QueueAccess } from '../../core/records';
import { signedAddress } from './signedAddress';
import { throughClient } from './throughClient';

const TIMEOUT_MS = 10_000;

/** The first message may have arrived without an answer, and viewings are billed by the message. */
const SENT_ONCE = { retryOptions: { maxTries: 1 } };

/** With the client's own headers the browser would have to ask the queue for permission before it sends a message. */
const plainMessages: RequestPolicyFactory = {
  create: (next) => ({
    sendRequest(request) {
      for (const name of request.headers.headerNames()) request.headers.remove(name);
      return next.sendRequest(request);
    },
  }),
};

/** Hands the platform a message. Never sends it twice. Its readers see it after `visibilityTimeout` seconds. */
export async function putMessage<Queue extends string>(
  queue: Queue,
  access: QueueAccess<NoInfer<Queue>>,
  message: object,
  visibilityTimeout?: number,
): Promise<void> {
  const members = access as Record<string, string | undefined>;
  const [name, service, token] = ['Name', 'StorageUri', 'Token'].map((member) => members[`${queue}Queue${member}`]);
  if (!name || !service || !token) throw new Error(`The platform names no ${queue} queue`);
  const address = signedAddress(service, name, token);
  const text = toBase64(JSON.stringify(message));
  await throughClient(loadClient, TIMEOUT_MS, ({ newPipeline, QueueClient }, options) => {
    const pipeline = newPipeline(undefined, SENT_ONCE);
    pipeline.factories.push(plainMessages);
    return new QueueClient(address, pipeline).sendMessage(text, { ...options, visibilityTimeout });
  });
}

async function loadClient() {
  const { newPipeline, QueueClient } = await import('@azure/storage-queue');
  return { newPipeline, QueueClient };
}

const toBase64 = (text: string) => btoa(String.fromCharCode(...new TextEncoder().encode(text)));
