import type { Beacon } from '../Device';

type Sender = Omit<Beacon, 'identifier'>;

/** What every beacon sends first: the kind of advertisement and the length of what follows. */
export const BEACON = new DataView(Uint8Array.of(0x02, 0x15).buffer);
const LENGTH = 23;

/** Which beacon sent this, or null when the sender is something else. */
export function readAdvertisement(data: DataView | undefined): Sender | null {
  if (!data || data.byteLength < LENGTH || data.getUint16(0) !== BEACON.getUint16(0)) return null;
  const digits = Array.from({ length: 16 }, (_, position) =>
    data
      .getUint8(2 + position)
      .toString(16)
      .padStart(2, '0'),
  );
  return { uuid: digits.join(''), major: data.getUint16(18), minor: data.getUint16(20) };
}

export function isSameBeacon(one: Sender, other: Sender) {
  return one.major === other.major && one.minor === other.minor && digitsOf(one.uuid) === digitsOf(other.uuid);
}

const digitsOf = (uuid: string) => uuid.replaceAll('-', '').toLowerCase();
