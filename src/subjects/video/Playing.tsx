import { useEffect, useRef } from 'preact/hooks';
import type { Media } from './VideoRoom';

/** Without sound: that is a track of its own. */
export function Picture({ media, class: css }: { media: Media; class?: string }) {
  return <video ref={useAttached<HTMLVideoElement>(media)} class={css} autoPlay muted playsInline />;
}

export function Voice({ media }: { media: Media }) {
  // biome-ignore lint/a11y/useMediaCaption: somebody is speaking right now
  return <audio ref={useAttached<HTMLAudioElement>(media)} autoPlay />;
}

function useAttached<Element extends HTMLMediaElement>(media: Media) {
  const ref = useRef<Element>(null);
  useEffect(() => {
    const element = ref.current;
    if (!element) return;
    media.attach(element);
    return () => {
      media.detach(element);
      element.srcObject = null;
    };
  }, [media]);
  return ref;
}
