/*
 * Acts for any attendee towards another and remembers the calls and messages between them. There
 * are two ways in: act takes the button pressed for a played attendee, while hear and hearChat
 * take what real apps have sent. Both lead to begin, accept, end and note, where the kept lists
 * are changed. Connections and meetings are changed through the shared Connections and
 * ScheduledMeetings, and the record they return is then sent to the other one through the hub.
 */
import { jsonOf, membersOf, textOf } from '../../../../src/core/outsideData';
import type { MeetingHubConnection } from '../../../../src/data/records/meetings';
import { shownText } from '../../../../src/subjects/chat/messageText';
import { getMeetingId } from '../../../../src/subjects/meetingHub/getMeetingId';
import { utcText } from '../../../event/EventCalendar';
import type { RunningEvent } from '../../../RunningEvent';
import { Refusal } from '../../../webServer';
import { chatFeature } from '../../chat/chatFeature';
import { phonesFeature } from '../../phones/phonesFeature';
import { roomsFeature } from '../../rooms/roomsFeature';
import type { Connections } from '../Connections';
import type { ScheduledMeetings } from '../ScheduledMeetings';

/** A call or a live chat, as far as it has come. */
export interface PlayedCall {
  fromContactId: string;
  toContactId: string;
  roomId: string;
  isChat: boolean;
  isAccepted: boolean;
  /** Milliseconds since 1970. */
  asked: number;
  /** What the caller has sent, which an acceptance repeats. */
  request: object;
}

interface Said {
  /**
   * Made by getMeetingId, or cut from a chat group's name, and compared as text in saidBetween.
   * Both have to come out the same for a talk to show up whole.
   */
  pair: string;
  /** In a live chat, rather than as a message that waits until it is read. */
  isLive: boolean;
  from: string;
  text: string;
}

const MEETING_ACTS = [
  'meetNow',
  'meetLater',
  'acceptMeeting',
  'declineMeeting',
  'cancelMeeting',
  'joinMeeting',
] as const;
type MeetingAct = (typeof MEETING_ACTS)[number];
/**
 * Narrows the name of a button to a MeetingAct, so that meet can pick from its table without a
 * case for unknown names.
 */
const isMeetingAct = (what: string): what is MeetingAct => MEETING_ACTS.some((act) => act === what);

const HOUR_MS = 60 * 60 * 1000;
const RINGING_MS = 21_000;
const SAID_KEPT = 200;

/** What the organiser does in the meeting hub in the place of any attendee, and what the apps answer. */
export class PlayedAttendees {
  /**
   * The lists inside are replaced, but this object stays the one that memory gave out.
   */
  private readonly kept: { calls: PlayedCall[]; said: Said[] };

  constructor(
    private readonly event: RunningEvent,
    private readonly connections: Connections,
    private readonly meetings: ScheduledMeetings,
  ) {
    this.kept = event.memory.keep('playedAttendees', { calls: [] as PlayedCall[], said: [] as Said[] });
  }

  callBetween(one: string, other: string) {
    const call = this.kept.calls.find((known) => isBetween(known, one, other));
    // An unanswered call counts for 21 seconds: asked at 0, it is there at 20,999 ms and gone at
    // 21,000. It merely stops showing and stays in the list until end removes it. An accepted call
    // has no such limit.
    return call && (call.isAccepted || Date.now() - call.asked < RINGING_MS) ? call : undefined;
  }

  saidBetween(one: string, other: string) {
    return this.kept.said.filter(({ pair }) => pair === getMeetingId(one, other)).slice(-6);
  }

  /** What an attendee's app tells another attendee about a call. */
  hear(type: string, data: unknown) {
    const { fromContactId, toContactId, roomId, message, isVideoCall } = membersOf(data);
    const [from, to] = [textOf(fromContactId), textOf(toContactId)];
    if (type === 'MeetingHubMessage')
      this.note({ pair: getMeetingId(from, to), isLive: false, from, text: shownText(textOf(message)) });
    else if (type.endsWith('CallRequested') || type === 'LiveChatRequested') {
      this.begin({
        fromContactId: from,
        toContactId: to,
        roomId: textOf(roomId),
        isChat: !isVideoCall,
        isAccepted: false,
        asked: Date.now(),
        request: membersOf(data),
      });
    } else if (type.endsWith('CallAccepted')) this.accept(textOf(roomId));
    else if (from !== to) this.end(from, to, textOf(roomId));
  }

  /** What somebody has written in a live chat. */
  hearChat(groupId: unknown, sent: unknown) {
    // Live chat groups are named "MeetingHubChat" and the pair. For another group pair is
    // undefined and nothing is noted.
    const [, pair] = /^MeetingHubChat(.+)$/.exec(textOf(groupId)) ?? [];
    const { fromId, message } = membersOf(jsonOf(sent));
    if (pair) this.note({ pair, isLive: true, from: textOf(fromId), text: shownText(textOf(message)) });
  }

  /** `what` is the button that was pressed. */
  async act(what: string, as: string, withId: string, text: string) {
    // Looked up before any branch runs, since some buttons need a connection and others a call. A
    // button whose connection or call is missing does nothing, and what no earlier branch takes
    // goes to answer.
    const call = this.callBetween(as, withId);
    const connection = this.connections.between(as, withId);
    if (what === 'video' || what === 'voice' || what === 'chat') this.call(as, withId, what);
    else if (what === 'write') await this.write(as, withId, text, false);
    else if (what === 'chatLine') await this.write(as, withId, text, true);
    else if (what === 'connect') this.connect(as, withId);
    else if (what === 'acceptConnection' && connection) this.acceptConnection(connection, as, withId);
    else if (what === 'disconnect' && connection) this.disconnect(connection, as, withId);
    else if (connection && isMeetingAct(what)) this.meet(what, connection, as, withId);
    else if (call) this.answer(what, call, as, withId);
  }

  /** Proposes a quarter of an hour, at once or in an hour, or answers what the other one has proposed. */
  private meet(what: MeetingAct, connection: MeetingHubConnection, as: string, withId: string) {
    const isFrom = connection.fromContactId === as;
    // Functions rather than values, so that just the chosen one runs.
    const change = {
      meetNow: () => this.proposal(isFrom, Date.now()),
      meetLater: () => this.proposal(isFrom, Date.now() + HOUR_MS),
      acceptMeeting: () => ({ scheduledMeetingStatus: 'Accepted' }),
      declineMeeting: () => ({ scheduledMeetingStatus: 'Declined' }),
      cancelMeeting: () => ({ scheduledMeetingStatus: 'Cancelled' }),
      joinMeeting: () => this.arrival(connection),
    }[what]();
    // The change is spread last and so wins over the record. If update refuses, it throws before
    // the other one is told anything.
    const changed = this.meetings.update({ ...connection, ...change }, as);
    const news = what === 'joinMeeting' ? 'ScheduledMeetingChanged' : 'MeetingHubScheduledMeetingUpdated';
    this.tellConnection(withId, news, changed);
  }

  /** The first one waits for the other. */
  private arrival({ scheduledMeetingLiveStatus: before }: MeetingHubConnection) {
    // With a live status of "None" the first to join gets "None" for both calls. That leaves
    // "Waiting" behind, so the next to join gets "Accepted".
    const status = before === 'Waiting' ? 'Accepted' : 'None';
    return { scheduledMeetingLiveStatus: 'Waiting', videoCallStatus: status, callStatus: status };
  }

  /**
   * The status tells which side of the connection proposes, so the same button gives a different
   * one to each of the two. A quarter of HOUR_MS is 15 minutes: a start at 10:00 ends at 10:15.
   */
  private proposal(isFrom: boolean, start: number) {
    return {
      scheduledMeetingStatus: isFrom ? 'FromContactRequesting' : 'ToContactRequesting',
      requestedScheduledMeetingDateTime: utcText(start),
      requestedScheduledMeetingEndDateTime: utcText(start + HOUR_MS / 4),
    };
  }

  private answer(what: string, call: PlayedCall, as: string, withId: string) {
    const { roomId, request } = call;
    const own = { fromContactId: as, toContactId: withId };
    if (what === 'accept') {
      this.accept(roomId);
      // The caller's request goes back as it came, with the caller still as fromContactId, and
      // just the meetingId is added.
      return this.tell(withId, 'CallAccepted', { ...request, meetingId: getMeetingId(as, withId) });
    }
    // Without a room this removes the call between the two whatever its room. The roomId for the
    // message was taken out above.
    this.end(as, withId);
    if (what === 'decline') this.tell(withId, 'CallDeclined', { ...own, type: 'CallDeclined' });
    else this.tell(withId, 'CallEnded', { ...own, roomId });
  }

  private call(as: string, withId: string, kind: 'video' | 'voice' | 'chat') {
    const isChat = kind === 'chat';
    const type = isChat ? 'LiveChatRequested' : 'VideoCallRequested';
    const { connectionId, connectionStatus } = this.connections.between(as, withId) ?? {};
    // Without a connection, connectionId and connectionStatus are undefined and drop out of the
    // JSON that is sent. A voice call has isVideoCall set as well and differs from a video call by
    // audioOnly.
    const request = {
      fromContactId: as,
      toContactId: withId,
      type,
      connectionStatus,
      connectionId,
      audioOnly: kind !== 'video',
      isVideoCall: !isChat,
      roomId: crypto.randomUUID(),
    };
    // The room is limited to the two before tell gives its id away.
    if (!isChat) this.event.stateOf(roomsFeature).admitOnly(request.roomId, [as, withId]);
    // The request is kept whole beside its fields, because answer sends it back on acceptance.
    this.begin({ ...request, isChat, isAccepted: false, asked: Date.now(), request });
    this.tell(withId, type, request);
    this.push(as, withId, isChat ? 'LiveChat Requested' : 'Video Call Requested');
  }

  private async write(as: string, withId: string, text: string, isLive: boolean) {
    if (!text) throw new Refusal(400, 'The message is empty.');
    const pair = getMeetingId(as, withId);
    const from = this.nameOf(as);
    // The group's name has the form that hearChat takes apart. If this write fails, nothing is
    // noted or sent.
    await this.event.stateOf(chatFeature).write(`MeetingHub${isLive ? 'Chat' : 'Messages'}${pair}`, { text, from });
    this.note({ pair, isLive, from: as, text });
    // A live line is done here, while a message that waits is also announced as a call message and
    // pushed to the phone.
    if (isLive) return;
    this.tell(withId, 'MeetingHubMessage', { fromContactId: as, toContactId: withId, message: text });
    this.push(as, withId, 'Meeting Hub Message');
  }

  private connect(as: string, withId: string) {
    const request = { fromContactId: as, toContactId: withId, connectionStatus: 'Pending' };
    // The other one gets the record as update returns it, which need not be the request as it was
    // sent.
    this.tellConnection(withId, 'ConnectionRequested', this.connections.update(request, as));
    this.push(as, withId, 'Connection Requested');
  }

  private acceptConnection(connection: MeetingHubConnection, as: string, withId: string) {
    const accepted = this.connections.update({ ...connection, connectionStatus: 'Accepted' }, as);
    this.tellConnection(withId, 'ConnectionAccepted', accepted);
    this.push(as, withId, 'Connection Accepted');
  }

  private disconnect(connection: MeetingHubConnection, as: string, withId: string) {
    this.connections.delete(connection, as);
    // Sends the record as it was before the deletion, so that the other app can tell which
    // connection is gone.
    this.tellConnection(withId, 'ConnectionDeleted', connection);
  }

  private tell(contactId: string, Type: string, data: object) {
    // The group is "meetingHubCall" and the receiver's id, one of the two personal groups that the
    // feature names. Data is JSON text inside the message and not an object.
    this.event.hub.send(`meetingHubCall_${contactId}`, 'meetingHubCallMessage', { Type, Data: JSON.stringify(data) });
  }

  private tellConnection(contactId: string, Type: string, connection: MeetingHubConnection) {
    const Data = JSON.stringify(connection);
    this.event.hub.send(`meetingHubConnection_${contactId}`, 'meetingHubConnectionMessage', { Type, Data });
  }

  private push(as: string, withId: string, text: string) {
    // Gives for example "Connection Requested - Ida".
    const message = `${text} - ${this.nameOf(as)}`;
    const push = { title: this.nameOf(as), message, componentId: 'ScanContacts', itemId: as };
    this.event.stateOf(phonesFeature).push(withId, push);
  }

  nameOf(id: string) {
    // An unknown id gives an empty name, so a text can still be put together.
    return this.event.content.attendees.find(({ ContactId }) => ContactId === id)?.DisplayName ?? '';
  }

  /**
   * Ending the old call first keeps one call at most between two people, which is why callBetween
   * can take the first it finds.
   */
  private begin(call: PlayedCall) {
    this.end(call.fromContactId, call.toContactId);
    this.kept.calls.push(call);
  }

  private accept(roomId: string) {
    // Goes by the room and not by the people, so an acceptance for an unknown room changes
    // nothing.
    for (const call of this.kept.calls) if (call.roomId === roomId) call.isAccepted = true;
  }

  /** Whichever it is, unless the room is known. */
  private end(one: string, other: string, roomId?: string) {
    // With a room given, a late hang-up for an earlier call leaves a newer one between the same
    // two alone. An empty roomId counts as not known.
    const isMeant = (call: PlayedCall) => isBetween(call, one, other) && (!roomId || call.roomId === roomId);
    this.kept.calls = this.kept.calls.filter((call) => !isMeant(call));
  }

  private note(said: Said) {
    // The limit is for all pairs together: message 201 pushes out the oldest, whoever wrote it.
    this.kept.said = [...this.kept.said, said].slice(-SAID_KEPT);
  }
}

/**
 * Direction doesn't matter: a call from a to b holds for a and b as well as for b and a. It also
 * holds for a and a, so callers of end have to mind two equal ids.
 */
const isBetween = ({ fromContactId, toContactId }: PlayedCall, one: string, other: string) =>
  [fromContactId, toContactId].includes(one) && [fromContactId, toContactId].includes(other);
