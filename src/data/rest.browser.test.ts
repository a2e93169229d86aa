import { expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../core/app';
import type { MobileAppConfiguration } from '../core/records';
import { get, post } from './rest';

it('lets the browser keep no reply: it is one attendee’s', async () => {
  setAppConfiguration({ WebApiUri: '/', UserDetails: { Id: 'me', SessionId: 'mine' } } as MobileAppConfiguration);
  const ask = vi.spyOn(window, 'fetch').mockImplementation(async () => Response.json({ data: 'Hello' }));
  for (const request of [get, post]) expect(await request('Component/GetMessages')).toBe('Hello');
  expect(ask.mock.calls.map(([address, init]) => new Request(address, init).cache)).toEqual(['no-store', 'no-store']);
});

it('answers a repeated question from the earlier reply when nothing has changed', async () => {
  vi.spyOn(window, 'fetch').mockImplementation(async (address, init) => {
    const isKnown = new Request(address, init).headers.get('If-None-Match') === '"1"';
    const headers = { ETag: '"1"' };
    return isKnown ? new Response(null, { status: 304, headers }) : Response.json({ data: ['Hello'] }, { headers });
  });
  const ask = () => get('Component/GetMeetings', {}, { isRepeated: true });
  expect([await ask(), await ask()]).toEqual([['Hello'], ['Hello']]);
  expect(await get('Component/GetMeetings')).toEqual(['Hello']);
});
