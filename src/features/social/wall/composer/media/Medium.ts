import { toDataAddress } from '../../../../../core/device/toDataAddress';
import type { WallStorage } from '../../storage/WallStorage';
import type { Transfer } from './Transfer';

/** As a draft keeps it: by its name once it is in the container, before that as a data address. Neither: taken away. */
export interface KeptMedium {
  name?: string;
  file?: string;
}

/** Photos are far smaller. An old phone has no room to write a long clip as a text. */
const LARGEST_KEPT_BYTES = 5_000_000;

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

  static async restored({ name, file }: KeptMedium, wall: WallStorage) {
    if (name) return Medium.stored(name, `${wall.getCdnBlobUri()}/${name}`);
    return file ? Medium.onDevice(await (await fetch(file)).blob()) : null;
  }

  /** Null for what is too large to keep. */
  async toKept(): Promise<KeptMedium | null> {
    if (typeof this.source === 'string') return { name: this.source };
    if (this.uploaded) return { name: this.uploaded };
    return this.source.size > LARGEST_KEPT_BYTES ? null : { file: await toDataAddress(this.source) };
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
