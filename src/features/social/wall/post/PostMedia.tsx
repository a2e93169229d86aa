import type { ComponentChildren } from 'preact';
import { useState } from 'preact/hooks';
import { getMessage } from '../../../../core/app';
import { Icon } from '../../../../ui/Icon';
import type { Post } from '../storage/rows';
import { shapes } from './shapes';

interface Props {
  post: Post;
  /** Without it the picture is no button. */
  onTap?(): void;
}

export function PhotoPreview({ post, label = getMessage('Photo', 'Photo'), onTap }: Props & { label?: string }) {
  const { photo } = post.addresses;
  return photo ? <Frame key={photo} address={photo} label={label} onTap={onTap} /> : null;
}

/** With a poster, no byte of the video travels until somebody wants to see it. */
export function VideoPreview({ post: { addresses }, onTap }: Props) {
  const { video, poster } = addresses;
  if (!video) return null;
  return (
    <Frame key={video} address={poster || video} isVideo={!poster} label={getMessage('Video', 'Video')} onTap={onTap}>
      <span class="wallMedium__play">
        <Icon css="fas fa-video" />
      </span>
    </Frame>
  );
}

interface FrameProps {
  address: string;
  isVideo?: boolean;
  label: string;
  onTap?(): void;
  children?: ComponentChildren;
}

/**
 * Shows a picture whole. It takes the picture's own shape unless that becomes known only while it is in sight: then the
 * picture fits in as well as it can, so that nothing jumps under the reader's thumb.
 */
function Frame({ address, isVideo, label, onTap, children }: FrameProps) {
  const [shape, setShape] = useState(shapes.get(address));
  const [isMissing, setMissing] = useState(false);

  function onSize(picture: HTMLElement, width: number, height: number) {
    if (!width || !height) return;
    shapes.set(address, width / height);
    if (picture.getBoundingClientRect().top > innerHeight) setShape(width / height);
  }

  const Element = onTap ? 'button' : 'div';
  return (
    <Element class="wallMedium" style={{ aspectRatio: shape }} onClick={onTap}>
      {isMissing && <i class="far fa-image" role="img" aria-label={label} />}
      {!isMissing && !isVideo && (
        <img
          src={address}
          alt={label}
          decoding="async"
          referrerPolicy="no-referrer"
          onLoad={({ currentTarget: image }) => onSize(image, image.naturalWidth, image.naturalHeight)}
          onError={() => setMissing(true)}
        />
      )}
      {isVideo && (
        <video
          src={address}
          aria-label={label}
          preload="metadata"
          muted
          playsInline
          onLoadedMetadata={({ currentTarget: video }) => onSize(video, video.videoWidth, video.videoHeight)}
        />
      )}
      {children}
    </Element>
  );
}
