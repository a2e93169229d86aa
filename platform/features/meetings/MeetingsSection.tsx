/*
 * Renders the organiser's section for meetings: one form for each meeting that is on now, and one
 * to start another at once. Running meetings come from the diaries, and who is inside comes from
 * the switchboard of the rooms, where the meeting's id is the name of the room. The forms only
 * submit the meeting's id or the chosen people; the actions startMeeting and runMeeting do the
 * work.
 */
import { clockAt, formatClock } from '../../../src/core/time/wallClock';
import { appUsersOf } from '../../event/people/appUsers';
import type { RunningEvent } from '../../RunningEvent';
import { DeskForm, Do, PersonChoice } from '../host/Desk';
import type { Rooms } from '../rooms/Rooms';
import { nameIn } from '../rooms/roomTokens';
import { DropIn } from '../rooms/ushers';
import type { Arranged } from './Arranged';
import type { Diaries } from './Diaries';

interface Props {
  event: RunningEvent;
  diaries: Diaries;
  rooms: Rooms;
}

export function MeetingsSection({ event, diaries, rooms }: Props) {
  const { accounts, attendees } = event.content;
  return (
    <section id="meetings">
      <h2>Meetings that you arrange</h2>
      <p>The apps of the two say when their meeting starts, and let them into its video room.</p>
      {diaries.running.map((meeting) => (
        <Running key={meeting.id} event={event} meeting={meeting} rooms={rooms} />
      ))}
      <DeskForm action="startMeeting" fields={{ page: '#meetings' }}>
        <PersonChoice label="Who" name="attendee" people={appUsersOf(event.content)} />
        <PersonChoice label="With" name="partner" people={attendees} chosen={accounts[1]?.details.Id} />
        <label>
          Minutes
          <input name="minutes" type="number" min="1" max="60" value="10" />
        </label>
        <button type="submit">Start now</button>
      </DeskForm>
    </section>
  );
}

function Running({ event, meeting, rooms }: Omit<Props, 'diaries'> & { meeting: Arranged }) {
  const { id, parties, end, noShow, exhibitorNoShow } = meeting;
  // Looked up in the order of the parties, so the one who asked is named first. Whoever isn't
  // among the attendees becomes "Somebody".
  const people = parties.map((party) => event.content.attendees.find(({ ContactId }) => ContactId === party));
  const names = people.map((person) => person?.DisplayName ?? 'Somebody');
  // Presence is compared by display name, as read from the identity in the room. A name that is
  // present loses its "Come as" button.
  const present = rooms.switchboard.members(id).map(({ identity }) => nameIn(identity));
  // The end is shown on the event's clock, by the offset from its configuration, not on that of
  // the server.
  const until = formatClock(
    clockAt(end, Number(event.content.configuration.MobileAppPreferences.EventTimeZoneMilliseconds)),
    'HH:mm',
  );
  return (
    <DeskForm action="runMeeting" fields={{ page: '#meetings', meeting: id }} label={names.join(' & ')}>
      <p style="flex-basis: 100%">
        <strong>{names.join(' & ')}</strong> until {until} · in the room: {present.join(' & ') || 'nobody'}
        {(noShow || exhibitorNoShow) && ' · marked as a no-show'}
      </p>
      {names
        .filter((name) => !present.includes(name))
        .map((name) => (
          <DropIn key={name} roomName={id} as={name}>
            Come as {name}
          </DropIn>
        ))}
      <Do what="stayAway">The other one stays away</Do>
      <Do what="end">End it</Do>
    </DeskForm>
  );
}
