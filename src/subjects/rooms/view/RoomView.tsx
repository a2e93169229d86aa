/*
 * Draws a whole room: a heading, the participants or a line that says it is connecting, notices,
 * buttons, the last seconds and whatever floats above them. RoomView hands the same Room to each
 * part, and the parts read its signals while drawing, so a change there redraws those that have
 * read it. While the connection is missing, the invitation button and the word on who is absent
 * are missing too. The texts for an empty room come from Company, which remembers between draws
 * whom it last saw.
 */
import { Fragment } from 'preact';
import { useEffect, useRef } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { Icon } from '../../../ui/Icon';
import { useContentBetweenBars } from '../../../ui/pages/Pages';
import { Portrait } from '../../people/Portrait';
import type { Room } from '../Room';
import type { ListedParticipant } from '../RoomSettings';
import { Buttons } from './Buttons';
import { LastSeconds } from './LastSeconds';
import { Participants } from './Participants';
import './RoomView.css';

/**
 * The functions in room.floating serve as their own keys. A function has to stay the same object
 * from draw to draw, or Preact takes it for another one and builds its part anew, losing the state
 * inside.
 */
export function RoomView({ room }: { room: Room }) {
  const connection = room.room.value;
  const content = useContentBetweenBars();
  return (
    <div id={room.roomSettings.itemId} class="twilioContainer">
      <Title room={room} />
      <div ref={content} class="roomContent">
        {connection ? <Participants room={room} connection={connection} /> : <Connecting />}
        <Notices room={room} />
      </div>
      <Buttons room={room} />
      <LastSeconds room={room} />
      {room.floating.value.map((draw) => (
        <Fragment key={draw}>{draw()}</Fragment>
      ))}
    </div>
  );
}

/**
 * Two people give "Ann & Bob", and an empty list gives the empty text, on which Title relies to
 * fall back to the room's own title.
 */
const namesOf = (people: readonly ListedParticipant[]) => people.map(({ displayName }) => displayName).join(' & ');

function Title({ room }: { room: Room }) {
  const { roomTitle, roomSubTitle, showParticipantsAsTitle } = room.roomSettings;
  const heading = useRef<HTMLHeadingElement>(null);
  // The list is read only where it makes the title, so the heading of any other room doesn't
  // follow who comes and goes.
  const others = showParticipantsAsTitle ? room.people.listed.value : [];
  const names = namesOf(others);
  // Runs once, after the first draw, so names that change later don't pull the focus back. The
  // heading can take focus only because of its tabIndex of -1.
  useEffect(() => heading.current?.focus({ preventScroll: true }), []);
  return (
    <header class="roomTitle">
      <h1 ref={heading} class={names ? 'roomTitle__names' : undefined} dir="auto" tabIndex={-1}>
        {names || roomTitle}
      </h1>
      {roomTitle && roomSubTitle && !names && <p dir="auto">{roomSubTitle}</p>}
      {room.invitations && room.room.value && (
        <button
          type="button"
          id="roomInvitationButton"
          class="roomButton"
          aria-label={getMessage('AddAttendeesToThisCall', 'Add Attendees to this Call')}
          onClick={() => room.invitations?.onContactSearchButtonTap()}
        >
          <Icon css="fas fa-user-plus unstyledIcon" />
        </button>
      )}
    </header>
  );
}

function Connecting() {
  return (
    <p class="connectingSpinner" role="status">
      <span class="connectingSpinner__ring" />
      {getMessage('Connecting', 'Connecting')}
    </p>
  );
}

/** Whoever sees nobody in a room reads whom they wait for, or who has left. */
function Company({ room }: { room: Room }) {
  // A ref and not a signal or state: it is written while drawing, which must not cause another
  // draw.
  const latest = useRef<readonly ListedParticipant[]>([]);
  // isSeen is handed over without its room, so it has to work without "this".
  const present = room.people.listed.value.filter(room.isSeen);
  if (present.length > 0) {
    // Each draw with somebody present replaces the whole list. If Ann and Bob are there and Ann
    // leaves first, only Bob is remembered, and when he goes the text names him alone. If both go
    // at once, it names both.
    latest.current = present;
    return null;
  }
  // Whom a change of the room's type has only hidden hasn't left.
  const gone = latest.current.filter(room.isSeen);
  return (
    <p class="roomMessage" dir="auto">
      {gone.length > 0 ? `${namesOf(gone)} ${getMessage('HasLeftTheCall', 'has left')}` : waitingText(room)}
    </p>
  );
}

/**
 * An expected contact whose name is known comes before the room's type, so even a webinar then
 * names that person.
 */
function waitingText({ people, roomSettings, roomType }: Room) {
  const expected = people.nameOf(roomSettings.expectedContactId);
  if (expected) return `${getMessage('WaitingFor', 'Waiting for')} ${expected}`;
  if (roomType.value === 'webinar') return getMessage('WaitingForPresenter', 'Waiting for Presenter');
  // Where people are brought together, as in a function, nobody knows beforehand whom they will meet.
  return getMessage('WaitingForOthersToJoin', 'Waiting for others to join');
}

/**
 * The status element stays in place while its content changes, so that screen readers announce
 * what is added. Company is taken down with the connection, and whom it remembered is forgotten
 * then.
 */
function Notices({ room }: { room: Room }) {
  return (
    <div class="roomMessages" role="status">
      {room.room.value?.state.value === 'reconnecting' && (
        <p class="roomMessage">
          <Icon css="fas fa-circle-notch fa-spin unstyledIcon" />
          {getMessage('Reconnecting', 'Reconnecting')}
        </p>
      )}
      {room.room.value && <Company room={room} />}
      {room.messages.shown.value.map(({ title, content, photo }) => (
        <p key={content} class="roomMessage">
          {photo && <Portrait class="avatarIcon" size={45} photo={photo} initials="" />}
          <span dir="auto">
            {title && <strong>{title}</strong>}
            {content}
          </span>
        </p>
      ))}
    </div>
  );
}
