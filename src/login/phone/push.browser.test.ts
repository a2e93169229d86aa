import { expect, it, vi } from 'vitest';
import { addPushTag } from '../../data/download/pushTags';
import { registerDevice } from './push';

it('lets no slow registration overtake a later one, which knows the attendee', async () => {
  history.replaceState(null, '', '/?id=event');
  localStorage.clear();
  localStorage.setItem('nativeapp-RegistrationId', 'phone');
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
