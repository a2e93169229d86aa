import type { BlockBlobClient } from '@azure/storage-blob';
import { RestFailure } from '../rest';
import { signedAddress } from './signedAddress';
import { type RequestOptions, throughClient } from './throughClient';
import { untilAnswered } from './untilAnswered';

/** Small enough for a bad network to carry one in time; only a lost block is sent again. */
const BLOCK_BYTES = { least: 64 * 1024, most: 512 * 1024 };
/** So many steps show that a small file is on its way, too. */
const BLOCKS = 8;
const TIMEOUT_MS = 60_000;

type Request = (blob: BlockBlobClient, options: RequestOptions) => Promise<unknown>;

interface UploadOptions {
  /** Hears which part of the file has arrived, from 0 to 1. */
  onProgress?(part: number): void;
  /** Cancels: the upload throws the signal's reason. */
  signal?: AbortSignal;
  /** When the network is gone, the upload waits for this and goes on where it was. Without it, it fails. */
  whenStalled?(): Promise<unknown>;
}

/** The file is there already. */
const EXISTS = 409;

/**
 * Uploads a photo or video under a new name: what is stored is never replaced. Nobody can read it before all of it has
 * arrived.
 */
export async function uploadBlob(
  { container, name, token }: { container: string; name: string; token: string },
  content: Blob,
  { onProgress, ...patience }: UploadOptions = {},
) {
  const address = signedAddress(container, name, token);
  const blockBytes = Math.min(BLOCK_BYTES.most, Math.max(BLOCK_BYTES.least, Math.ceil(content.size / BLOCKS)));
  const blocks: string[] = [];
  for (let start = 0; start < content.size; start += blockBytes) {
    const id = btoa(String(blocks.length).padStart(5, '0'));
    const block = await content.slice(start, start + blockBytes).arrayBuffer();
    await put(address, (blob, options) => blob.stageBlock(id, block, block.byteLength, options), patience);
    blocks.push(id);
    onProgress?.((start + block.byteLength) / content.size);
  }
  const blobHTTPHeaders = { blobContentType: content.type };
  await put(address, (blob, options) => blob.commitBlockList(blocks, { ...options, blobHTTPHeaders }), patience);
}

function put(address: string, request: Request, { signal, whenStalled }: UploadOptions) {
  const once = () =>
    throughClient(loadClient, TIMEOUT_MS, (Client, { abortSignal }) =>
      request(new Client(address, undefined, { retryOptions: { maxTries: 1 } }), {
        abortSignal: signal ? AbortSignal.any([abortSignal, signal]) : abortSignal,
      }),
    );
  let isRepeated = false;
  return untilAnswered(async () => {
    while (true) {
      signal?.throwIfAborted();
      try {
        return await once();
      } catch (failure) {
        signal?.throwIfAborted();
        const status = failure instanceof RestFailure ? failure.status : undefined;
        // The first try has arrived, and only its answer was lost.
        if (isRepeated && status === EXISTS) return;
        isRepeated = true;
        if (!whenStalled || status !== null) throw failure;
        await whenStalled();
      }
    }
  });
}

const loadClient = async () => (await import('@azure/storage-blob')).BlockBlobClient;
