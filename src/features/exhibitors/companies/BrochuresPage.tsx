/*
 * Shows a company's brochures as tiles on a page of their own. Each is prepared for preview while
 * drawing, and a tap opens the prepared document at the given place.
 */
import type { Brochure } from '../../../data/records/exhibitors';
import type { Place } from '../../../navigation/Place';
import { showAttachedDocument } from '../../../subjects/documents/AttachedDocumentHelper';
import { DocumentTiles } from '../../../subjects/documents/DocumentTiles';
import { prepareBrochureForPreview } from '../../../subjects/documents/ResourceGalleryHelper';
import { Page } from '../../../ui/pages/Pages';
import './BrochuresPage.css';

interface Props {
  title: string;
  brochures: readonly Brochure[];
  place: Place;
  onOpen?(brochure: Brochure): void;
}

/** What a company has to read or to watch. */
export function BrochuresPage({ title, brochures, place, onOpen }: Props) {
  const documents = brochures.map(prepareBrochureForPreview);
  return (
    <Page title={title}>
      <div class="brochures">
        <DocumentTiles
          documents={documents}
          label={title}
          onOpen={(document) => {
            // A caller that wants to know of the opening hears of it first, and receives the
            // prepared document.
            onOpen?.(document);
            showAttachedDocument(document, place);
          }}
        />
      </div>
    </Page>
  );
}
