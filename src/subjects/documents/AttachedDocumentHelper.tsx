/*
 * Decides by format and platform how a document opens. Plain text becomes a page on the place's
 * stack everywhere, pictures and PDF files only in a browser; the rest goes to `openWindow`. All
 * of them pass the online check first, and nothing opens when it answers false.
 */
import { getMessage, isNative } from '../../core/app';
import { openWindow, readAddress } from '../../core/device/documents';
import * as MessageBox from '../../core/MessageBox';
import { checkOnline } from '../../core/offline/checkOnline';
import type { AttachedDocument } from '../../data/records/content';
import type { Place } from '../../navigation/Place';
import { Page } from '../../ui/pages/Pages';
import { ImagePage } from './ImagePage';
import './AttachedDocumentHelper.css';

/** Resource galleries name their documents differently. */
type ShownDocument = Omit<AttachedDocument, 'Id'> & { DisplayName?: string | null };

/** Opens a document: pictures, texts and PDF files as pages of the place where that works, others outside. */
export function showAttachedDocument(document: ShownDocument, place: Place) {
  const { PresentationDocumentFormatType: format, PresentationAttachedDocument, DisplayName } = document;
  const content = PresentationAttachedDocument ?? '';
  const title = document.PresentationAttachedDocumentName || DisplayName || '';
  if (!checkOnline(getMessage('YouNeedToBeOnlineToViewDocuments'))) return;
  // For this format `content` is the text itself, otherwise an address. It is asked before the
  // check for emptiness, so an empty text opens an empty page rather than the error.
  if (format === 'PlainText') {
    place.stack.push(() => (
      <Page title={title}>
        <p class="plainTextDocument font14">{content}</p>
      </Page>
    ));
  } else if (!content) {
    const text = getMessage('UnableToViewDocument', 'Unable to view document at this time');
    MessageBox.alert(getMessage('Error', 'Error'), text);
  } else if (format === 'Image' && !isNative()) {
    place.stack.push(() => <ImagePage title={title} imageSrc={content} />);
  } else if (format === 'Pdf' && !isNative()) {
    place.stack.push(() => <PdfPage title={title} address={content} />);
  } else {
    // In the native app pictures and PDF files end up here as well. Both flags are true for `Pdf`,
    // only the first for `UploadedDocument`, and neither for `Image`.
    openWindow(content, format === 'Pdf' || format === 'UploadedDocument', format === 'Pdf');
  }
}

/** Asks the browser's PDF view to leave out its own bars. */
const WITHOUT_BARS = '#toolbar=0&navpanes=0&scrollbar=0';

function PdfPage({ title, address }: { title: string; address: string }) {
  // Without a usable address the page keeps its title but has no frame.
  const target = readAddress(address);
  return (
    <Page title={title}>
      <div class="iFrameFullScreen">
        {target && <iframe src={target + WITHOUT_BARS} title={title} />}
        <div class="previewCoverPdf" />
      </div>
    </Page>
  );
}
