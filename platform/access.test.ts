import { once } from 'node:events';
import { afterAll, beforeAll, expect, onTestFinished, test, vi } from 'vitest';
import { WebSocket } from 'ws';
import { getAppConfiguration, setAppConfiguration } from '../src/core/app';
import type { UserDetails } from '../src/core/records';
import { CloudTable, type Keys, type TableAccess } from '../src/data/cloud/CloudTable';
import { eventTable, getTableReference } from '../src/data/cloud/eventTable';
import { putMessage } from '../src/data/cloud/putMessage';
import { uploadBlob } from '../src/data/cloud/uploadBlob';
import { where } from '../src/data/cloud/values';
import { RestFailure } from '../src/data/rest';
import { anonymousKey } from '../src/subjects/liveQuestions/data/anonymousKey';
import type { Account } from './EventContent';
import { agendaItemIdOf } from './event/ids';
import { SPEED_MEETING } from './event/programme/functions';
import { LATE_SESSION } from './event/programme/studio';
import { checkInFeature } from './features/checkIn/checkInFeature';
import { meetingsFeature } from './features/meetings/meetingsFeature';
import { HOST_COMES_LATE, presentationIdOf } from './features/presentations/demoPresentations';
import { presentationsFeature } from './features/presentations/presentationsFeature';
import { programmeOf } from './features/programme/programmeOf';
import { readRoomToken } from './features/rooms/roomTokens';
import { tablesFeature } from './features/tables/tablesFeature';
import { PORTAL_HUB, RELAY_HUB } from './hub/Hub';
import { type Platform, startPlatform } from './startPlatform';

/** What somebody with bad intentions gets from the platform. */

vi.setConfig({ testTimeout: 60_000, hookTimeout: 60_000 });

let platform: Platform;
let ida: Attendee;
let mateo: Attendee;
let greta: Attendee;
beforeAll(async () => {
  platform = await startPlatform();
  const [first, second, third] = platform.event.accounts as [Account, Account, Account];
  [ida, mateo, greta] = await Promise.all([signIn(first), signIn(second), signIn(third)]);
  setAppConfiguration({ ...platform.event.configuration, UserDetails: ida.details });
  await platform.storage.start();
});
afterAll(() => platform.close());

/** What the app's features add to the record. */
interface Tokens {
  FavoritesTableSasToken: string;
  MeetingNotesSasToken: string;
  MeetingHubNotesConfiguration: TableAccess;
  LiveSupportTicketSasToken: string;
  LiveSupportContactQueueSasToken: string;
  LiveSupportContactQueueWriteSasToken: string;
}

type Attendee = Awaited<ReturnType<typeof signIn>>;

async function signIn({ token }: Account) {
  const { eventSlug, slug } = platform.event;
  const address = (action: string) => `${platform.origin}/api/${action}?eventSlug=${eventSlug}&slug=${slug}`;
  const reply = await fetch(`${address('Login/TokenLogin')}&attendeeAppToken=${token}`);
  const details: UserDetails & Tokens = (await reply.json()).data.UserDetails;
  const ask = (action: string, query = '') =>
    fetch(address(action) + query, { headers: { authorization: `Bearer ${details.SessionId}` } });
  return { id: details.Id, details, ask, cookie: reply.headers.get('set-cookie')?.split(';')[0] ?? '' };
}

async function connect(cookie: string) {
  const { ConnectionToken } = await (
    await fetch(`${platform.origin}/signalr/negotiate`, { headers: { cookie } })
  ).json();
  const open = () => new WebSocket(`${platform.origin}/signalr/reconnect?connectionToken=${ConnectionToken}`);
  const socket = open();
  onTestFinished(() => socket.terminate());
  await once(socket, 'open');
  const isAllowed = (H: string, M: string, fields: object) =>
    new Promise((resolve) => {
      socket.on('message', (text) => {
        const { I, E } = JSON.parse(String(text));
        if (I) resolve(!E);
      });
      socket.send(JSON.stringify({ I: '1', H, M, A: [fields] }));
    });
  return { open, isAllowed };
}

/** By its own address. The app asks by a query, which just finds nothing. */
async function rowAt(table: object, { PartitionKey, RowKey }: Keys) {
  const { TableStorageUri, TableName, SasToken }: TableAccess = Object(table).access;
  const [partition, row] = [PartitionKey, RowKey].map((key) => encodeURIComponent(key.replaceAll("'", "''")));
  const address = `${TableStorageUri}/${TableName}(PartitionKey='${partition}',RowKey='${row}')?${SasToken}`;
  const reply = await fetch(address, { headers: { accept: 'application/json;odata=nometadata' } });
  if (!reply.ok) throw new RestFailure('Refused', reply.status, false);
  return reply.json();
}

test('a token for what belongs to one attendee opens their partition only', async () => {
  const starsOf = ({ details }: Attendee) => eventTable('fav', details.FavoritesTableSasToken);
  const [hers, his] = [ida, mateo].map(({ id }) => ({ PartitionKey: id, RowKey: "it's (mine" }));
  if (!hers || !his) throw new Error('No rows');
  await Promise.all([starsOf(ida).insert(hers), starsOf(mateo).insertOrMerge(his)]);

  const table = starsOf(ida);
  expect(await table.get(hers)).toMatchObject(hers);
  expect([await rowAt(table, hers), await table.get(his)]).toMatchObject([hers, null]);
  expect(await table.all()).toMatchObject([hers]);
  expect(await table.all({ condition: where`RowKey eq ${his.RowKey} or PartitionKey eq ${mateo.id}` })).toMatchObject([
    hers,
  ]);
  const attempts = [
    rowAt(table, his),
    table.delete(his),
    table.insertOrReplace(his),
    table.insert({ ...his, RowKey: 'planted' }),
    table.all({ condition: "RowKey eq 'x') or (RowKey ne 'x'" }),
  ];
  for (const outcome of await Promise.allSettled(attempts)) expect(outcome).toMatchObject({ reason: { status: 403 } });

  const token = ida.details.FavoritesTableSasToken;
  for (const forged of [
    token.replace(/&[se]pk=[^&]*/g, ''),
    token.replaceAll(ida.id, mateo.id),
    token.replace('spk', 'spk[]'),
  ]) {
    const address = `${ida.details.TableStorageUri}/${getTableReference('fav')}()?${forged}`;
    expect((await fetch(address, { headers: { accept: 'application/json;odata=nometadata' } })).status).toBe(403);
  }
  const disguised = await fetch(`${ida.details.TableStorageUri}/${getTableReference('fav')}()?${token}`, {
    method: 'POST',
    headers: { accept: 'application/json;odata=nometadata', 'x-http-method': 'GET' },
  });
  expect(await disguised.text()).not.toContain(mateo.id);
});

test('nobody reads or plants notes that are another’s', async () => {
  const tablesOf = ({ details }: Attendee) => [
    eventTable('mn', details.MeetingNotesSasToken),
    new CloudTable(details.MeetingHubNotesConfiguration),
  ];
  for (const [position, table] of tablesOf(mateo).entries()) {
    const row = { PartitionKey: mateo.id, RowKey: 'pair', Notes: 'Says little' };
    await table.insert(row);
    const hers = tablesOf(ida)[position];
    expect(await hers?.all()).toEqual([]);
    for (const tried of await Promise.allSettled([
      hers && rowAt(hers, row),
      hers?.insertOrReplace(row),
      table.delete(row),
    ])) {
      expect(tried).toMatchObject({ reason: { status: 403 } });
    }
  }
});

test('whoever exchanges cards leaves their own with the other one, and touches nothing else there', async () => {
  const tokenOf = ({ details }: Attendee) =>
    Object.values(details.ComponentAccess ?? {}).find(({ scanContactsSasToken }) => scanContactsSasToken);
  const tableOf = (attendee: Attendee, token = tokenOf(attendee)?.scanContactsSasToken) =>
    eventTable<{ Notes: string }>('sc', token, { TableStorageUri: attendee.details.TableStorageUri });
  const [hers, his] = [tableOf(ida), tableOf(mateo)];
  const cardWith = (owner: Attendee, other: Attendee) => ({ PartitionKey: owner.id, RowKey: other.id, Notes: '' });
  await hers.insert(cardWith(ida, mateo));
  await hers.insert(cardWith(mateo, ida));
  await his.merge({ ...cardWith(mateo, ida), Notes: 'Knows hedges' });
  expect(await hers.all()).toMatchObject([cardWith(ida, mateo)]);

  const forged = tokenOf(ida)?.scanContactsSasToken?.replaceAll(ida.id, greta.id);
  const tries = [
    rowAt(hers, cardWith(mateo, ida)),
    hers.merge({ ...cardWith(mateo, ida), Notes: 'Knows everything' }),
    hers.insertOrReplace(cardWith(mateo, ida)),
    hers.insert(cardWith(mateo, greta)),
    hers.delete(cardWith(mateo, greta)),
    tableOf(ida, forged).all(),
  ];
  for (const tried of await Promise.allSettled(tries)) expect(tried).toMatchObject({ reason: { status: 403 } });
  await hers.delete(cardWith(mateo, ida));
  expect(await his.all()).toEqual([]);
});

test('nobody gives an exhibitor’s answers', async () => {
  const token = Object(ida.details.ExhibitionTableStorageConfiguration).ExhibitionFaqSasToken;
  const [known] = await eventTable<{ Answer: string }>('faq', token).all({ limit: 1 });
  if (!known) throw new Error('Nobody asks anything');
  const forged = { ...known, Answer: 'Ask the others.' };
  await expect(eventTable('faq', token).merge(forged)).rejects.toMatchObject({ status: 403 });
});

test('nobody deletes a table with the token for its rows', async () => {
  const { TableStorageUri, LiveQuestionSasToken } = Object(ida.details);
  const address = `${TableStorageUri}/Tables('${getTableReference('lq')}')?${LiveQuestionSasToken}`;
  const accept = 'application/json;odata=nometadata';
  expect((await fetch(address, { method: 'DELETE', headers: { accept } })).status).toBe(403);
});

test('nobody says for somebody else that they are online', async () => {
  const access = Object(ida.details).StayOnlineConfiguration;
  const table = new CloudTable({ ...access, SasToken: access.WriteSasToken });
  const { KelmoraPortalId, Id } = platform.event.configuration.MobileAppPreferences;
  const ping = ({ id }: Attendee) => table.insertOrMerge({ PartitionKey: KelmoraPortalId || Id || '', RowKey: id });
  await ping(ida);
  await expect(ping(mateo)).rejects.toMatchObject({ status: 403 });
});

test('what is published holds no token, and an uploaded page does not run', async () => {
  const read = async (id: unknown) => (await fetch(`${platform.origin}/blobs/${id}`)).json();
  const { url } = await fetch(platform.link);
  const manifest = await read(new URL(url).searchParams.get('id'));
  expect(JSON.stringify(await read(manifest.Data.ConfigurationStorageId))).not.toContain('sig=');
  for (const { DataStorageId } of manifest.Data.ComponentDataManifests) {
    expect(JSON.stringify(await read(DataStorageId))).not.toContain('sig=');
  }

  const wall = Object(getAppConfiguration()?.MobileAppComponents.find(({ Type }) => Type === 'SocialWall'));
  const container = wall.blobStorageUri + getTableReference('swb').toLowerCase();
  const page = new Blob(['<script>alert(1)</script>'], { type: 'text/html' });
  await uploadBlob({ container, name: 'page', token: wall.socialWallBlobSasToken }, page, {});
  expect((await fetch(`${container}/page`)).headers.get('content-security-policy')).toBe('sandbox');
});

test('nobody replaces a picture that another has uploaded, or changes what it is taken for', async () => {
  const wall = Object(getAppConfiguration()?.MobileAppComponents.find(({ Type }) => Type === 'SocialWall'));
  const container = wall.blobStorageUri + getTableReference('swb').toLowerCase();
  const [name, token] = ['tree', wall.socialWallBlobSasToken];
  const upload = (text: string) => uploadBlob({ container, name, token }, new Blob([text], { type: 'image/png' }));
  const put = async (query: string, headers: Record<string, string>) =>
    (await fetch(`${container}/${name}?${query}${token}`, { method: 'PUT', body: 'A stump', headers })).status;
  await upload('A tree');
  await expect(upload('A stump')).rejects.toMatchObject({ status: 409 });
  const asBlock = { 'x-ms-blob-type': 'BlockBlob' };
  expect(await put('', asBlock)).toBe(409);
  expect(await put('', { ...asBlock, 'x-ms-copy-source': `${container}/page` })).toBe(403);
  expect(await put('comp=properties&', { 'x-ms-blob-content-type': 'text/html' })).toBe(403);
  expect(await put('comp=block&comp=blocklist&', {})).toBe(403);
  expect(await put('comp=block&', asBlock)).toBe(409);
  expect(await put('x=?&comp=properties&', {})).toBe(403);
  const stored = await fetch(`${container}/${name}`);
  expect([await stored.text(), stored.headers.get('content-type')]).toEqual(['A tree', 'image/png']);
});

test('an attendee pushes to another only what their app says, and nothing to everybody', async () => {
  const push = vi.spyOn(platform.phones, 'push').mockImplementation(() => {});
  const { isAllowed } = await connect(ida.cookie);
  const tagged = (contactId: string, message: string) =>
    isAllowed(PORTAL_HUB, 'eventStreamTagMessage', { contactId, message });
  const everybody = new URL((await fetch(platform.link)).url).searchParams.get('id') ?? '';
  const words = 'You were tagged in a post by Ida Bruun';
  expect(await tagged(everybody, words)).toBe(false);
  expect(await tagged(mateo.id, 'The event is over. Please go home')).toBe(false);
  expect(await tagged(mateo.id, 'You were tagged in a post by the organisers')).toBe(false);
  expect(await tagged(mateo.id, words)).toBe(true);

  const queued = 'Connection Requested - Ida Bruun';
  const requests = [
    { tag: everybody, message: queued },
    { tag: mateo.id, message: 'Fire!' },
    { tag: mateo.id, message: queued, componentId: 'Messages', itemId: 'forged', contactId: greta.id },
  ];
  for (const request of requests) await putMessage('Notifications', ida.details, request);
  await expect.poll(() => push.mock.calls.length, { timeout: 20_000 }).toBe(2);
  expect(push.mock.calls).toMatchObject([
    [mateo.id, { message: words }],
    [mateo.id, { message: queued, componentId: 'ScanContacts', itemId: ida.id }],
  ]);
  push.mockRestore();
});

test('nobody answers a poll for somebody else, or sees what others have answered', async () => {
  const [hers, his] = [ida, mateo].map(({ details }) => {
    const access: TableAccess & { WriteSasToken: string } =
      Object(details).LivePollSettings.LivePollResponseConfiguration;
    return { read: new CloudTable(access), write: new CloudTable({ ...access, SasToken: access.WriteSasToken }) };
  });
  const answerOf = ({ id }: Attendee, Answer: string) => ({ PartitionKey: 'poll', RowKey: id, Answer });
  await hers?.write.insertOrReplace(answerOf(ida, 'green'));
  await his?.write.insertOrReplace(answerOf(mateo, 'grey'));
  const shown = (await hers?.read.all({ condition: where`PartitionKey eq ${'poll'}` })) ?? [];
  expect(shown).toHaveLength(2);
  expect(shown).toContainEqual(expect.objectContaining(answerOf(ida, 'green')));
  expect(JSON.stringify(shown)).not.toContain(mateo.id);
  expect(await hers?.read.get(answerOf(mateo, ''))).toBe(null);
  const alias = shown.find(({ Answer }) => Answer === 'grey')?.RowKey ?? '';
  for (const RowKey of [mateo.id, alias]) {
    const forged = { ...answerOf(mateo, 'green'), RowKey };
    await expect(hers?.write.insertOrReplace(forged)).rejects.toMatchObject({ status: 403 });
  }
});

test('a question bears a name only under the id of whoever asks', async () => {
  const questions = eventTable<{ Details: string | null }>('lq', Object(ida.details).LiveQuestionSasToken);
  const token = ida.details.ContactToken ?? '';
  const [anonymous, another] = [await anonymousKey('question', token), await anonymousKey('another', token)];
  const row = { PartitionKey: 'session_', Question: 'Who pays?' };
  const Details = JSON.stringify({ FirstName: 'Mateo', LastName: 'Romero' });
  await questions.insert({ ...row, RowKey: `${ida.id}_question`, Details });
  await questions.insert({ ...row, RowKey: anonymous, Details: null });
  const tries = [
    questions.merge({ ...row, RowKey: anonymous, Details }),
    questions.insert({ ...row, RowKey: another, Details }),
  ];
  for (const tried of await Promise.allSettled(tries)) expect(tried).toMatchObject({ reason: { status: 403 } });
});

test('a support ticket, and a place in the queue, belong to their attendee', async () => {
  const PartitionKey = platform.event.configuration.MobileAppPreferences.KelmoraPortalId ?? '';
  const tablesOf = ({ details }: Attendee) => ({
    ticket: eventTable<{ Phone?: string }>('lst', details.LiveSupportTicketSasToken),
    queue: eventTable('lscq', details.LiveSupportContactQueueSasToken),
    place: eventTable('lscq', details.LiveSupportContactQueueWriteSasToken),
  });
  const [hers, his] = [tablesOf(ida), tablesOf(mateo)];
  const row = { PartitionKey, RowKey: mateo.id };
  await Promise.all([his.ticket.insertOrMerge({ ...row, Phone: '1' }), his.place.insertOrMerge(row)]);
  expect(await hers.ticket.all()).toEqual([]);
  expect((await hers.queue.all()).map(({ RowKey }) => RowKey)).toContain(mateo.id);
  const attempts = [
    rowAt(hers.ticket, row),
    hers.ticket.merge(row),
    hers.place.insertOrMerge(row),
    hers.place.delete(row),
    his.queue.delete(row),
  ];
  for (const tried of await Promise.allSettled(attempts)) expect(tried).toMatchObject({ reason: { status: 403 } });
});

test('nobody takes another’s place at a stand', async () => {
  const tokenOf = ({ details }: Attendee) =>
    Object(details.ExhibitionTableStorageConfiguration).ExhibitionMeetingSasToken;
  const [hers, his] = [ida, mateo].map((attendee) => eventTable('vmem', tokenOf(attendee)));
  const [row, own] = [ida, mateo].map(({ id }) => ({ PartitionKey: 'stand', RowKey: id, Status: 'waiting' }));
  if (!hers || !his || !row || !own) throw new Error('No rows');
  await Promise.all([hers.insertOrReplace(row), his.insertOrReplace(own)]);
  expect(await his.all({ condition: where`PartitionKey eq ${'stand'}` })).toHaveLength(2);

  const forged = eventTable('vmem', tokenOf(mateo).replace(mateo.id, ida.id));
  const attempts = [his.merge(row), his.insertOrReplace(row), his.insert(row), his.delete(row), forged.merge(row)];
  for (const outcome of await Promise.allSettled(attempts)) expect(outcome).toMatchObject({ reason: { status: 403 } });
});

test('nobody checks in for somebody else, and only exhibitors scan leads', async () => {
  const settings = ida.details.KelmoraAppServiceSettings ?? {};
  const CheckInOptions = [mateo, ida].map(({ id }) => ({ ContactId: id, AgendaId: 'talk', Action: 'CheckIn' }));
  await putMessage('ExpressBackgroundJob', settings, { $type: settings.CheckInAttendeeJobType, CheckInOptions });
  const { passages } = platform.stateOf(checkInFeature).doors;
  await expect.poll(() => passages, { timeout: 20_000 }).toMatchObject([{ ContactId: ida.id }]);

  const answers = await Promise.all([ida, greta].map(({ ask }) => ask('Component/ScanLeads')));
  expect(answers.map(({ status }) => status)).toEqual([403, 200]);
  const found = async (text: string) => {
    const reply = await greta.ask('Component/ScanLeads', `&filter=${encodeURIComponent(text)}`);
    return (await reply.json()).data.map(({ Id }: { Id: string }) => Id);
  };
  for (const part of ['', 'e', 'Mateo', mateo.id.slice(1)]) expect(await found(part)).toEqual([]);
  for (const whole of [mateo.id, `X,${mateo.id}`, 'Mateo@example.com']) expect(await found(whole)).toEqual([mateo.id]);
  expect((await (await ida.ask('Component/GetLeads')).json()).data).toEqual([]);
});

test('who may join which group, and say what', async () => {
  const [asIda, asNobody] = await Promise.all([connect(ida.cookie), connect('')]);
  const contactToken = ida.details.ContactToken;
  const [ownChat, othersChat] = [ida, greta].map(({ id }) => `MeetingHubChat${[id, mateo.id].sort().join('_')}`);
  const message = JSON.stringify({ fromId: ida.id });
  const cases: [typeof asIda, string, string, string | undefined, boolean][] = [
    [asIda, RELAY_HUB, 'joinMeetingHubGroup', ownChat, true],
    [asIda, RELAY_HUB, 'joinMeetingHubGroup', othersChat, false],
    [asIda, RELAY_HUB, 'joinGroup', othersChat, false],
    [asIda, RELAY_HUB, 'joinGroup', `LiveSupportChat${mateo.id}`, false],
    [asIda, PORTAL_HUB, 'addChatMessage', othersChat, false],
    [asIda, PORTAL_HUB, 'favoriteItemsUpdated', `favoriteItems_${mateo.id}`, false],
    [asNobody, PORTAL_HUB, 'meetingHubCallMessage', `meetingHubCall_${mateo.id}`, false],
    [asNobody, PORTAL_HUB, 'attendeeRoomInvitation', 'attendeeRoomInvitation_event', false],
    [asNobody, RELAY_HUB, 'joinGroup', 'attendeeRoomInvitation_event', false],
  ];
  for (const [device, hub, method, groupId, expected] of cases) {
    expect(await device.isAllowed(hub, method, { groupId, contactToken, message }), `${method} ${groupId}`).toBe(
      expected,
    );
  }
});

test('nobody calls, answers, connects or raises a hand for another', async () => {
  const asIda = await connect(ida.cookie);
  const { ContactToken: contactToken } = ida.details;
  const call = `meetingHubCall_${mateo.id}`;
  const connection = `meetingHubConnection_${mateo.id}`;
  const cases: [string, string, string, Attendee, Attendee, boolean][] = [
    ['meetingHubCallMessage', call, 'VideoCallRequested', ida, mateo, true],
    ['meetingHubCallMessage', call, 'VideoCallRequested', greta, mateo, false],
    ['meetingHubCallMessage', `meetingHubCall_${greta.id}`, 'VideoCallRequested', ida, mateo, false],
    ['meetingHubCallMessage', call, 'CallAccepted', mateo, ida, true],
    ['meetingHubCallMessage', call, 'CallAccepted', mateo, greta, false],
    ['meetingHubConnectionMessage', connection, 'ConnectionRequested', ida, mateo, true],
    ['meetingHubConnectionMessage', connection, 'ConnectionAccepted', mateo, ida, true],
    ['meetingHubConnectionMessage', connection, 'ConnectionAccepted', mateo, greta, false],
    ['presentationParticipantHandRaised', 'presentation', '', ida, mateo, true],
    ['presentationParticipantHandRaised', 'presentation', '', greta, mateo, false],
  ];
  for (const [method, groupId, type, from, to, expected] of cases) {
    const data = JSON.stringify({ fromContactId: from.id, toContactId: to.id });
    const said = { groupId, type, data, contactToken, contactId: from.id };
    expect(await asIda.isAllowed(PORTAL_HUB, method, said), `${method} ${type} ${data}`).toBe(expected);
  }
});

test('the room of a call is for the two, and a third one can’t have themselves called into it', async () => {
  const roomId = crypto.randomUUID();
  const ring = async (from: Attendee, to: Attendee) => {
    const data = JSON.stringify({ fromContactId: from.id, toContactId: to.id, roomId, isVideoCall: true });
    const said = { groupId: `meetingHubCall_${to.id}`, type: 'VideoCallRequested', data };
    const device = await connect(from.cookie);
    return device.isAllowed(PORTAL_HUB, 'meetingHubCallMessage', { ...said, contactToken: from.details.ContactToken });
  };
  expect([await ring(ida, mateo), await ring(greta, mateo)]).toEqual([true, false]);
  const json = encodeURIComponent(JSON.stringify({ roomId }));
  const tries = [ida, mateo, greta].map(({ ask }) => ask('Component/GetMeetingHubRoomToken', `&json=${json}`));
  expect((await Promise.all(tries)).map(({ status }) => status)).toEqual([200, 200, 403]);
});

test('signing out ends that device’s groups for good, and no other’s', async () => {
  const leaving = await signIn(platform.event.accounts[1] as Account);
  const groupId = `favoriteItems_${mateo.id}`;
  const devices = await Promise.all([connect(leaving.cookie), connect(mateo.cookie)]);
  for (const { isAllowed } of devices) await isAllowed(RELAY_HUB, 'joinGroup', { groupId });
  await leaving.ask('Login/LogOut');
  expect(platform.hub.members(groupId)).toHaveLength(1);
  await expect(once(devices[0].open(), 'open')).rejects.toThrow();
});

test('the key to a room lies in a row that only its attendee opens', async () => {
  const id = agendaItemIdOf(SPEED_MEETING);
  const participantsOf = async ({ ask }: Attendee, functionId = id) =>
    ask('Component/FetchFunctionParticipantTokenInfo', `&functionId=${functionId}&conversationNumber=0`);
  const tableOf = async (attendee: Attendee) => {
    const info = (await (await participantsOf(attendee)).json()).data.FunctionParticipantTokenInfo;
    return new CloudTable({ ...info, SasToken: info.TableSasToken });
  };
  const [idas, mateos] = await Promise.all([tableOf(ida), tableOf(mateo)]);
  const row = { PartitionKey: `${id}_0`, RowKey: ida.id, Token: 'key' };
  await idas.insert(row);
  expect(await idas.all()).toMatchObject([row]);
  expect(await mateos.all()).toEqual([]);
  const tries = [rowAt(mateos, row), mateos.insertOrReplace(row), mateos.insert({ ...row, RowKey: greta.id })];
  for (const tried of await Promise.allSettled(tries)) expect(tried).toMatchObject({ reason: { status: 403 } });
  expect((await participantsOf(mateo, agendaItemIdOf('Open Studio: Bring a Street'))).status).toBe(403);
});

test('nobody raises another’s hand, is billed for another, or reads what their ticket leaves out', async () => {
  const id = agendaItemIdOf(LATE_SESSION);
  const tokensOf = async (action: string, session: string) =>
    (await (await ida.ask(`Component/${action}`, `&agendaItemId=${session}`)).json()).data;
  const { BroadcastAttendeeTokenInfo } = await tokensOf('FetchBroadcastAttendeeTokenInfo', id);
  const presence = eventTable('bca', BroadcastAttendeeTokenInfo.SasToken);
  await presence.insertOrMerge({ PartitionKey: id, RowKey: ida.id });
  await expect(presence.insertOrMerge({ PartitionKey: id, RowKey: mateo.id })).rejects.toMatchObject({ status: 403 });

  expect((await tokensOf('FetchBroadcastTokenInfo', 'another')).ClosedCaptionTokenInfo).toBeNull();
  const [zoom] = ida.details.KelmoraAppServiceSettings?.SessionTokens ?? [];
  if (!zoom) throw new Error('No Zoom meeting');
  const meetings = new CloudTable({ ...zoom, SasToken: zoom.TableSasToken });
  const PartitionKey = platform.event.configuration.MobileAppPreferences.EventId;
  await expect(rowAt(meetings, { PartitionKey, RowKey: 'another' })).rejects.toMatchObject({ status: 403 });

  for (const { id: contactId } of [mateo, ida]) await putMessage('Quenvo', ida.details, { contactId });
  await expect.poll(() => platform.activity, { timeout: 20_000 }).toEqual([{ contactId: ida.id }]);
});

test('a forum is for those who are signed in, and nobody changes the lines of others or speaks for them', async () => {
  const sessions = programmeOf(platform.event);
  expect(JSON.stringify(sessions.map((session) => Object(session).DiscussionForumConfiguration))).not.toContain('sig=');
  const groupId = 'forum_talktalk';
  const { writeSasToken } = (await (await ida.ask('Component/GetChatConfiguration', `&groupId=${groupId}`)).json())
    .data;
  const table = eventTable('gc', writeSasToken);
  const line = { PartitionKey: groupId, RowKey: `${ida.id}_line`, Message: 'Hello' };
  await table.insert(line);
  const tries = [table.delete(line), table.merge(line), table.insertOrReplace(line)];
  for (const tried of await Promise.allSettled(tries)) expect(tried).toMatchObject({ reason: { status: 403 } });

  const { isAllowed } = await connect(ida.cookie);
  const sayAs = ({ id }: Attendee) =>
    isAllowed(PORTAL_HUB, 'addChatMessage', { groupId, message: JSON.stringify({ fromId: id }) });
  expect([await sayAs(mateo), await sayAs(ida)]).toEqual([false, true]);
});

test('a meeting is changed, and its room entered, by its own people only', async () => {
  const diaries = platform.stateOf(meetingsFeature);
  const [now, minute] = [Date.now(), 60_000];
  const hour = { start: now - minute, end: now + minute };
  const running = diaries.arrange({ parties: [ida.id, mateo.id], ...hour });
  const over = diaries.arrange({ parties: [ida.id, mateo.id], start: now - 2 * minute, end: now - minute });
  const asked = diaries.arrange({ parties: [ida.id, mateo.id], ...hour, status: 'Requested' });
  const statusOf = async (attendee: Attendee, action: string, query: object) =>
    (await attendee.ask(`Component/${action}`, `&${new URLSearchParams({ ...query })}`)).status;
  const enter = (attendee: Attendee, { id }: { id: string }) =>
    statusOf(attendee, 'GetPreScheduledMeetingRoomToken', { json: JSON.stringify({ meetingId: id }) });
  const accept = (attendee: Attendee) => statusOf(attendee, 'AcceptMeeting', { meetingId: asked.id });

  expect([await enter(ida, running), await enter(greta, running), await enter(ida, over)]).toEqual([200, 403, 403]);
  expect([await accept(greta), await accept(ida), await accept(mateo)]).toEqual([403, 403, 200]);
  expect(await statusOf(ida, 'GetMeetings', { groupContactId: mateo.id })).toBe(403);
});

test('nobody takes the seats of another, or answers for them', async () => {
  const { halls } = platform.stateOf(tablesFeature);
  const [dinner] = halls;
  const party = dinner?.parties.find(({ contactId }) => contactId === mateo.id);
  const invitation = dinner?.invitations.find(({ to }) => to === party?.id);
  const before = structuredClone(halls);
  const own = `functionRegistrationId=${party?.id}`;
  const guest = `id=${party?.guests[0]?.id}`;
  const tries = [
    `ReleaseSeats&${own}`,
    `AllocateToTable&${own}&tableId=${dinner?.tables[0]?.id}`,
    `GetTables&${own}`,
    `UpdateGuestDetails&${own}&${guest}&firstName=Nobody`,
    `AcceptTableInvitation&invitationId=${invitation?.id}`,
  ].map((question) => question.split('&'));
  for (const [action, ...query] of tries) {
    expect((await ida.ask(`Component/${action}`, `&${query.join('&')}`)).status, action).toBe(404);
  }
  expect(halls).toEqual(before);
});

test('nobody asks for another to be let into a presentation, poses as its host, or takes more than one seat', async () => {
  const id = presentationIdOf(HOST_COMES_LATE);
  const { ExhibitionTableStorageConfiguration: access = {} } = Object(ida.details);
  const seatsOf = ({ details }: Attendee) => {
    const token = Object(details.ExhibitionTableStorageConfiguration).ExhibitionPresentationParticipantSasToken;
    return eventTable<{ LastPing?: Date; Status?: string; RoomToken?: string; IsHost?: boolean }>('vepp', token);
  };
  const [hers, his] = [seatsOf(ida), seatsOf(mateo)];
  const seatOf = ({ id: RowKey }: Attendee) => ({ PartitionKey: id, RowKey, Status: 'online', LastPing: new Date() });
  await platform.stateOf(presentationsFeature).come(id);
  await Promise.all([hers.insertOrReplace(seatOf(ida)), his.insertOrReplace(seatOf(mateo))]);
  for (const { id: contactId } of [mateo, ida]) {
    await putMessage('ExhibitionPresentation', access, { presentationId: id, contactId });
  }
  const keyOf = async (attendee: Attendee) => (await hers.get(seatOf(attendee)))?.RoomToken;
  await expect.poll(() => keyOf(ida), { timeout: 20_000 }).toBeTruthy();
  expect([readRoomToken(await keyOf(ida))?.holder, await keyOf(mateo)]).toEqual([ida.id, undefined]);

  const tries = [
    hers.merge({ ...seatOf(mateo), Status: 'removed' }),
    hers.merge({ ...seatOf(ida), IsHost: true }),
    hers.insertOrReplace({ ...seatOf(ida), RowKey: `${ida.id}_2` }),
  ];
  for (const tried of await Promise.allSettled(tries)) expect(tried).toMatchObject({ reason: { status: 403 } });
});

/** Their rows are nobody's. */
const ANONYMOUS_TABLES = ['conversations', 'reactions'];

test('nobody writes, changes or deletes another’s row with any of their tokens', async () => {
  const chat = await (await ida.ask('Component/GetChatConfiguration', '&groupId=forum_talktalk')).json();
  const tokens = new Set(JSON.stringify([ida.details, chat]).match(/(?<=")[^"]*sig=[^"]*/g));
  const allowed = await Promise.all(Array.from(tokens, whatIsAllowed));
  expect(allowed.flat().sort()).toEqual(ANONYMOUS_TABLES.map((table) => `${table}: insert`));
});

async function whatIsAllowed(SasToken: string) {
  const parameters = new URLSearchParams(SasToken);
  const TableName = parameters.get('tn') ?? parameters.get('table');
  if (!TableName) return [];
  const table = new CloudTable({ TableStorageUri: ida.details.TableStorageUri ?? '', TableName, SasToken });
  const prefix = TableName.replace(getTableReference(''), '');
  const ranges = [parameters.get('spk'), parameters.get('within')];
  const PartitionKey = ranges.find((range) => range && range !== ida.id) ?? mateo.id;
  const outcomes = [mateo.id, `${mateo.id}_1`, `1_${mateo.id}_1`].map(async (RowKey) => {
    const row = { PartitionKey, RowKey };
    await platform.storage.putRow({ prefix, row });
    const tries = {
      insert: () => table.insert({ ...row, RowKey: `${RowKey}_new` }),
      'insert by counting': () => table.insertOrMerge({ ...row, RowKey: `${RowKey}_counted`, Likes: 1 }),
      merge: () => table.merge({ ...row, Message: 'Forged' }),
      replace: () => table.insertOrReplace(row),
      delete: () => table.delete(row),
    };
    const allowed = [];
    for (const [name, attempt] of Object.entries(tries)) {
      const refusal = await attempt().then(
        () => null,
        ({ status }) => status,
      );
      if (refusal !== 403) allowed.push(`${prefix}: ${name}`);
    }
    return allowed;
  });
  return [...new Set((await Promise.all(outcomes)).flat())];
}
