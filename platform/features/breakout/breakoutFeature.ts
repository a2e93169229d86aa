/*
 * Gives attendees the storage tokens for their breakout rooms and turns the desk's form posts into
 * calls on a single Breakouts object. That object is built on the rooms feature's state. The
 * rounds begun by start() call work() on the same object, so button presses and background seating
 * act on the same rooms.
 */
import type { Account } from '../../EventContent';
import type { Feature } from '../../Feature';
import { PORTAL_HUB } from '../../hub/Hub';
import { READ } from '../../storage/sharedAccess';
import { Refusal } from '../../webServer';
import { roomsFeature } from '../rooms/roomsFeature';
import { makeRounds, paceOf } from '../rooms/ushers';
import { Breakouts, TABLES } from './Breakouts';

interface State {
  breakouts: Breakouts;
  /** They go out with the token of a session's broadcast. */
  tokensFor(sessionId: string, account: Account): object;
}

const CLOSING_MS = 15_000;

/** Small video rooms under a webcast. Their host sits at the session's desk. */
export const breakoutFeature: Feature<State> = (event) => {
  const { hub, tokens } = event;
  const breakouts = new Breakouts(event, event.stateOf(roomsFeature));
  const topicsToken = tokens.partitions(TABLES.rooms, READ);
  // A row holds the key to a room, in its attendee's name.
  const rowToken = tokens.rows(TABLES.participants, 'rau');

  function tokensFor(SessionId: string, { details }: Account) {
    // A session outside the ticket, or an account without a list of sessions, yields an empty
    // object, so a caller can spread the result into its answer and gain no keys.
    if (!details.AllowedToJoinSessionIds?.includes(SessionId)) return {};
    const entry = (prefix: string, TableSasToken: string) => {
      return { SessionId, TableStorageUri: tokens.tableUri, TableName: tokens.nameOf(prefix), TableSasToken };
    };
    return {
      AttendeeBreakoutRoomToken: entry(TABLES.rooms, topicsToken(SessionId)),
      AttendeeBreakoutRoomParticipantToken: entry(TABLES.participants, rowToken(SessionId, details.Id)),
    };
  }

  return {
    state: { breakouts, tokensFor },
    hubs: {
      [PORTAL_HUB]: hub.relayingOwn('breakoutRoomParticipantHandRaised', 'breakoutRoomParticpantMuteStatusChanged'),
    },
    attendeeStorage: { BreakoutRoomBroadcastConfiguration: tokens.namedTable(TABLES.broadcasts, READ) },
    forms: { breakout: (form) => carryOut(breakouts, form) },
    start: () => makeRounds('Seating people in breakout rooms', () => breakouts.work()),
  };
};

function carryOut(breakouts: Breakouts, form: URLSearchParams) {
  const field = (name: string) => form.get(name) ?? '';
  // A field that wasn't sent reads as an empty string, which Number() turns into 0: a missing room
  // arrives as room 0.
  const [id, contactId, topic, room] = [field('sessionId'), field('contactId'), field('topic'), Number(field('room'))];
  // Takes one topic per line. A match begins at the first visible character and ends with the
  // line, so blank lines vanish: "Trees ", an empty line and " Water" become ["Trees", "Water"].
  const topics = (field('topics').match(/\S.*/g) ?? []).map((line) => line.trim());
  // Every entry is a closure, so building the table presses nothing; the form's "do" field picks
  // the one that runs.
  const buttons: Record<string, () => unknown> = {
    open: () => breakouts.open(id, topics, { size: Number(field('size')), pace: paceOf(form) }),
    pace: () => breakouts.setPace(id, paceOf(form)),
    closeSoon: () => breakouts.closeIn(id, CLOSING_MS),
    close: () => breakouts.close(id),
    broadcast: () => breakouts.startBroadcast(id, false),
    broadcastAndMute: () => breakouts.startBroadcast(id, true),
    stopBroadcast: () => breakouts.stopBroadcast(id),
    assign: () => breakouts.assign(id, contactId, room),
    mute: () => breakouts.mute(id, contactId),
    lowerHand: () => breakouts.lowerHand(id, contactId, topic),
    lock: () => breakouts.lock(id, topic, room, true),
    unlock: () => breakouts.lock(id, topic, room, false),
  };
  const press = buttons[field('do')];
  if (!press) throw new Refusal(400, 'The desk has no such button.');
  return press();
}
