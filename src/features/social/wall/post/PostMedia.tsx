import { useState } from 'preact/hooks';
import { getMessage } from '../../../../core/app';
import { Icon } from '../../../../ui/Icon';
import type { Post } from '../storage/rows';

interface Props {
  post: Post;
  /** Without it the picture is no button. */
  onTap?(): void;
}

/** Its frame has its size before the picture has come, so that nothing jumps under the reader's thumb. */
export function PhotoPreview({ post: { addresses }, onTap }: Props) {
  if (!addresses.photo) return null;
  const Frame = onTap ? 'button' : 'div';
  return (
    <Frame class="wallMedium" onClick={onTap}>
      <Picture address={addresses.photo} alt={getMessage('Photo', 'Photo')} />
    </Frame>
  );
}

/** With a poster, no byte of the video travels until somebody wants to see it. */
export function VideoPreview({ post: { addresses }, onTap }: Props) {
  if (!addresses.video) return null;
  const Frame = onTap ? 'button' : 'div';
  const label = getMessage('Video', 'Video');
  return (
    <Frame class="wallMedium" onClick={onTap}>
      {addresses.poster ? (
        <Picture address={addresses.poster} alt={label} />
      ) : (
        <video src={addresses.video} aria-label={label} preload="metadata" muted playsInline />
      )}
      <span class="wallMedium__play">
        <Icon css="fas fa-video" />
      </span>
    </Frame>
  );
}

function Picture({ address, alt }: { address: string; alt: string }) {
  const [missing, setMissing] = useState('');
  if (missing === address) return <i class="far fa-image" role="img" aria-label={alt} />;
  return (
    <img src={address} alt={alt} decoding="async" referrerPolicy="no-referrer" onError={() => setMissing(address)} />
  );
}
