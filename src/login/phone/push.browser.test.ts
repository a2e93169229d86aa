/*
 * Checks the order and number of requests that registering and unregistering a phone send.
 * Held-back replies make calls overlap, and faked timers run through the retries without real
 * waiting.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { addPushTag } from '../../data/download/pushTags';
import { browserShell } from '../../shell/browserShell';
import { useShell } from '../../shell/shell';
import { deleteDeviceRegistration, registerDevice } from './push';

beforeEach(() => {
  history.replaceState(null, '', '/?id=event');
  localStorage.clear();
  // Without a stored id, both registering and removing return before any request.
  localStorage.setItem('nativeapp-RegistrationId', 'phone');
});

it('lets no slow registration overtake a later one, which knows the attendee', async () => {
  const [underWay, slowWay] = [Promise.withResolvers<void>(), Promise.withResolvers<void>()];
  const arrived: unknown[] = [];
  vi.stubGlobal('fetch', async (address: string) => {
    const tags = new URL(address, location.href).searchParams.get('tags');
    underWay.resolve();
    // Only the first registration, whose tags are just the event, is held back; one with more tags
    // could overtake it if the two ran side by side.
    if (tags === 'event') await slowWay.promise;
    arrived.push(tags);
    return new Response();
  });

  const first = registerDevice();
  await underWay.promise;
  addPushTag('ida');
  // Two calls wait behind the first, but only the last is still in turn when it ends. Three calls
  // thus make two requests.
  const later = [registerDevice(), registerDevice()];
  slowWay.resolve();
  await Promise.all([first, ...later]);
  expect(arrived).toEqual(['event', 'ida,event']);
});

it('says nothing of a missing network, and registers once there is one', async () => {
  // Promises keep running for real; only the retry timer stands still until it is advanced.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  let isOnline = false;
  useShell({ ...browserShell, isOnline: () => isOnline });
  const ask = vi.fn().mockRejectedValueOnce(new TypeError()).mockResolvedValue(new Response());
  vi.stubGlobal('fetch', ask);

  await registerDevice();
  expect(ask).not.toHaveBeenCalled();
  isOnline = true;
  // A minute spans several ten-second retry waits, so a try after the successful one would show up
  // as a third call.
  await vi.advanceTimersByTimeAsync(60_000);
  vi.useRealTimers();
  expect(ask).toHaveBeenCalledTimes(2); // the first request was lost
  expect(document.querySelector('dialog')).toBeNull();
});

it('drops what still waits when the attendee signs out, behind another registration or for the network', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  let isOnline = true;
  useShell({ ...browserShell, isOnline: () => isOnline });
  const slowWay = Promise.withResolvers<void>();
  const asked: string[] = [];
  vi.stubGlobal('fetch', async (address: string) => {
    asked.push(new URL(address, location.href).pathname.split('/').at(-1) ?? '');
    await slowWay.promise;
    return new Response();
  });

  const first = registerDevice();
  // The first request must be out before the sign-out, or it would be dropped as well and never
  // appear in the list.
  await expect.poll(() => asked).toEqual(['register']);
  const waiting = registerDevice();
  const signedOut = deleteDeviceRegistration();
  slowWay.resolve();
  await Promise.all([first, waiting, signedOut]);
  isOnline = false;
  // Offline, this sends nothing and sets a retry timer, which the removal after it has to clear.
  await registerDevice();
  await deleteDeviceRegistration();
  isOnline = true;
  await vi.advanceTimersByTimeAsync(60_000);
  vi.useRealTimers();
  // One removal for each sign-out, and no second `register` even after a minute online.
  expect(asked).toEqual(['register', 'removeregistration', 'removeregistration']);
});
