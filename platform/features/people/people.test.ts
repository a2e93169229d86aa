/*
 * Checks over HTTP what others can still see of attendees once these have changed their settings.
 * One platform serves all the tests, so a change made in one of them is still there in the next; a
 * test that depends on consent has to set it first. Each test signs in through signIn, whose get
 * and post then carry that attendee's session.
 */
import { afterAll, expect, test } from 'vitest';
import { componentIdOf } from '../../event/components';
import { startPlatform } from '../../startPlatform';
import { roomsFeature } from '../rooms/roomsFeature';
import { identityOf, readRoomToken } from '../rooms/roomTokens';

const platform = await startPlatform();
afterAll(() => platform.close());

async function signIn(email: string) {
  // Empty only while signing in. request reads the variable at each call, so later requests carry
  // the id that is assigned below.
  let session = '';
  function request(action: string, query: Record<string, string>, sent?: RequestInit) {
    const { eventSlug, slug } = platform.event;
    const address = `${platform.origin}/api/${action}?${new URLSearchParams({ eventSlug, slug, ...query })}`;
    return fetch(address, { ...sent, headers: { Authorization: `Bearer ${session}` } });
  }
  // get unwraps the data member of the answer, while post hands back the whole response, so that a
  // test can look at its status.
  const get = async (action: string, query: Record<string, string>) =>
    (await (await request(action, query)).json()).data;
  // A URLSearchParams body makes fetch send the form's content type by itself.
  const post = (action: string, form: Record<string, string>) =>
    request(action, {}, { method: 'POST', body: new URLSearchParams(form) });
  const { data } = await (await post('Login/Login', { email, password: 'canopy' })).json();
  session = data.UserDetails.SessionId;
  return { get, post, ...data };
}

test('a short name holds in the agenda of somebody who has a meeting with them', async () => {
  const ida = await signIn('ida@example.com');
  await ida.post('Component/UpdateContactSettings', { json: '{"consentGiven":false}' });
  // The agenda is part of the answer to the sign-in, so Mateo has to sign in after Ida's change to
  // get its effect.
  const [agenda] = (await signIn('mateo@example.com')).ComponentData;
  expect(agenda.ComponentId).toBe(componentIdOf('myAgenda'));
  // The quotes belong to the expected text: the name must end right after the initial.
  expect(agenda.Data).toContain('"Ida B"');
  expect(agenda.Data).not.toMatch(/bruun/i);
});

test('a short name holds in a video room, whatever the request says', async () => {
  const greta = await signIn('greta@example.com');
  await greta.post('Component/UpdateContactSettings', { json: '{"consentGiven":false}' });
  const { Id, LastName } = greta.UserDetails;
  // Admits Greta through the feature's state, without a request, so that the test is only about
  // the name in her token.
  platform.stateOf(roomsFeature).admit('loft', Id);
  // Asks for the full last name on purpose. The token has to carry the first name and one letter
  // all the same.
  const json = JSON.stringify({ roomId: 'loft', displayName: `Greta ${LastName}` });
  const { roomToken } = await greta.get('Component/GetMeetingHubRoomToken', { json });
  expect(readRoomToken(roomToken)?.identity).toBe(identityOf({ contactId: Id, name: `Greta ${LastName[0]}` }));
});

test('what is published of companies holds nothing of staff who have withdrawn, and of others what they share', async () => {
  const greta = await signIn('greta@example.com');
  const { Id, PhotoUri } = greta.UserDetails;
  const companies = async () => {
    // The link redirects, and the final address names the manifest in its id. Each call starts
    // from the link again, because a change of settings publishes anew.
    const { id } = Object.fromEntries(new URL((await fetch(platform.link)).url).searchParams);
    const read = async (name: unknown) => (await fetch(`${platform.origin}/blobs/${name}`)).json();
    const manifests: { ComponentId: string; DataStorageId: string }[] = (await read(id)).Data.ComponentDataManifests;
    const names = [componentIdOf('exhibition'), componentIdOf('partners'), componentIdOf('programme')];
    const files = manifests.filter(({ ComponentId }) => names.includes(ComponentId));
    return JSON.stringify(await Promise.all(files.map(({ DataStorageId }) => read(DataStorageId))));
  };
  // Consent has to be given again here, as the test before has withdrawn it on the same platform.
  await greta.post('Component/UpdateContactSettings', { json: '{"consentGiven":true,"sharePhoto":false}' });
  expect(await companies()).toContain('"FirstName":"Greta"');
  expect(await companies()).not.toContain(PhotoUri);
  await greta.post('Component/UpdateContactSettings', { json: '{"consentGiven":false}' });
  expect(await companies()).not.toContain('"FirstName":"Greta"');
  // The brace right after the id proves that no other member is left in her entry.
  expect(await companies()).toContain(`{"Id":"${Id}"}`);
});

test('what is no picture, or no settings, is refused', async () => {
  const { post } = await signIn('greta@example.com');
  // These crop values are readable, so the first refusal is about the picture. The second is about
  // 'null', which is valid JSON but no record.
  const cropData = JSON.stringify({ CropImageParams: { X1: 0, X2: 300, Y1: 0, Y2: 300 } });
  expect((await post('Component/UpdatePhoto', { dataUri: 'data:image/png;base64,AAAA', cropData })).status).toBe(400);
  expect((await post('Component/UpdateContactSettings', { json: 'null' })).status).toBe(400);
});
