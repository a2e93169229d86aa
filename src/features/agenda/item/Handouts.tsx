/*
 * Lists the documents of all speakers of an item as buttons and opens the one that is pressed.
 * Without documents it draws nothing, not even the heading.
 */
import { getMessage } from '../../../core/app';
import { processTrackingPoint } from '../../../data/collectors/TrackingPointsCollector';
import type { Agenda } from '../../../data/records/agenda';
import type { AttachedDocument } from '../../../data/records/content';
import type { Card } from '../../../navigation/cards/Card';
import { showAttachedDocument } from '../../../subjects/documents/AttachedDocumentHelper';
import { Icon } from '../../../ui/Icon';

interface Props {
  item: Agenda;
  card: Card;
}

/** What the speakers of an item have brought to read. */
export function Handouts({ item, card }: Props) {
  // A missing list of speakers or documents counts as empty. The documents of all speakers form
  // one flat list in the order of the speakers: two from the first and none from the second make
  // two rows.
  const documents = item.SessionSpeakers?.flatMap((speaker) => speaker.PresentationAttachedDocuments ?? []) ?? [];
  if (documents.length === 0) return null;

  function open(document: AttachedDocument) {
    // Plain text is not counted as a download. Every other format is, and so is a document without
    // a format.
    if (document.PresentationDocumentFormatType !== 'PlainText') {
      processTrackingPoint('DocumentDownload', item.Id, document.Id);
    }
    showAttachedDocument(document, card);
  }

  return (
    <section>
      <h3 class="sectionTitle">{getMessage('Handouts', 'Handouts')}</h3>
      <ul class="handouts">
        {documents.map((document) => (
          <li key={document.Id}>
            <button type="button" onClick={() => open(document)}>
              <Icon css={iconOf(document)} />
              <span>{document.PresentationAttachedDocumentName}</span>
              <Icon css="fas fa-angle-right rightArrow" />
            </button>
          </li>
        ))}
      </ul>
    </section>
  );
}

const ICONS: Record<string, string> = {
  Pdf: 'far fa-file-pdf',
  Link: 'fas fa-link',
  Image: 'far fa-image',
  Video: 'fas fa-film',
};

/**
 * 'Pdf' gives 'far fa-file-pdf bodyIcon'. A missing or unlisted format falls back to the general
 * file icon.
 */
const iconOf = ({ PresentationDocumentFormatType: format }: AttachedDocument) =>
  `${ICONS[format ?? ''] ?? 'far fa-file-alt'} bodyIcon`;
