import { signal } from '@preact/signals';
import { whenBackOnline } from '../../../../../core/offline/connection';
import { guid } from '../../../../../core/random';
import { uploadBlob } from '../../../../../data/cloud/uploadBlob';
import type { WallStorage } from '../../storage/WallStorage';

export type Step = 'preparing' | 'uploading' | 'stalled' | 'saving';

const RETRY_MS = 5000;

/** Work that may take long on a bad network. It tells how far it is, and the attendee can give it up. */
export class Transfer {
  readonly step = signal<Step>('preparing');
  /** From 0 to 1; unknown but for uploads. */
  readonly part = signal<number | undefined>(undefined);
  private readonly controller = new AbortController();
  readonly signal = this.controller.signal;

  constructor(readonly wall: WallStorage) {}

  cancel() {
    this.controller.abort();
  }

  begin(step: Step, part?: number) {
    this.signal.throwIfAborted();
    this.step.value = step;
    this.part.value = part;
  }

  /** Answers the file's name in the wall's container. Fails when the storage refuses, never for want of a network. */
  async upload(file: Blob) {
    this.begin('uploading', 0);
    const name = guid();
    const token = this.wall.settings.socialWallBlobSasToken ?? '';
    await uploadBlob({ container: this.wall.getBlobUri(), name, token }, file, {
      signal: this.signal,
      onProgress: (part) => this.begin('uploading', part),
      whenStalled: () => this.waitForNetwork(),
    });
    return name;
  }

  private async waitForNetwork() {
    this.begin('stalled', this.part.value);
    const { promise, resolve } = Promise.withResolvers<unknown>();
    const timer = setTimeout(resolve, RETRY_MS);
    const stopFollowing = whenBackOnline(() => resolve(null));
    this.signal.addEventListener('abort', resolve);
    await promise;
    clearTimeout(timer);
    stopFollowing();
    this.signal.removeEventListener('abort', resolve);
  }
}
