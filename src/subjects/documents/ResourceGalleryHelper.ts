import type { AttachedDocument, ResourceGalleryDocument } from '../../data/records/content';
import type { Brochure } from '../../data/records/exhibitors';

/** The platform's numbers for the kinds of documents in a library. */
export const GALLERY_TYPES = { poster: 2, presenter: 0, exhibitor: 3, onDemand: 1 } as const;

/** What a tile draws: a document of the library, or a brochure or a handout in the same form. */
export type TileDocument = ResourceGalleryDocument & AttachedDocument & { readonly SubText1?: string | null };

const BROCHURE_FORMATS = new Map([
  ['Document', 'Pdf'],
  ['Link', 'Link'],
  ['VideoUrl', 'Video'],
]);

/** The result serves the tile and `showAttachedDocument` alike. */
export function prepareBrochureForPreview<Given extends Brochure>(brochure: Given): Given & TileDocument {
  const format = BROCHURE_FORMATS.get(brochure.BrochureType ?? '');
  return {
    ...brochure,
    ...(format && { DocumentFormat: format, PresentationDocumentFormatType: format }),
    GalleryType: GALLERY_TYPES.exhibitor,
    DisplayName: brochure.Name,
    SubText1: brochure.Description,
    PresentationAttachedDocument: brochure.Document || brochure.Link,
  };
}

/** The same for what a presentation comes with. `Organization` is the line that says whose it is. */
export const prepareHandoutForPreview = (handout: AttachedDocument, Organization?: string | null): TileDocument => ({
  ...handout,
  GalleryType: GALLERY_TYPES.exhibitor,
  DisplayName: handout.PresentationAttachedDocumentName,
  DocumentFormat: handout.PresentationDocumentFormatType,
  DocumentUri: handout.PresentationAttachedDocument,
  Link: handout.PresentationAttachedDocument,
  Organization,
});

/** Posters and presenters' documents belong to people and to a session, and can be starred. */
export const hasAuthors = ({ GalleryType }: TileDocument) =>
  GalleryType === GALLERY_TYPES.poster || GalleryType === GALLERY_TYPES.presenter;
