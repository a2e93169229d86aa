/*
 * Starts one platform with a tiny event and asks it over HTTP what an app would ask: sign-in,
 * blobs, own data and cloud tables. The helpers build on one another: action makes the REST
 * addresses, signIn posts the form, file unwraps a blob's Data, and published follows the short
 * link to the manifest and on to the configuration. Most tests share this platform and its state,
 * so the news changed midway stays changed afterwards. The cross-origin cases start platforms of
 * their own.
 */
import { webcrypto } from 'node:crypto';
import { afterAll, beforeAll, describe, expect, test } from 'vitest';
import type { LoginResponse, MobileAppConfiguration, MobileAppManifest, UserDetails } from '../src/core/records';
import { settings } from '../src/core/settings';
import type { CreateEvent } from './EventContent';
import { type Platform, startPlatform } from './startPlatform';

/**
 * Each call builds fresh objects, so a change published on one platform does not reach another.
 * News is open while agenda and leads need a login, and Ada's VisibleComponentIds names agenda
 * alone; the test of the keys rests on that difference.
 */
const smallEvent: CreateEvent = ({ origin }) => ({
  configuration: {
    MobileAppPreferences: { EventId: '12ab-34cd', ApplicationName: 'Small event', NavigationOption: 'List' },
    MobileAppComponents: [
      { Id: 'news', Type: 'News', Heading: 'News', ComponentDataField: 'NewsItems' },
      { Id: 'agenda', Type: 'Agenda', Heading: 'Agenda', ComponentDataField: 'Agendas', RequiresLogin: true },
      { Id: 'leads', Type: 'ScanLeads', Heading: 'Leads', ComponentDataField: 'Leads', RequiresLogin: true },
    ],
    UserDetails: null,
    WebApiUri: origin,
    TenantAlias: 'Demo',
  },
  componentData: { news: [{ Title: 'Doors open' }], agenda: [{ Title: 'Ärzte im Gespräch' }], leads: [] },
  attendees: [
    {
      ContactId: 'contact-1',
      DisplayName: 'Ada',
      FirstName: 'Ada',
      LastName: '',
      Organization: '',
      State: null,
      Country: '',
      PhotoUri: null,
    },
  ],
  dynamicDocument: () => null,
  accounts: [
    {
      email: 'ada@example.org',
      password: 'right',
      token: 'link-token',
      details: { Id: 'contact-1', FirstName: 'Ada', VisibleComponentIds: ['agenda'] },
      contactData: [{ componentId: 'agenda', name: 'MyAgendas', data: [{ Id: 'session-1' }] }],
    },
  ],
  appCode: 'SMALL#1',
  eventSlug: 'small-event',
  slug: 'app',
  picture: () => null,
});

let platform: Platform;
beforeAll(async () => {
  platform = await startPlatform({ event: smallEvent });
});
afterAll(() => platform.close());

/**
 * Both slugs must equal the event's, or the REST API answers 404 before it looks for the action.
 * An extra query has to begin with an ampersand.
 */
const action = (name: string, query = '') => `${platform.origin}/api/${name}?eventSlug=small-event&slug=app${query}`;

async function signIn(email: string, password: string): Promise<LoginResponse> {
  const reply = await fetch(action('Login/Login'), { method: 'POST', body: new URLSearchParams({ email, password }) });
  return (await reply.json()).data;
}

/**
 * Each call begins a session of its own, so a test that signs out leaves the other tests' sessions
 * alone.
 */
async function signedInAttendee(): Promise<UserDetails> {
  const { UserDetails } = await signIn('ada@example.org', 'right');
  if (!UserDetails) throw new Error('The sign-in was refused.');
  return UserDetails;
}

/**
 * Data is the content itself in an open blob, and base64 text for decrypted in an encrypted one.
 */
async function file<Data>(id: string | null | undefined): Promise<Data> {
  return (await (await fetch(`${platform.origin}/blobs/${id}`)).json()).Data;
}

async function published() {
  // The redirect must not be followed: the launch values, among them the manifest's id, stand in
  // the query of its location header.
  const opened = await fetch(platform.link, { redirect: 'manual' });
  const launch = new URL(opened.headers.get('location') ?? '').searchParams;
  const manifest = await file<MobileAppManifest>(launch.get('id'));
  return { manifest, configuration: await file<MobileAppConfiguration>(manifest.ConfigurationStorageId) };
}

describe('signing in', () => {
  test.each([
    ['ada@example.org', 'wrong'],
    ['nobody@example.org', 'right'],
  ])('refuses %s with password "%s"', async (email, password) => {
    expect(await signIn(email, password)).toMatchObject({
      UserDetails: null,
      ErrorMessage: 'Invalid username/password',
    });
  });

  test('opens the attendee’s own data until the sign-out', async () => {
    const { SessionId } = await signedInAttendee();
    const as = (session: string) => ({ headers: { authorization: `Bearer ${session}` } });
    const ownData = action('Component/GetContactSpecificComponentData');

    expect(await (await fetch(ownData, as(SessionId))).json()).toEqual({
      data: { ComponentData: [{ ComponentId: 'agenda', Name: 'MyAgendas', Data: '[{"Id":"session-1"}]' }] },
    });
    // One character more makes the third part of the id differ from the signature computed for the
    // first two, so no account is found.
    expect((await fetch(ownData, as(`${SessionId}0`))).status).toBe(401);
    await fetch(action('Login/LogOut'), as(SessionId));
    // The signature still fits here; the call is refused because the sign-out has recorded the
    // middle part of the id as ended.
    expect((await fetch(ownData, as(SessionId))).status).toBe(401);
  });

  test('gives the keys of what the attendee may see, and only those', async () => {
    const { ComponentKeys = [], AttendeesDataKey } = await signedInAttendee();
    const { manifest } = await published();

    // Leads needs a login too but is not among Ada's visible ids, and news is not encrypted, so
    // neither gets a key.
    expect(ComponentKeys.map((key) => key.ComponentId)).toEqual(['agenda']);
    const [agenda] = ComponentKeys;
    expect(await decrypted(await file(agenda?.DataStorageId), agenda?.Key)).toEqual([{ Title: 'Ärzte im Gespräch' }]);
    expect(await decrypted(await file(manifest.AttendeesStorageId), AttendeesDataKey?.Key)).toMatchObject([
      { DisplayName: 'Ada' },
    ]);
  });

  test('sends a login-only list for the attendee’s eyes only', async () => {
    const { SessionId, ComponentKeys = [] } = await signedInAttendee();
    const list = action('Component/GetMyAgendas', '&componentId=agenda&start=0&limit=50');
    const reply = await (await fetch(list, { headers: { authorization: `Bearer ${SessionId}` } })).json();
    // A login-only list comes as base64 text in Data at the top level, not in the usual data, and
    // opens with the same key as the component's blob.
    expect(await decrypted(reply.Data, ComponentKeys[0]?.Key)).toEqual([{ Id: 'session-1' }]);
  });
});

/** As the app does it, with the app's settings. */
async function decrypted(text: string, password = '') {
  const { subtle } = webcrypto;
  const bytes = new TextEncoder();
  const secret = await subtle.importKey('raw', bytes.encode(password), 'PBKDF2', false, ['deriveKey']);
  // Salt, rounds, hash and key length must equal those in encrypt: 1000 rounds and 128 bits here
  // are its KEY_ROUNDS of 1000 and KEY_BYTES of 16. The salt goes in as text although it looks
  // like hex; only the initialisation vector is decoded.
  const derivation = {
    name: 'PBKDF2',
    salt: bytes.encode(settings.DataSalt),
    iterations: 1000,
    hash: settings.DataKeyHash,
  };
  const key = await subtle.deriveKey(derivation, secret, { name: 'AES-CBC', length: 128 }, false, ['decrypt']);
  const iv = Buffer.from(settings.DataInitialisationVector, 'hex');
  const plain = await subtle.decrypt({ name: 'AES-CBC', iv }, key, Buffer.from(text, 'base64'));
  return JSON.parse(new TextDecoder().decode(plain));
}

test('a change renames the changed data, the configuration and nothing else', async () => {
  const before = await published();
  platform.publish((event) => {
    event.componentData.news = [{ Title: 'Doors are open' }];
  });
  const after = await published();

  const dataIds = ({ manifest }: typeof before) =>
    new Map(manifest.ComponentDataManifests.map((entry) => [entry.ComponentId, entry.DataStorageId]));
  const [old, current] = [dataIds(before), dataIds(after)];
  expect([...current.keys()].filter((id) => current.get(id) !== old.get(id))).toEqual(['news']);
  // Encryption draws nothing at random, so unchanged attendees give the same text and hence the
  // same file name.
  expect(after.manifest.AttendeesStorageId).toBe(before.manifest.AttendeesStorageId);
  expect(after.manifest.ConfigurationStorageId).not.toBe(before.manifest.ConfigurationStorageId);
  expect(after.configuration.MobileAppComponents[0]?.DataStorageId).toBe(current.get('news'));
  expect(await file(old.get('news'))).toEqual([{ Title: 'Doors open' }]);
  expect(await file(current.get('news'))).toEqual([{ Title: 'Doors are open' }]);
});

test('an attendee’s token opens its own cloud table only', async () => {
  const { TableStorageUri, ...tokens } = (await signedInAttendee()) as UserDetails & { FavoritesTableSasToken: string };
  const table = (name: string) => `${TableStorageUri}/${name}?${tokens.FavoritesTableSasToken}`;
  const row = { PartitionKey: 'contact-1', RowKey: 'session-1' };
  const headers = { 'content-type': 'application/json', accept: 'application/json;odata=nometadata' };
  const insert = (name: string) => fetch(table(name), { method: 'POST', headers, body: JSON.stringify(row) });

  // The table's name joins a prefix, the tenant alias Demo and the event id 12ab-34cd without its
  // hyphen. The same token must open this table and get 403 on the next.
  expect((await insert('favDemo12ab34cd')).status).toBe(201);
  expect((await insert('enDemo12ab34cd')).status).toBe(403);
  const found = await fetch(table('favDemo12ab34cd()'), { headers });
  expect((await found.json()).value).toEqual([expect.objectContaining(row)]);
  // A missing header parses to NaN and fails this comparison too. Pages of another origin can read
  // Date only when it is exposed, hence the check after it.
  expect(Date.parse(found.headers.get('date') ?? '')).toBeGreaterThan(Date.now() - 5000);
  expect(found.headers.get('access-control-expose-headers')).toContain('Date');
});

test.each([
  ['https://localhost', false, null],
  ['https://localhost', true, 'https://localhost'],
  ['capacitor://localhost', true, 'capacitor://localhost'],
  ['https://elsewhere.example', true, null],
])('a page from %s may ask it, if it lets phones in (%s): %s', async (origin, letsPhonesIn, allowed) => {
  // Whether phones are let in is chosen when a platform starts, so each case needs its own. The
  // reply's status does not matter here, only its header.
  const other = await startPlatform({ event: smallEvent, letsPhonesIn });
  const reply = await fetch(`${other.origin}/native/nativeapp/fetch?appCode=x`, { headers: { origin } });
  expect(reply.headers.get('access-control-allow-origin')).toBe(allowed);
  await other.close();
});
