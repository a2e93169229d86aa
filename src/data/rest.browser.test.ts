import { expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../core/app';
import type { MobileAppConfiguration } from '../core/records';
import { get, pingPlatform, post } from './rest';

it('lets the browser keep no reply: it is one attendee’s', async () => {
  setAppConfiguration({ WebApiUri: '/', UserDetails: { Id: 'me', SessionId: 'mine' } } as MobileAppConfiguration);
  const ask = vi.spyOn(window, 'fetch').mockImplementation(async () => Response.json({ data: 'Hello' }));
  for (const request of [get, post]) expect(await request('Component/GetMessages')).toBe('Hello');
  expect(ask.mock.calls.map(([address, init]) => new Request(address, init).cache)).toEqual(['no-store', 'no-store']);
});

it('takes one lost answer for no silence', async () => {
  setAppConfiguration({ WebApiUri: '/' } as MobileAppConfiguration);
  const ask = vi.spyOn(window, 'fetch').mockImplementation(async () => Response.json({}));
  ask.mockRejectedValueOnce(new TypeError('Failed to fetch'));
  await pingPlatform(10_000);
  ask.mockRejectedValue(new TypeError('Failed to fetch'));
  await expect(pingPlatform(10_000)).rejects.toThrow('No connection');
});
