/*
 * Chooses what a tile shows at its top, without loading anything. The gallery type comes first and
 * settles the usual pictures, such as a presenter's photo or a company's logo; `byFormat` then
 * keeps these or replaces them by what the document itself offers. The caller draws the answer
 * according to its `kind`.
 */
import { GALLERY_TYPES, type TileDocument } from '../ResourceGalleryHelper';

export type Placeholder = 'presenter' | 'document';

export type Preview =
  /** Without a picture the placeholder shows; several take turns. */
  | { kind: 'pictures'; addresses: string[]; placeholder: Placeholder }
  | { kind: 'youTube'; videoId: string }
  | { kind: 'lookedUp'; link: string }
  | { kind: 'text'; text: string }
  | { kind: 'none' };

type Address = string | null | undefined;

const MOST_SLIDES = 4;

/**
 * Empty addresses are dropped before the cut, so they don't use up any of the four places.
 */
const pictures = (addresses: Address[], placeholder: Placeholder): Preview => ({
  kind: 'pictures',
  addresses: addresses.flatMap((address) => address || []).slice(0, MOST_SLIDES),
  placeholder,
});

/** What stands at the top of a document's tile. */
export function previewOf(document: TileDocument): Preview {
  const { GalleryType, DocumentFormat, DocumentId, PhotoUri, CompanyLogoUri, LinkImageUri, Authors } = document;
  switch (GalleryType) {
    case GALLERY_TYPES.presenter: {
      const photo = pictures([PhotoUri], 'presenter');
      // Without a format the photo shows. The format "None" is a text like any other, so it goes
      // on to `byFormat` and ends with no preview.
      return DocumentFormat ? byFormat(document, photo) : photo;
    }
    case GALLERY_TYPES.exhibitor: {
      const logo = pictures([CompanyLogoUri || LinkImageUri], 'document');
      // "None" has to be caught here, since `byFormat` would answer it with nothing and the logo
      // would be lost.
      return DocumentFormat === 'None' ? logo : byFormat(document, logo);
    }
    case GALLERY_TYPES.poster: {
      const photos = Authors?.map((author) => author.PhotoUri) ?? [];
      // With a document the authors' photos merely stand in for it, so the placeholder is a
      // document; without one the poster is shown by its people.
      return DocumentId ? byFormat(document, pictures(photos, 'document')) : pictures(photos, 'presenter');
    }
    case GALLERY_TYPES.onDemand:
      return byFormat(document, pictures([], 'document'));
    default:
      return { kind: 'none' };
  }
}

/**
 * `usual` is what shows when the format has no picture of its own. Unknown or missing formats get
 * nothing, not `usual`.
 */
function byFormat(document: TileDocument, usual: Preview): Preview {
  const { DocumentFormat, Link, LinkImageUri, DocumentUri, PlainText, PresentationAttachedDocument } = document;
  switch (DocumentFormat) {
    case 'Pdf':
    case 'Link':
    case 'UploadedDocument':
      return usual;
    case 'Video':
      return Link ? (videoPreview(Link) ?? usual) : { kind: 'none' };
    case 'Image':
      return pictures([LinkImageUri || DocumentUri], 'document');
    case 'PlainText':
      // The text may be in any of three fields, and the first that isn't empty wins.
      return { kind: 'text', text: PlainText || PresentationAttachedDocument || DocumentUri || '' };
    default:
      return { kind: 'none' };
  }
}

/**
 * Null tells the caller to keep its usual pictures: the site is another one, or a YouTube link
 * yielded no id.
 */
function videoPreview(link: string): Preview | null {
  const videoId = /youtube|youtu\.be/.test(link) ? youTubeId(link) : '';
  if (videoId) return { kind: 'youTube', videoId };
  return link.includes('vimeo') ? { kind: 'lookedUp', link } : null;
}

/** A watch link names the video in a parameter, every other at the end of its path. */
const youTubeId = (link: string) => /[?&]v=([^&#]+)/.exec(link)?.[1] ?? /\/([^/?#]*)(?:[?#]|$)/.exec(link)?.[1];
