import type { BlockBlobClient } from '@azure/storage-blob';
import { signedAddress } from './signedAddress';
import { type RequestOptions, throughClient } from './throughClient';
import { untilAnswered } from './untilAnswered';

/** Small enough for a bad network to carry one in time; only a lost block is sent again. */
const BLOCK_BYTES = 512 * 1024;
const TIMEOUT_MS = 60_000;

type Request = (blob: BlockBlobClient, options: RequestOptions) => Promise<unknown>;

/** Uploads a photo or video. `onProgress` hears which part of it has arrived, from 0 to 1. */
export async function uploadBlob(
  { container, name, token }: { container: string; name: string; token: string },
  content: Blob,
  onProgress?: (part: number) => void,
) {
  const address = signedAddress(container, name, token);
  const put = (request: Request) =>
    untilAnswered(() =>
      throughClient(loadClient, TIMEOUT_MS, (Client, options) =>
        request(new Client(address, undefined, { retryOptions: { maxTries: 1 } }), options),
      ),
    );

  const blocks: string[] = [];
  for (let start = 0; start < content.size; start += BLOCK_BYTES) {
    const id = btoa(String(blocks.length).padStart(5, '0'));
    const block = await content.slice(start, start + BLOCK_BYTES).arrayBuffer();
    await put((blob, options) => blob.stageBlock(id, block, block.byteLength, options));
    blocks.push(id);
    onProgress?.((start + block.byteLength) / content.size);
  }
  const blobHTTPHeaders = { blobContentType: content.type };
  await put((blob, options) => blob.commitBlockList(blocks, { ...options, blobHTTPHeaders }));
}

const loadClient = async () => (await import('@azure/storage-blob')).BlockBlobClient;
