import type { Transfer } from './Transfer';

/** A photo or a video in the composer: on the device, in the wall's container, or both. */
export class Medium {
  private constructor(
    /** Where the composer shows it from. */
    readonly address: string,
    private readonly source: Blob | string,
  ) {}

  private uploaded: string | undefined;

  static onDevice(file: Blob) {
    return new Medium(URL.createObjectURL(file), file);
  }

  static stored(name: string, address: string) {
    return new Medium(address, name);
  }

  /** Answers its name in the container. It travels once, however often the post is tried. */
  async upload(transfer: Transfer) {
    if (typeof this.source === 'string') return this.source;
    this.uploaded ??= await transfer.upload(this.source);
    return this.uploaded;
  }

  dispose() {
    if (this.source instanceof Blob) URL.revokeObjectURL(this.address);
  }
}
