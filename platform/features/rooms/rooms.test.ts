/*
 * Tests the rooms against a platform that really runs, with sockets that speak to it as browsers
 * do. The platform is started once and shared, so seats and admissions last from one test to the
 * next, and the tests keep apart by using rooms of different names.
 */
import { once } from 'node:events';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { WebSocket } from 'ws';
import type { ToBrowser } from '../../../src/subjects/video/local/signalling';
import type { Account } from '../../EventContent';
import { Memory } from '../../Memory';
import { Sessions } from '../../rest/Sessions';
import { type Platform, startPlatform } from '../../startPlatform';
import type { Rooms } from './Rooms';
import { roomsFeature } from './roomsFeature';
import { readRoomToken, sidOf } from './roomTokens';

let platform: Platform;
let rooms: Rooms;
beforeAll(async () => {
  platform = await startPlatform();
  rooms = platform.stateOf(roomsFeature);
});
afterAll(() => platform.close());

/**
 * Resolves once the first answer to the join is there. `heard` goes on growing afterwards, which
 * lets a test wait for later messages.
 */
async function enter(token: string, { sid, sessionId }: { sid?: string; sessionId?: string } = {}) {
  const socket = new WebSocket(`${platform.origin.replace('http', 'ws')}/rooms`);
  const heard: ToBrowser[] = [];
  socket.on('message', (text) => heard.push(JSON.parse(String(text))));
  // Sending on a socket that is still connecting would throw.
  await once(socket, 'open');
  socket.send(JSON.stringify({ type: 'join', token, sessionId, sid, tracks: {} }));
  await once(socket, 'message');
  return { socket, heard };
}

it('lets in by a token only, and gives tokens only to those whom somebody inside has invited', async () => {
  const [ida] = platform.event.accounts as [Account];
  const token = rooms.tokenFor('loft', { contactId: 'bo', name: 'Bo' });
  // The content of a token for the cellar with the signature of one for the loft.
  const forged = `${rooms.tokenFor('cellar', { contactId: 'bo', name: 'Bo' }).split('.')[0]}.${token.split('.')[1]}`;
  expect((await enter(forged)).heard).toEqual([{ type: 'over', state: 'lost' }]);

  await enter(token);
  const invitation = { roomSid: sidOf('loft'), contactIds: [ida.details.Id], requestingContact: { contactId: 'bo' } };
  // Ida has no seat in the loft, so she can neither invite into it nor, until Bo has invited her,
  // get a token for it.
  expect(() => rooms.takeInvitation(ida.details.Id, invitation)).toThrow('Only those in a room');
  expect(() => rooms.tokenOnRequest('loft', ida)).toThrow('belongs to others');
  expect(() => rooms.takeInvitation('bo', { ...invitation, requestingContact: { contactId: 'al' } })).toThrow(
    'another',
  );
  rooms.takeInvitation('bo', invitation);
  // The request claims a name with presenter's marks. The identity is expected to show the name
  // that the platform knows, without a mark.
  const pretender = { ...ida, details: { ...ida.details, FirstName: '~ ~Ida' } };
  expect(readRoomToken(rooms.tokenOnRequest('loft', pretender))?.identity).toBe(`Ida Bruun (${ida.details.Id})`);
});

it('a token that was read in the row of another attendee lets nobody in', async () => {
  const [ida, mateo] = platform.event.accounts as [Account, Account];
  const token = rooms.personalToken('stand', ida.details.Id);
  const answerTo = async (sessionId?: string) => (await enter(token, { sessionId })).heard[0]?.type;
  // These sessions are begun on objects of their own, yet the platform is expected to recognise
  // them.
  const [hers, his] = [ida, mateo].map((account) => new Sessions([], new Memory()).begin(account));
  // No session and Mateo's session are both turned away; only Ida's own gets the list of members.
  expect([await answerTo(), await answerTo(his), await answerTo(hers)]).toEqual(['over', 'over', 'members']);
});

it('keeps the place of somebody who is away, and gives it to their other device', async () => {
  const token = rooms.tokenFor('yard', { contactId: 'bo', name: 'Bo' });
  const members = () => rooms.switchboard.members('yard');
  // Cuts the connection without a `leave`, so the seat stays and is marked as away.
  (await enter(token)).socket.terminate();
  await expect.poll(members).toMatchObject([{ isAway: true }]);
  const sid = members()[0]?.sid;
  // Coming back with the sid takes up the same seat, hence two arrivals.
  const back = await enter(token, { sid });
  expect(members()).toMatchObject([{ sid, isAway: false, arrivals: 2 }]);

  // The same token without a sid counts as another device: it gets a new seat and the earlier one
  // is replaced.
  await enter(token);
  await expect.poll(() => back.heard).toContainEqual({ type: 'over', state: 'replaced' });
  expect(members()).toHaveLength(1);
  const later = members()[0]?.sid;
  rooms.switchboard.end('yard');
  // Each sid keeps its own ending: the first seat was replaced, the second ended with the room.
  expect((await enter(token, { sid })).heard).toEqual([{ type: 'over', state: 'replaced' }]);
  expect((await enter(token, { sid: later })).heard).toEqual([{ type: 'over', state: 'ended' }]);
});
