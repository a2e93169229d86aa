import { useEffect, useState } from 'preact/hooks';
import { getAppConfiguration } from '../../core/app';
import { openWindow } from '../../core/device/documents';
import { isOnline } from '../../core/offline/connection';
import type { MobileAppAd } from '../../core/records';
import { afterFirstScreen } from '../../core/waiting/firstScreen';
import { Carousel } from '../../ui/pieces/Carousel';
import './Adverts.css';

const ROTATION_MS = 5000;

/** The sponsors' strip at the bottom. An app that started without a network has none until its next start. */
export function Adverts({ shown }: { shown: boolean }) {
  const [startedOnline] = useState(isOnline);
  // The others are out of sight at first, and their pictures would hold up those that aren't.
  const [count, setCount] = useState(1);
  useEffect(() => void afterFirstScreen().then(() => setCount(Infinity)), []);
  const adverts = getAppConfiguration()?.MobileAppAds?.filter(({ ImageFile }) => ImageFile) ?? [];
  if (!startedOnline || adverts.length === 0) return null;
  return (
    <aside id="advertpanel" hidden={!shown}>
      <Carousel rotateEvery={ROTATION_MS}>
        {adverts.slice(0, count).map((advert) => (
          <Advert key={advert.ImageFile} {...advert} />
        ))}
      </Carousel>
    </aside>
  );
}

function Advert({ Name, ImageFile, BackgroundColor, Url }: MobileAppAd) {
  const picture = <img class="advert-img" src={ImageFile} alt={Name} />;
  const style = { background: BackgroundColor };
  if (!Url) {
    return (
      <div class="advert-button" style={style}>
        {picture}
      </div>
    );
  }
  return (
    <button type="button" class="advert-button" style={style} aria-label={Name} onClick={() => openWindow(Url)}>
      {picture}
    </button>
  );
}
