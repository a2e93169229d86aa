/*
 * Sends connection and meeting requests over HTTP to one platform, started once for all the tests.
 * What a test changes stays for the next, so the second one relies on Ida and Mateo still being
 * connected, and the third on Mateo and Greta not being so.
 */
import { afterAll, expect, test } from 'vitest';
import type { MeetingHubConnection } from '../../../src/data/records/meetings';
import { startPlatform } from '../../startPlatform';

const platform = await startPlatform();
afterAll(() => platform.close());

async function signIn(position: number) {
  const { token, details } = platform.event.accounts[position] ?? { token: '', details: { Id: '' } };
  const { eventSlug, slug } = platform.event;
  const address = (action: string, query: Record<string, string>) =>
    `${platform.origin}/api/${action}?${new URLSearchParams({ eventSlug, slug, ...query })}`;
  const { data } = await (await fetch(address('Login/TokenLogin', { attendeeAppToken: token }))).json();
  const headers = { Authorization: `Bearer ${data.UserDetails.SessionId}` };
  // Gives the data on success and the bare status otherwise, so that a test can expect either a
  // record or a number such as 403.
  const ask = async (action: string, record: unknown = {}) => {
    const reply = await fetch(address(`Component/${action}`, { json: JSON.stringify(record) }), { headers });
    return reply.ok ? (await reply.json()).data : reply.status;
  };
  // Looks on both sides of a connection, since either of the two may have asked.
  const connectionWith = async (contactId: string): Promise<MeetingHubConnection | undefined> =>
    (await ask('GetConnections')).connections.find(({ fromContactId, toContactId }: MeetingHubConnection) =>
      [fromContactId, toContactId].includes(contactId),
    );
  return { id: details.Id, ask, connectionWith };
}

test('only the one who was asked accepts, and a third one has no part in it', async () => {
  const [ida, mateo, greta] = await Promise.all([signIn(0), signIn(1), signIn(2)]);
  const request = { fromContactId: greta.id, toContactId: ida.id, connectionStatus: 'Pending' };
  expect(await mateo.ask('UpdateConnection', request)).toBe(403);
  // Greta sends "Accepted" at once, yet the answer has to match the request with "Pending": asking
  // and accepting can't be done in one step.
  const { connection } = await greta.ask('UpdateConnection', { ...request, connectionStatus: 'Accepted' });
  expect(connection).toMatchObject(request);
  const acceptance = { ...connection, connectionStatus: 'Accepted' };
  // The same acceptance is refused in two ways: 403 for Greta, who asked, and 404 for Mateo, for
  // whom the connection might as well not exist.
  expect(await greta.ask('UpdateConnection', acceptance)).toBe(403);
  expect(await mateo.ask('UpdateConnection', acceptance)).toBe(404);
  expect(await greta.ask('GetMeetingHubContactInfo', connection)).toBe(403);

  // She asks in the same second: there is still one connection.
  const [mine, hers] = [ida.id, greta.id];
  // Sent the other way round, from Ida to Greta, this has to return the very record that Greta
  // made.
  expect(await ida.ask('UpdateConnection', { ...request, fromContactId: mine, toContactId: hers })).toEqual({
    connection,
  });
  // Names Mateo in the place of Ida, but with the id of her connection with Greta. The next line
  // shows that the stored pair hasn't changed.
  await ida.ask('UpdateConnection', { ...acceptance, toContactId: mateo.id });
  expect(await greta.connectionWith(ida.id)).toEqual(acceptance);
  // The record sent here still says "Pending", so getting an answer shows that the stored status
  // decides.
  const { contact } = await greta.ask('GetMeetingHubContactInfo', connection);
  expect([contact.email, contact.mobileNumber]).toEqual(['ida@example.com', null]);

  expect(await mateo.ask('DeleteConnection', connection)).toBe(404);
  await greta.ask('DeleteConnection', connection);
  expect(await ida.connectionWith(greta.id)).toBeUndefined();
});

test('who has proposed a meeting can’t accept it, and what has changed meanwhile isn’t changed again', async () => {
  const [ida, mateo] = await Promise.all([signIn(0), signIn(1)]);
  const save = async (who: typeof ida, change: Partial<MeetingHubConnection>) => {
    // Fetched anew for each save, so that a 409 below isn't due to a copy from an earlier step.
    const known = await who.connectionWith(who === ida ? mateo.id : ida.id);
    return who.ask('UpdateMeetingHubScheduledMeeting', { ...known, ...change });
  };
  expect((await save(ida, { scheduledMeetingStatus: 'Cancelled' })).connection.scheduledMeetingStatus).toBe(
    'Cancelled',
  );
  // The status names the side of the one who proposes, and which side Ida is on depends on the
  // stored connection.
  const isFrom = (await ida.connectionWith(mateo.id))?.fromContactId === ida.id;
  const request = {
    scheduledMeetingStatus: isFrom ? 'FromContactRequesting' : 'ToContactRequesting',
    requestedScheduledMeetingDateTime: '2030-01-01T10:00+00:00',
    requestedScheduledMeetingEndDateTime: '2030-01-01T10:15+00:00',
  } as const;
  // The requested time already stands as the scheduled time while the proposal waits for its
  // answer.
  expect((await save(ida, request)).connection.scheduledMeetingDateTime).toBe('2030-01-01T10:00+00:00');
  expect(await save(ida, { scheduledMeetingStatus: 'Accepted' })).toBe(409);
  // This status names Ida's side, so Mateo would be proposing in her place.
  expect(await save(mateo, request)).toBe(409);
  expect((await save(mateo, { scheduledMeetingStatus: 'Accepted' })).connection.scheduledMeetingStatus).toBe(
    'Accepted',
  );
  // Once the meeting is accepted, neither a decline nor a proposal gets through.
  expect(await save(mateo, { scheduledMeetingStatus: 'Declined' })).toBe(409);
  expect(await save(ida, request)).toBe(409);
});

test('a scan answers no request, and nobody connects with the whole event by made-up codes', async () => {
  const [mateo, greta] = await Promise.all([signIn(1), signIn(2)]);
  const scanBy = ({ id, ask }: typeof mateo, toContactId: string) =>
    ask('UpdateConnection', { fromContactId: id, toContactId, connectionStatus: 'Accepted', isAttendeeAppScan: true });
  // Has to be there before the scan, which must leave it open.
  await mateo.ask('UpdateConnection', { fromContactId: mateo.id, toContactId: greta.id, connectionStatus: 'Pending' });
  expect((await scanBy(greta, mateo.id)).connection.connectionStatus).toBe('Pending');

  const others = platform.event.attendees.map(({ ContactId }) => ContactId).filter((id) => id !== greta.id);
  // Sent all at once, so the scans fall within a minute. Ten are accepted, and the event needs
  // more attendees than that for a 429 to turn up.
  const answers = await Promise.all(others.map((id) => scanBy(greta, id)));
  expect(answers.filter((answer) => answer.connection?.connectionStatus === 'Accepted')).toHaveLength(10);
  expect(answers).toContain(429);
});
