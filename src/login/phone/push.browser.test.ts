import { beforeEach, expect, it, vi } from 'vitest';
import { addPushTag } from '../../data/download/pushTags';
import { browserShell } from '../../shell/browserShell';
import { useShell } from '../../shell/shell';
import { registerDevice } from './push';

beforeEach(() => {
  history.replaceState(null, '', '/?id=event');
  localStorage.clear();
  localStorage.setItem('nativeapp-RegistrationId', 'phone');
});

it('lets no slow registration overtake a later one, which knows the attendee', async () => {
  const [underWay, slowWay] = [Promise.withResolvers<void>(), Promise.withResolvers<void>()];
  const arrived: unknown[] = [];
  vi.stubGlobal('fetch', async (address: string) => {
    const tags = new URL(address, location.href).searchParams.get('tags');
    underWay.resolve();
    if (tags === 'event') await slowWay.promise;
    arrived.push(tags);
    return new Response();
  });

  const first = registerDevice();
  await underWay.promise;
  addPushTag('ida');
  const later = [registerDevice(), registerDevice()];
  slowWay.resolve();
  await Promise.all([first, ...later]);
  expect(arrived).toEqual(['event', 'ida,event']);
});

it('says nothing of a missing network, and registers once there is one', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  let isOnline = false;
  useShell({ ...browserShell, isOnline: () => isOnline });
  const ask = vi.fn().mockRejectedValueOnce(new TypeError()).mockResolvedValue(new Response());
  vi.stubGlobal('fetch', ask);

  await registerDevice();
  expect(ask).not.toHaveBeenCalled();
  isOnline = true;
  await vi.advanceTimersByTimeAsync(60_000);
  vi.useRealTimers();
  expect(ask).toHaveBeenCalledTimes(2); // the first request was lost
  expect(document.querySelector('dialog')).toBeNull();
});
