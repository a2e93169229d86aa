import { useEffect, useState } from 'preact/hooks';
import { layers } from '../../../ui/layers/layers';

/** No room for tools under a picture. A tablet or a desktop window has enough. */
const PHONE_ON_ITS_SIDE = '(orientation: landscape) and (max-height: 500px) and (pointer: coarse)';

/** Whether the picture fills the screen: after a turn of the device, or when asked to. Back and Escape end it. */
export function useFullScreen(hasPicture: boolean) {
  const [isWanted, setWanted] = useState(false);
  const isFull = hasPicture && isWanted;

  useEffect(() => {
    if (!hasPicture) return;
    // Above an open keyboard a phone's page is that low, too.
    const isWriting = document.querySelector(':focus:read-write') !== null;
    setWanted(!isWriting && matchMedia(PHONE_ON_ITS_SIDE).matches);
    // Not the window's shape: that also changes with a keyboard, and when somebody drags its corner.
    const onOrientationChanged = () => setWanted(screen.orientation.type.startsWith('landscape'));
    screen.orientation?.addEventListener('change', onOrientationChanged);
    return () => {
      screen.orientation?.removeEventListener('change', onOrientationChanged);
      setWanted(false);
    };
  }, [hasPicture]);

  useEffect(() => {
    if (!isFull) return;
    const onKey = ({ key }: KeyboardEvent) => key === 'Escape' && setWanted(false);
    addEventListener('keydown', onKey);
    const giveBack = layers.pages.takeBack({
      back() {
        setWanted(false);
        return true;
      },
    });
    return () => {
      removeEventListener('keydown', onKey);
      giveBack();
    };
  }, [isFull]);

  return [isFull, () => setWanted(!isFull)] as const;
}
