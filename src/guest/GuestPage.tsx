/*
 * Draws the page of a played guest: the people in the room, switches for the guest's own tracks
 * and a form for invitations. State is read from the guest's signals, so the page follows when a
 * room comes or goes. Taps go back to the guest's methods, and failures of joining and inviting
 * end up in the status line. Without a room there is only the button to join.
 */
import { getDisplayInfo } from '../subjects/rooms/identity';
import { Picture, Voice } from '../subjects/video/Playing';
import type { Media, TrackName, VideoRoom } from '../subjects/video/VideoRoom';
import type { Guest } from './Guest';
import type { GuestInvitation, GuestView } from './GuestView';
import './GuestPage.css';

const SWITCHES: [TrackName, string][] = [
  ['audio', 'Talk'],
  ['camera', 'Camera'],
  ['screen', 'Share a screen'],
];

/**
 * The keys are both the texts of the options and the values that the form sends.
 */
const KINDS: Record<string, Pick<GuestInvitation, 'type' | 'audioOnly'>> = {
  'A meeting': { type: 'PreScheduledMeeting' },
  'A video call': { type: 'MeetingHubCall' },
  'A voice call': { type: 'MeetingHubCall', audioOnly: true },
  "An exhibitor's stand": { type: 'Exhibition' },
};

/**
 * The form needs the room and the view, as it lists the attendees from the latter, while the room
 * itself is shown even without a view.
 */
export function GuestPage({ guest }: { guest: Guest }) {
  const view = guest.view.value;
  const room = guest.room.value;
  return (
    <main>
      <section>
        <h1>{view?.name}</h1>
        {room && <InRoom guest={guest} room={room} />}
        {!room && (
          <button type="button" onClick={() => guest.tell(guest.join())}>
            Join
          </button>
        )}
      </section>
      {room && view && <InvitationForm guest={guest} view={view} />}
      <p role="status">{guest.status.value}</p>
    </main>
  );
}

/**
 * Voices are played for the others only, so the guest does not hear their own. A switch is pressed
 * while its name is a key of the sent tracks, and leaving merely disconnects: the guest clears up
 * when the room reports its end.
 */
function InRoom({ guest, room }: { guest: Guest; room: VideoRoom }) {
  const sent = guest.sent.value;
  const others = room.participants.value;
  return (
    <>
      <div class="faces">
        <Face name="You" camera={sent.camera?.media} isMuted={!sent.audio} />
        {others.map((other) => (
          <Face
            key={other.sid}
            name={getDisplayInfo(other).displayName}
            camera={other.camera}
            isMuted={other.isMuted}
          />
        ))}
      </div>
      {others
        .flatMap(({ audio }) => audio)
        .map((media) => (
          <Voice key={media} media={media} />
        ))}
      <div class="row">
        {SWITCHES.map(([name, label]) => (
          <button key={name} type="button" aria-pressed={name in sent} onClick={() => guest.toggle(name)}>
            {label}
          </button>
        ))}
        <button type="button" class="leave" onClick={() => room.disconnect()}>
          Leave
        </button>
      </div>
    </>
  );
}

/**
 * Without a camera the name stands alone.
 */
function Face({ name, camera, isMuted }: { name: string; camera?: Media | null; isMuted: boolean }) {
  return (
    <figure>
      {camera && <Picture media={camera} />}
      <figcaption>{isMuted ? `${name} (muted)` : name}</figcaption>
    </figure>
  );
}

function InvitationForm({ guest, view }: { guest: Guest; view: GuestView }) {
  function invite(form: FormData) {
    // The options have no value of their own, so the form gives their text, such as "A voice
    // call", which finds the type and audioOnly. An unknown text finds nothing, and no invitation
    // is sent.
    const kind = KINDS[String(form.get('kind'))];
    // The select allows one attendee, but getAll gives the list that an invitation asks for.
    const contactIds = form.getAll('attendee').map(String);
    if (kind) guest.tell(guest.invite({ ...kind, contactIds, note: String(form.get('note')) }));
  }
  return (
    <section>
      <h2>Invite into this room</h2>
      <form
        class="row"
        onSubmit={(event) => {
          // Keeps the browser from sending the form itself, which would load the page again and
          // lose the room.
          event.preventDefault();
          invite(new FormData(event.currentTarget));
        }}
      >
        <label>
          Whom
          <select name="attendee">
            {view.attendees.map(({ id, name }) => (
              <option key={id} value={id}>
                {name}
              </option>
            ))}
          </select>
        </label>
        <label>
          As
          <select name="kind">
            {Object.keys(KINDS).map((kind) => (
              <option key={kind}>{kind}</option>
            ))}
          </select>
        </label>
        <label>
          Note
          <input name="note" size={34} defaultValue="Have you a minute to talk about hedges?" />
        </label>
        <button type="submit">Invite</button>
      </form>
      {view.messages.map((message, index) => (
        <p key={index}>{message}</p>
      ))}
    </section>
  );
}
