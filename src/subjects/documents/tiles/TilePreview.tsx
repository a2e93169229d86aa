/*
 * Draws the decorative top of a tile. `previewOf` decides from the document what kind of preview
 * it gets, and `Content` turns that into pictures, text or nothing. YouTube addresses are built at
 * once, while other videos may first need a lookup; both end in `Pictures`, which falls back to an
 * icon when no picture is left.
 */
import { useEffect, useState } from 'preact/hooks';
import { Icon } from '../../../ui/Icon';
import type { TileDocument } from '../ResourceGalleryHelper';
import { type Placeholder, previewOf } from './previewOf';
import { lookUpThumbnail, youTubeThumbnail } from './thumbnails';
import './TilePreview.css';

/** More than a tile has room for. */
const LONGEST_TEXT = 600;

/** The picture at the top of a tile. It only decorates: the lines below it say what the document is. */
export function TilePreview({ document }: { document: TileDocument }) {
  // Images and videos show their own picture even when a company logo is present, so they don't
  // get the logo's styling.
  const isLogo = Boolean(document.CompanyLogoUri) && !['Image', 'Video'].includes(document.DocumentFormat ?? '');
  return (
    <span class={isLogo ? 'tilePreview tilePreview--logo' : 'tilePreview'} aria-hidden="true">
      <Content document={document} />
      {document.DocumentFormat === 'Video' && <Icon css="fas fa-play tilePreview__play" />}
    </span>
  );
}

function Content({ document }: { document: TileDocument }) {
  const preview = previewOf(document);
  switch (preview.kind) {
    case 'pictures':
      return <Pictures addresses={preview.addresses} placeholder={preview.placeholder} />;
    case 'youTube':
      return <Pictures addresses={[youTubeThumbnail(preview.videoId)]} placeholder="document" />;
    case 'lookedUp':
      // Keyed by the link, so that a tile given another video starts without the picture found for
      // the previous one.
      return <LookedUp key={preview.link} link={preview.link} id={`thumbnail${document.Id}`} />;
    case 'text':
      return <span class="tilePreview__text">{preview.text.slice(0, LONGEST_TEXT)}</span>;
    case 'none':
      return null;
  }
}

const PLACEHOLDERS: Record<Placeholder, string> = { presenter: 'fas fa-user', document: 'far fa-file-alt' };

/** Pictures that don't arrive are left out. */
function Pictures({ addresses, placeholder, id }: { addresses: string[]; placeholder: Placeholder; id?: string }) {
  // Addresses that failed to load. They are remembered for as long as this component stays
  // mounted, so a broken picture is not tried again on the next drawing.
  const [missing, setMissing] = useState<string[]>([]);
  // Two authors may share a photo; a repeated address would give two images the same key. The
  // number left also picks the class that styles the slides.
  const shown = [...new Set(addresses)].filter((address) => !missing.includes(address));
  if (shown.length === 0) return <Icon css={`${PLACEHOLDERS[placeholder]} tilePreview__placeholder`} />;
  return (
    <span class={`tilePreview__pictures tilePreview__pictures--${shown.length}`}>
      {shown.map((address, index) => (
        <img
          key={address}
          id={id}
          src={address}
          alt=""
          loading={index === 0 ? 'lazy' : undefined}
          decoding="async"
          style={{ '--slide': index }}
          onError={() => setMissing((others) => [...others, address])}
        />
      ))}
    </span>
  );
}

function LookedUp({ link, id }: { link: string; id: string }) {
  const [address, setAddress] = useState<string | null>(null);
  useEffect(() => {
    // A failed lookup answers null instead of rejecting, so nothing has to be caught here.
    lookUpThumbnail(link).then(setAddress);
  }, [link]);
  // The placeholder stands in both while the lookup runs and when it finds nothing.
  return <Pictures addresses={address ? [address] : []} placeholder="document" id={id} />;
}
