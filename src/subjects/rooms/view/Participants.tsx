/*
 * Draws the others in a room, and the attendee among them, as tiles, with a shared screen above
 * and a contact's card on top. The connection supplies the participants and the room decides which
 * are seen. The measured area and the number of tiles then give the sizes, which reach the
 * stylesheet as a custom property on each tile.
 */
import { useLayoutEffect, useRef, useState } from 'preact/hooks';
import type { Contact } from '../../contacts/contacts';
import { Picture, Voice } from '../../video/Playing';
import type { Participant, VideoRoom } from '../../video/VideoRoom';
import type { Room } from '../Room';
import { ContactCard } from './ContactCard';
import { GAP, layoutOf } from './layout';
import { Tile } from './Tile';
import './Participants.css';

interface Props {
  room: Room;
  connection: VideoRoom;
}

/** All that is seen and heard of the others. Sound has its own elements: it doesn't depend on a tile. */
export function Participants({ room, connection }: Props) {
  const [contact, setContact] = useState<Contact | null>(null);
  const others = connection.participants.value;
  // If several share their screens, the first in the list of participants is shown.
  const screen = others.find((other) => other.screen)?.screen;
  return (
    <>
      {screen && (
        <div class="screenShareContainer">
          <Picture media={screen} />
        </div>
      )}
      <Tiles room={room} connection={connection} isSharing={Boolean(screen)} onContactTap={setContact} />
      <div class="hiddenParticipants" hidden>
        {others
          .flatMap(({ audio }) => audio)
          .map((media) => (
            <Voice key={media} media={media} />
          ))}
      </div>
      {contact && <ContactCard key={contact.Id} room={room} contact={contact} onClose={() => setContact(null)} />}
    </>
  );
}

function Tiles({
  room,
  connection,
  isSharing,
  onContactTap,
}: Props & { isSharing: boolean; onContactTap(contact: Contact): void }) {
  const [area, size] = useSize();
  // A new object at each drawing, so comparing with it holds only within that drawing.
  const me = ownParticipant(room, connection);
  // The room's isSeen is handed over as a bare function, so it must work without being called on
  // the room.
  const seen = [me, ...connection.participants.value].filter(room.isSeen);
  const remote = seen.filter((participant) => participant !== me).length;
  const { side, fullSide, inThrees } = layoutOf({ tiles: seen.length, remote, isSharing, ...size });
  return (
    <div ref={area} class="participantsContainer">
      <ul class={fullSide ? 'participants reversedParticipants' : 'participants'} style={{ gap: `${GAP}px` }}>
        {seen.map((participant) => {
          // Only the others can get a full row. On a phone of 378 by 660 with one other, theirs is
          // 378 wide while the attendee's own tile keeps the side of 186.
          const ownRow = participant === me ? undefined : fullSide;
          const css = ['smallParticipant', inThrees && 'smallParticipant3', ownRow && 'smallParticipantFull'];
          const style = { '--side': `${ownRow ?? side}px` };
          return (
            <li key={participant.sid} id={participant.sid} class={css.filter(Boolean).join(' ')} style={style}>
              <Tile room={room} participant={participant} isOwn={participant === me} onContactTap={onContactTap} />
            </li>
          );
        })}
      </ul>
    </div>
  );
}

/**
 * Gives the attendee the shape of any participant, so that one kind of tile serves both. Their
 * audio is left empty, or they would hear themselves.
 */
const ownParticipant = ({ own }: Room, { localParticipant: { sid, identity } }: VideoRoom): Participant => ({
  sid,
  identity,
  audio: [],
  camera: own.camera.media.value,
  screen: null,
  isMuted: own.micMuted.value,
  isReconnecting: false,
});

/**
 * Width and height are 0 until the first measurement, so the layout has to cope with an area of no
 * size. The element must be there from the first drawing, as it is looked up only once.
 */
function useSize() {
  const ref = useRef<HTMLDivElement>(null);
  const [size, setSize] = useState({ width: 0, height: 0 });
  useLayoutEffect(() => {
    const observer = new ResizeObserver(([entry]) => {
      if (entry) setSize({ width: entry.contentRect.width, height: entry.contentRect.height });
    });
    if (ref.current) observer.observe(ref.current);
    return () => observer.disconnect();
  }, []);
  return [ref, size] as const;
}
