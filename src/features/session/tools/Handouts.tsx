/*
 * Gathers the documents attached to a session's speakers into one set of tiles and opens the one
 * that is chosen. Each document is prepared together with its speaker's name before it becomes a
 * tile. Opening records a download for formats other than plain text, then shows the document at
 * the given place.
 */
import { processTrackingPoint } from '../../../data/collectors/TrackingPointsCollector';
import { currentItem } from '../../../data/programme/programme';
import { showAttachedDocument } from '../../../subjects/documents/AttachedDocumentHelper';
import { DocumentTiles } from '../../../subjects/documents/DocumentTiles';
import { prepareHandoutForPreview, type TileDocument } from '../../../subjects/documents/ResourceGalleryHelper';
import { nameOf } from '../../../subjects/people/appearance';
import { Page } from '../../../ui/pages/Pages';
import type { ToolPageProps } from '../SessionContext';
import './toolPages.css';

/** What the speakers have brought to read. */
export function Handouts({ item, componentId, place, title }: ToolPageProps) {
  const { Id, SessionSpeakers } = currentItem(item, componentId);
  // Speaker order is kept: two handouts of one speaker and one of the next give three tiles. A
  // missing list counts as empty.
  const documents = (SessionSpeakers ?? []).flatMap((speaker) =>
    (speaker.PresentationAttachedDocuments ?? []).map((handout) => prepareHandoutForPreview(handout, nameOf(speaker))),
  );

  function open(document: TileDocument) {
    // The point ties the document to the session through both ids.
    if (document.DocumentFormat !== 'PlainText') processTrackingPoint('DocumentDownload', Id, document.Id);
    showAttachedDocument(document, place);
  }

  return (
    <Page title={title}>
      <div class="sessionToolPage">
        <DocumentTiles documents={documents} onOpen={open} label={title} />
      </div>
    </Page>
  );
}
