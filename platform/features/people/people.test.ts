import { afterAll, expect, test } from 'vitest';
import { componentIdOf } from '../../event/components';
import { startPlatform } from '../../startPlatform';

const platform = await startPlatform();
afterAll(() => platform.close());

async function signIn(email: string) {
  let session = '';
  async function post(action: string, form: Record<string, string>) {
    const { eventSlug, slug } = platform.event;
    const address = `${platform.origin}/api/${action}?${new URLSearchParams({ eventSlug, slug })}`;
    return fetch(address, {
      method: 'POST',
      headers: { Authorization: `Bearer ${session}` },
      body: new URLSearchParams(form),
    });
  }
  const { data } = await (await post('Login/Login', { email, password: 'canopy' })).json();
  session = data.UserDetails.SessionId;
  return { post, ...data };
}

test('a short name holds in the agenda of somebody who has a meeting with them', async () => {
  const ida = await signIn('ida@example.com');
  await ida.post('Component/UpdateContactSettings', { json: '{"consentGiven":false}' });
  const [agenda] = (await signIn('mateo@example.com')).ComponentData;
  expect(agenda.ComponentId).toBe(componentIdOf('myAgenda'));
  expect(agenda.Data).toContain('"Ida B"');
  expect(agenda.Data).not.toMatch(/bruun/i);
});

test('what is no picture, or no settings, is refused', async () => {
  const { post } = await signIn('greta@example.com');
  const cropData = JSON.stringify({ CropImageParams: { X1: 0, X2: 300, Y1: 0, Y2: 300 } });
  expect((await post('Component/UpdatePhoto', { dataUri: 'data:image/png;base64,AAAA', cropData })).status).toBe(400);
  expect((await post('Component/UpdateContactSettings', { json: 'null' })).status).toBe(400);
});
