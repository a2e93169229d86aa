/*
 * Opens a document of a library and tells what can be done with it. openDocument first reports the
 * visit if the document is a tracked kind of brochure, then reshapes the document into the fields
 * that showAttachedDocument takes. The gallery type and the formats decide which field supplies
 * the content.
 */
import { getMessage } from '../../../core/app';
import { processTrackingPoint } from '../../../data/collectors/TrackingPointsCollector';
import type { ResourceGalleryDocument } from '../../../data/records/content';
import type { Place } from '../../../navigation/Place';
import { showAttachedDocument } from '../../../subjects/documents/AttachedDocumentHelper';
import { GALLERY_TYPES } from '../../../subjects/documents/ResourceGalleryHelper';

/**
 * Keyed by BrochureType. A type that is not listed here is not tracked.
 */
const BROCHURE_POINTS = new Map([
  ['Link', 'BrochureGalleryVisitedUrl'],
  ['Document', 'BrochureGalleryViewedBrochure'],
  ['VideoUrl', 'BrochureGalleryViewedVideo'],
]);

export function openDocument(document: ResourceGalleryDocument, place: Place) {
  const { BrochureType, ExhibitionId, Id } = document;
  const point = BROCHURE_POINTS.get(BrochureType ?? '');
  // The report needs both ids; if one is missing, the document still opens.
  if (point && ExhibitionId && Id) processTrackingPoint(point, ExhibitionId, Id);
  showAttachedDocument(mapToAttachedDocument(document), place);
}

function mapToAttachedDocument(document: ResourceGalleryDocument) {
  const [format, content] = formatAndContent(document);
  return {
    PresentationAttachedDocumentName: document.DisplayName,
    PresentationDocumentFormatType: format,
    PresentationAttachedDocument: content,
  };
}

/**
 * The order of the tests matters: on-demand documents count as links whatever their
 * DocumentFormat, and an exhibitor's brochure goes by BrochureType unless that is 'Document',
 * which falls through to DocumentFormat.
 */
function formatAndContent(document: ResourceGalleryDocument) {
  const { GalleryType, BrochureType, DocumentFormat, Link, PlainText, DocumentUri } = document;
  if (GalleryType === GALLERY_TYPES.onDemand) return ['Link', Link];
  if (GalleryType === GALLERY_TYPES.exhibitor && BrochureType !== 'Document') return [BrochureType, Link];
  if (DocumentFormat === 'PlainText') return [DocumentFormat, PlainText];
  // A video is found through Link, the remaining formats through DocumentUri.
  return [DocumentFormat, DocumentFormat === 'Video' ? Link : DocumentUri];
}

/** A poster or a presenter may have an entry and no document. */
export const hasDocument = ({ GalleryType, DocumentFormat }: ResourceGalleryDocument) =>
  GalleryType === GALLERY_TYPES.exhibitor || Boolean(DocumentFormat);

export function getActionVerb({ BrochureType, DocumentFormat }: ResourceGalleryDocument) {
  // Tested first, so a brochure of type 'Link' says Visit even if its DocumentFormat is 'Video'.
  if (BrochureType === 'Link' || DocumentFormat === 'Link') return getMessage('Visit', 'Visit');
  return DocumentFormat === 'Video' ? getMessage('Play', 'Play') : getMessage('View', 'View');
}
