/*
 * Checks reading and comparing together: hexadecimal text becomes bytes, the bytes a sender, and
 * the sender is held against the wanted beacon.
 */
import { expect, it } from 'vitest';
import { isSameBeacon, readAdvertisement } from './advertisement';

const wanted = { uuid: '5B123456-5B12-5B12-5B12-5B1234567890', major: 258, minor: 7 };

const advertised = (hexadecimal: string) => {
  const bytes = hexadecimal.match(/../g)?.map((digits) => Number.parseInt(digits, 16)) ?? [];
  return new DataView(new Uint8Array(bytes).buffer);
};

// In the first row 0102 is major 258 and 0007 minor 7; the second differs only in its minor, 8.
it.each([
  ['this beacon', '02155b1234565b125b125b125b123456789001020007c5', true],
  ['the next room’s', '02155b1234565b125b125b125b123456789001020008c5', false],
  ['a pair of earphones', '1006001122334455667788990011223344556677889900', null],
  ['a part of one', '02155b123456', null],
])('hears %s', (_, data, isWanted) => {
  const heard = readAdvertisement(advertised(data));
  // Null means no beacon was read, false that another one was.
  expect(heard && isSameBeacon(wanted, heard)).toBe(isWanted);
});
