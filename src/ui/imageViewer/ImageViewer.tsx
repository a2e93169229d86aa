/*
 * Draws one picture in a zoomable frame and follows its loading. The load event tells the natural
 * size, and only with that has the frame something to zoom. A failure first puts `errorImage` into
 * the same `img`; if there is none or it fails too, an icon appears and the size stays null.
 */
import { useState } from 'preact/hooks';
import { Icon } from '../Icon';
import type { Size } from './ImageView';
import { ZoomFrame, type ZoomLabels } from './ZoomFrame';
import './ImageViewer.css';

interface Props extends ZoomLabels {
  imageSrc: string;
  /** What the picture shows. */
  alt: string;
  /** Stands in the frame until the picture has come. */
  previewSrc?: string;
  /** Takes the place of a picture that can't be had. */
  errorImage?: string;
}

/** One picture in all its detail. */
export function ImageViewer({ imageSrc, alt, previewSrc, errorImage, zoomInLabel, zoomOutLabel }: Props) {
  const [size, setSize] = useState<Size | null>(null);
  const [failed, setFailed] = useState(false);
  const [src, setSrc] = useState(imageSrc);
  // Stays true while `errorImage` is being tried, so the preview remains until the outcome is
  // known.
  const loading = !size && !failed;
  return (
    <div
      class="imageBox"
      style={{ backgroundImage: loading && previewSrc ? cssUrl(previewSrc) : undefined }}
      aria-busy={loading}
    >
      <ZoomFrame size={size} label={alt} zoomInLabel={zoomInLabel} zoomOutLabel={zoomOutLabel}>
        <img
          class={size ? 'imageBox__image imageBox__image--shown' : 'imageBox__image'}
          src={src}
          alt={alt}
          draggable={false}
          onLoad={({ currentTarget: { naturalWidth, naturalHeight } }) =>
            setSize({ width: naturalWidth, height: naturalHeight })
          }
          onError={() => {
            // Without the comparison, a failing `errorImage` would be set again and `failed` would
            // never become true.
            if (errorImage && src !== errorImage) setSrc(errorImage);
            else setFailed(true);
          }}
        />
      </ZoomFrame>
      {failed && <Icon css="far fa-image imageBox__missing" />}
    </div>
  );
}

/**
 * The quotes keep a bracket or space in the address from ending the `url()` early;
 * `JSON.stringify` also escapes quotes within it.
 */
const cssUrl = (address: string) => `url(${JSON.stringify(address)})`;
