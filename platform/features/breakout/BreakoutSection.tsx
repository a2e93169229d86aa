/*
 * Draws the host's view of one session's breakout rooms, and keeps no state of its own. Without a
 * breakout it offers the form that opens the rooms. With one it shows the controls for all rooms,
 * then an article for each topic, which groups its people by room. Every form has the action
 * "breakout" and the session's id, its buttons name what to do, and extra fields name the topic,
 * room or attendee concerned.
 */
import { Do } from '../host/Desk';
import { HostForm } from '../host/HostForm';
import { DropIn, PaceChoice } from '../rooms/ushers';
import { type Breakout, lockedRoomsOf, type Participant, roomNameOf } from './Breakouts';

const SUGGESTED_TOPICS = ['Shade for school yards', 'Who waters the trees', 'Benches after dark'];
const BY_HAND = 'when I assign them';

interface Props {
  sessionId: string;
  breakout: Breakout;
  people: Participant[];
}

/**
 * The intersection makes only `breakout` optional, while the session's id and the people stay
 * required. Both live containers are drawn in either case, the second one empty while the rooms
 * are closed.
 */
export function BreakoutSection({ breakout, ...props }: Omit<Props, 'breakout'> & Partial<Props>) {
  const { sessionId } = props;
  return (
    <section>
      <h2>Breakout rooms</h2>
      <div id="breakoutControls" data-live>
        {breakout ? <Controls sessionId={sessionId} breakout={breakout} /> : <Opening sessionId={sessionId} />}
      </div>
      <div id="breakoutRooms" data-live>
        {breakout?.topics.map((topic) => (
          <Topic key={topic} {...props} breakout={breakout} topic={topic} />
        ))}
      </div>
    </section>
  );
}

function Opening({ sessionId }: { sessionId: string }) {
  // The minimum of 2 agrees with what `Breakouts.open` accepts, and the suggested 6 with its
  // default.
  return (
    <HostForm action="breakout" sessionId={sessionId}>
      <label>
        Topics, one on each line. Without any, people are simply put together.
        <textarea name="topics" rows={3}>
          {SUGGESTED_TOPICS.join('\n')}
        </textarea>
      </label>
      <label>
        People in a room
        <input type="number" name="size" min={2} value={6} required />
      </label>
      <PaceChoice chosen="prompt" never={BY_HAND} />
      <Do what="open">Open the rooms</Do>
    </HostForm>
  );
}

function Controls({ sessionId, breakout: { isBroadcasting, closesAt, pace } }: Omit<Props, 'people'>) {
  // The two ways to start speaking give way to the one that stops it, so a second broadcast can't
  // be started from here. Closing and changing the pace stay possible throughout, even when a
  // closing time is set.
  return (
    <>
      <p>
        {isBroadcasting ? <mark>The stage shows in all rooms, 11 seconds after the start</mark> : 'The rooms are open.'}{' '}
        {closesAt !== null && <mark>closing</mark>}
      </p>
      <HostForm action="breakout" sessionId={sessionId}>
        {isBroadcasting && <Do what="stopBroadcast">Stop speaking to all</Do>}
        {!isBroadcasting && <Do what="broadcast">Speak to all</Do>}
        {!isBroadcasting && <Do what="broadcastAndMute">Speak to all and mute them</Do>}
        <Do what="closeSoon" isMinor>
          Close in 15 seconds
        </Do>
        <Do what="close" isMinor>
          Close now
        </Do>
        <PaceChoice chosen={pace} never={BY_HAND} />
        <Do what="pace" isMinor>
          Change
        </Do>
      </HostForm>
    </>
  );
}

function Topic({ topic, people: all, ...props }: Props & { topic: string }) {
  const people = all.filter((person) => person.topic === topic);
  // Rooms are found through their people, so an empty one isn't listed. Numbers 2, 0, 10, 2 become
  // 0, 2, 10, which puts those who wait first. Without the comparison, sort would go by text and
  // place 10 before 2.
  const numbers = [...new Set(people.map(({ roomNumber }) => roomNumber))].sort((a, b) => a - b);
  // "auto" is the topic that `Breakouts.open` stores when the host gave none.
  return (
    <article>
      <h3>{topic === 'auto' ? 'Everybody' : topic}</h3>
      {people.length === 0 && <p>Nobody yet</p>}
      {numbers.map((number) => (
        <div key={number} class="breakoutRoom">
          {number > 0 ? <RoomControls {...props} topic={topic} number={number} /> : <strong>Waiting</strong>}
          {people
            .filter(({ roomNumber }) => roomNumber === number)
            .map((person) => (
              <Person key={person.contactId} sessionId={props.sessionId} person={person} />
            ))}
        </div>
      ))}
    </article>
  );
}

function RoomControls({
  sessionId,
  breakout,
  topic,
  number,
}: Omit<Props, 'people'> & { topic: string; number: number }) {
  const roomName = roomNameOf(sessionId, topic, number);
  // Asked for each topic, because numbering starts afresh in each: room 1 can be locked under one
  // topic and open under another.
  const isLocked = lockedRoomsOf(breakout, topic).includes(number);
  return (
    <HostForm action="breakout" sessionId={sessionId} fields={{ topic, room: String(number) }}>
      <span>
        <strong>Room {number}</strong> · <DropIn roomName={roomName} />
      </span>
      <Do what={isLocked ? 'unlock' : 'lock'} isMinor>
        {isLocked ? 'Let them unmute' : 'Mute the room'}
      </Do>
    </HostForm>
  );
}

function Person({ sessionId, person }: { sessionId: string; person: Participant }) {
  // Room 0 means still waiting, so only there does the form have a room to fill in and a button to
  // assign it. Muting is offered once somebody is seated and not yet muted, and there is no button
  // to undo it.
  const { contactId, name, topic, roomNumber, isMuted, isHandRaised } = person;
  return (
    <HostForm action="breakout" sessionId={sessionId} fields={{ contactId, topic }}>
      <span>
        {name} {isMuted && <small>muted</small>} {isHandRaised && <mark>hand raised</mark>}
      </span>
      {roomNumber === 0 && <input type="number" name="room" min={1} value={1} aria-label={`Room for ${name}`} />}
      {roomNumber === 0 && <Do what="assign">Assign</Do>}
      {isHandRaised && <Do what="lowerHand">Lower hand</Do>}
      {roomNumber > 0 && !isMuted && (
        <Do what="mute" isMinor>
          Mute
        </Do>
      )}
    </HostForm>
  );
}
