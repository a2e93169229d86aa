import { clockAt, formatClock } from '../../../src/core/time/wallClock';
import type { RunningEvent } from '../../RunningEvent';
import { Do } from '../host/HostForm';
import type { Rooms } from '../rooms/Rooms';
import { nameIn } from '../rooms/roomTokens';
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
      <form class="row" method="post" action="/organiser/startMeeting">
        <input type="hidden" name="page" value="#meetings" />
        <label>
          Who
          <select name="attendee">
            {accounts.map(({ details: { Id, FirstName, LastName } }) => (
              <option key={Id} value={Id}>{`${FirstName} ${LastName}`}</option>
            ))}
          </select>
        </label>
        <label>
          With
          <select name="partner">
            {attendees.map(({ ContactId, DisplayName }) => (
              <option key={ContactId} value={ContactId} selected={ContactId === accounts[1]?.details.Id}>
                {DisplayName}
              </option>
            ))}
          </select>
        </label>
        <label>
          Minutes
          <input name="minutes" type="number" min="1" max="60" value="10" />
        </label>
        <button type="submit">Start now</button>
      </form>
    </section>
  );
}

function Running({ event, meeting, rooms }: Omit<Props, 'diaries'> & { meeting: Arranged }) {
  const { id, parties, end, noShow, exhibitorNoShow } = meeting;
  const people = parties.map((party) => event.content.attendees.find(({ ContactId }) => ContactId === party));
  const names = people.map((person) => person?.DisplayName ?? 'Somebody');
  const present = rooms.switchboard.members(id).map(({ identity }) => nameIn(identity));
  const until = formatClock(
    clockAt(end, Number(event.content.configuration.MobileAppPreferences.EventTimeZoneMilliseconds)),
    'HH:mm',
  );
  return (
    <form class="row" method="post" action="/organiser/runMeeting" aria-label={names.join(' & ')}>
      <input type="hidden" name="page" value="#meetings" />
      <input type="hidden" name="meeting" value={id} />
      <p style="flex-basis: 100%">
        <strong>{names.join(' & ')}</strong> until {until} · in the room: {present.join(' & ') || 'nobody'}
        {(noShow || exhibitorNoShow) && ' · marked as a no-show'}
      </p>
      {names
        .filter((name) => !present.includes(name))
        .map((name) => (
          <a
            key={name}
            href={`/guest.html?${new URLSearchParams({ room: id, as: name })}`}
            target="_blank"
            rel="noopener"
          >
            Come as {name}
          </a>
        ))}
      <Do what="stayAway">The other one stays away</Do>
      <Do what="end">End it</Do>
    </form>
  );
}
