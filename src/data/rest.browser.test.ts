/*
 * Runs the REST client against a replaced `fetch`, after setting a configuration that decides
 * whose session the requests carry. Calls are turned back into a `Request` where a test needs the
 * cache mode or the headers that the browser would use. The client remembers replies for as long
 * as its module lives, so tests that repeat a question sign in with sessions of their own.
 */
import { describe, expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../core/app';
import type { MobileAppConfiguration } from '../core/records';
import { get, pingPlatform, post } from './rest';

it('lets the browser keep no reply: it is one attendee’s', async () => {
  setAppConfiguration({ WebApiUri: '/', UserDetails: { Id: 'me', SessionId: 'mine' } } as MobileAppConfiguration);
  const ask = vi.spyOn(window, 'fetch').mockImplementation(async () => Response.json({ data: 'Hello' }));
  for (const request of [get, post]) expect(await request('Component/GetMessages')).toBe('Hello');
  expect(ask.mock.calls.map(([address, init]) => new Request(address, init).cache)).toEqual(['no-store', 'no-store']);
});

describe('a repeated question', () => {
  const options = { isRepeated: true, decrypt: async (text: string) => text };
  const ask = () => get('Component/GetMeetings', {}, options);
  const signIn = (SessionId: string) =>
    setAppConfiguration({ WebApiUri: '/', UserDetails: { Id: 'me', SessionId } } as MobileAppConfiguration);

  /** A platform that counts the versions of each list for itself. */
  function answer(reply: object) {
    vi.spyOn(window, 'fetch').mockImplementation(async (address, init) => {
      // The version is "1" whatever the reply holds, so a client that knows it gets a 304 even
      // after `reply` has changed. That shows which text it answers from.
      const isKnown = new Request(address, init).headers.get('If-None-Match') === '"1"';
      return isKnown ? new Response(null, { status: 304 }) : Response.json(reply, { headers: { ETag: '"1"' } });
    });
  }

  it('is answered from the earlier reply while nothing has changed, but not from that to somebody else', async () => {
    signIn('mine');
    answer({ data: ['Hello'] });
    expect(await ask()).toEqual(['Hello']);
    answer({ data: ['Changed'] });
    // Twice, because the client forgets a remembered reply before opening it and has to put it
    // back after a 304.
    expect([await ask(), await ask()]).toEqual([['Hello'], ['Hello']]);
    expect(await get('Component/GetMeetings')).toEqual(['Changed']);
    // The session is part of the remembered question through the Authorization header, so the new
    // one sends no version.
    signIn('yours');
    expect(await ask()).toEqual(['Changed']);
  });

  it('is answered in full when the attendee’s new key doesn’t open the earlier reply', async () => {
    signIn('mine again');
    answer({ Encrypted: true, Data: '["Hello"]' });
    expect(await ask()).toEqual(['Hello']);
    answer({ Encrypted: true, Data: '["Under a new key"]' });
    // The 304 brings back the old text, which this function refuses. By then the client has
    // forgotten that text, so the next request names no version and gets the full reply.
    options.decrypt = async (text) =>
      text.includes('new key') ? text : Promise.reject(new Error('Not with this key'));
    await expect(ask()).rejects.toThrow('Unreadable reply');
    expect(await ask()).toEqual(['Under a new key']);
  });
});

it('takes one lost answer for no silence', async () => {
  setAppConfiguration({ WebApiUri: '/' } as MobileAppConfiguration);
  const ask = vi.spyOn(window, 'fetch').mockImplementation(async () => Response.json({}));
  // Only the first call fails. Without a status it counts as a passing failure, and the second try
  // succeeds.
  ask.mockRejectedValueOnce(new TypeError('Failed to fetch'));
  await pingPlatform(10_000);
  ask.mockRejectedValue(new TypeError('Failed to fetch'));
  await expect(pingPlatform(10_000)).rejects.toThrow('No connection');
});
