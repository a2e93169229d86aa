/*
 * Plays one video with the browser's own controls and ties it to the page it was drawn on. Whether
 * that page is in sight is worked out at each drawing, and an effect acts on the change.
 */
import { useEffect, useRef } from 'preact/hooks';
import { getMessage } from '../../../../core/app';
import type { Place } from '../../../../navigation/Place';
import { usePageEntry } from '../../../../ui/pages/Pages';

interface Props {
  id: string;
  address: string;
  poster?: string;
  autoPlay?: boolean;
  place: Place;
}

/** Falls silent when the attendee goes elsewhere. */
export function Player({ id, address, poster, autoPlay, place }: Props) {
  const video = useRef<HTMLVideoElement>(null);
  const page = usePageEntry();
  // Both must hold: the place is shown, and no other page lies on top of this one.
  const isInSight = place.shown.value && place.stack.top === page;
  useEffect(() => {
    if (!isInSight) video.current?.pause();
  }, [isInSight]);
  return (
    // biome-ignore lint/a11y/useMediaCaption: attendees' clips come without any
    <video
      ref={video}
      id={id}
      class="wallPlayer"
      src={address}
      poster={poster || undefined}
      aria-label={getMessage('Video', 'Video')}
      autoPlay={autoPlay}
      controls
      playsInline
    />
  );
}
