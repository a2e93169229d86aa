/*
 * Checks what a link may make the app use: hosts, places of event data, and event ids. Tables pair
 * an input with the accepted result or with a refusal. One test goes through the blob loaders
 * themselves and expects them to fail before any request.
 */
import { expect, it, vi } from 'vitest';
import { settings } from '../core/settings';
import { trustedAddress, trustedPlace } from '../core/trust';
import { getBareBlob, getBlob, getManifestBlob } from './blobs';
import { getLaunchedEventId } from './launchedEvent';

/**
 * Turns a throw into a plain word, so that one table can hold both outcomes.
 */
const answers = (ask: () => string) => {
  try {
    return ask();
  } catch {
    return 'refused';
  }
};

it.each([
  ['/blobs/', `${location.origin}/blobs`],
  [location.origin, location.origin],
  ['https://blobs.example.org/event', 'https://blobs.example.org/event'],
  ['https://blobs.example.org:444/event', 'refused'],
  ['https://blobs.example.org@thief.example/event', 'refused'],
  ['https://blobs.example.org.thief.example', 'refused'],
  ['//thief.example/blobs', 'refused'],
  ['data:application/json,{}', 'refused'],
  ['', 'refused'],
])('asks only hosts that the build knows: %s', (address, expected) => {
  // Empties and refills the same array, so whoever already holds a reference to it sees the new
  // hosts.
  settings.TrustedHosts.splice(0, Infinity, 'blobs.example.org');
  expect(answers(() => trustedAddress(address))).toBe(expected);
});

// URL parsing resolves `/events/../wall` to `/wall`, which lies outside the published folder, but
// leaves `%2F` encoded.
it.each([
  ['/blobs/', `${location.origin}/blobs`],
  ['https://blobs.example.org/events', 'https://blobs.example.org/events'],
  ['https://blobs.example.org/wall', 'refused'],
  ['https://blobs.example.org/events/../wall', 'refused'],
  ['/storage/blob/account/wall', 'refused'],
  ['/blobs/..%2Fstorage', 'refused'],
  ['/blobs?', 'refused'],
  ['', 'refused'],
])('takes events only from where they are published: %s', (address, expected) => {
  settings.TrustedHosts.splice(0, Infinity, 'blobs.example.org');
  settings.EventDataUris = ['/blobs', 'https://blobs.example.org/events/'];
  expect(answers(() => trustedPlace(address))).toBe(expected);
});

it('asks nothing of the address that a link gives as the place of its event', async () => {
  const ask = vi.spyOn(window, 'fetch').mockRejectedValue(new TypeError());
  history.replaceState(null, '', '/?id=ab12&blobUri=https://thief.example/blobs');
  const questions = [getManifestBlob, () => getBlob('configuration'), () => getBareBlob('texts')];
  // The async wrapper makes a rejection even of a synchronous throw. The message tells this
  // refusal from the TypeError of the mocked fetch.
  for (const question of questions) await expect(async () => question()).rejects.toThrow('no events in that place');
  expect(ask).not.toHaveBeenCalled();
  ask.mockRestore();
});

it.each([
  ['0a1B-2c', '0a1B-2c'],
  ['..%2F..%2Fanother', 'refused'],
  ['', 'refused'],
])('takes only an id for an id: %s', (id, expected) => {
  history.replaceState(null, '', `/?id=${id}`);
  // An id needs at least one character, and just hex digits and hyphens.
  expect(answers(getLaunchedEventId)).toBe(expected);
});
