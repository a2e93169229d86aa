/*
 * Draws one participant as a tile: a photo or initials, the camera's picture when there is one,
 * and a line with the name and its marks. Tile gathers what is known from the participant, from
 * getDisplayInfo and from the room's people, and leaves the fallback for a photo to Face. A tap on
 * the badge goes out through onContactTap.
 */
import { useComputed } from '@preact/signals';
import { useState } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { Icon } from '../../../ui/Icon';
import type { Contact } from '../../contacts/contacts';
import { Picture } from '../../video/Playing';
import type { Participant } from '../../video/VideoRoom';
import { getDisplayInfo } from '../identity';
import type { Room } from '../Room';
import './Tile.css';

interface Props {
  room: Room;
  participant: Participant;
  isOwn: boolean;
  onContactTap(contact: Contact): void;
}

export function Tile({ room, participant, isOwn, onContactTap }: Props) {
  const { sid, camera, isMuted, isReconnecting } = participant;
  const { displayName, isPresenter, initials } = getDisplayInfo(participant);
  // Its initials win over those of getDisplayInfo unless they are null or undefined; an empty text
  // would win too.
  const known = room.people.describe(participant);
  const hubContact = isOwn ? undefined : room.people.hubContactOf(participant);
  // The comparison is a signal of its own, so when the dominant speaker changes from A to B, it
  // redraws those two tiles and not C's, where the answer stays false. Somebody muted isn't marked
  // as speaking.
  const isSpeaking = useComputed(() => room.room.value?.dominantSpeaker.value === sid).value && !isMuted;
  const css = ['participant', isOwn && 'participant--own', isSpeaking && 'participant--speaking'];
  return (
    <div class={css.filter(Boolean).join(' ')}>
      <Face photo={known.photo} initials={known.initials ?? initials} />
      {camera && <Picture media={camera} class="participantVideo" />}
      <p class={isPresenter ? 'participantInfo participantInfo--presenter' : 'participantInfo'}>
        {isPresenter && <Icon css="fas fa-star unstyledIcon" />}
        <bdi>{displayName}</bdi>
        {isMuted && <Mark icon="fa-microphone-slash" label={getMessage('Muted', 'Muted')} />}
        {isReconnecting && <Mark icon="fa-circle-notch fa-spin" label={getMessage('Reconnecting', 'Reconnecting')} />}
      </p>
      {hubContact && (
        <button
          type="button"
          class="participant__badge"
          aria-label={`${getMessage('ContactDetails', 'Contact Details')}: ${displayName}`}
          onClick={() => onContactTap(hubContact)}
        >
          <Icon css="fas fa-info unstyledIcon" />
        </button>
      )}
    </div>
  );
}

/**
 * Remembers which address failed, not merely that one did. If a.jpg can't be loaded the initials
 * appear, and when the photo becomes b.jpg that one is tried.
 */
function Face({ photo, initials }: { photo?: string | null; initials: string }) {
  const [missing, setMissing] = useState<string | null>(null);
  if (photo && photo !== missing)
    return <img class="participantPhoto" src={photo} alt="" onError={() => setMissing(photo)} />;
  return (
    <span class="participantInitials" aria-hidden="true">
      {initials}
    </span>
  );
}

/**
 * The icon has no text of its own, so the label is all that a screen reader gets.
 */
function Mark({ icon, label }: { icon: string; label: string }) {
  return <i class={`fas ${icon} unstyledIcon`} role="img" aria-label={label} />;
}
