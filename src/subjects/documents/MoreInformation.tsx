import { useEffect, useState } from 'preact/hooks';
import { getMessage } from '../../core/app';
import { logFailure } from '../../core/log';
import { checkOnline } from '../../core/offline/checkOnline';
import { Icon } from '../../ui/Icon';
import { Markup } from '../../ui/Markup';
import { type DocumentQuestion, generateDynamicDocument } from './DynamicDocumentHelper';
import './MoreInformation.css';

interface Props extends DocumentQuestion {
  /** For a page that is nothing but the document: it is asked for without a tap. */
  atOnce?: boolean;
  /** A button with a label of its own, such as "My Info", stays and asks again. */
  label?: string;
}

/** The "More Information" button, and the document that takes its place. Nothing where there is no template. */
export function MoreInformation(props: Props) {
  const { dynamicDocumentId, contactId } = props;
  // Another contact starts afresh, so a late answer can't land on their page.
  return dynamicDocumentId ? <DocumentPanel key={`${dynamicDocumentId} ${contactId}`} {...props} /> : null;
}

function DocumentPanel({ atOnce, label, ...question }: Props) {
  const [html, setHtml] = useState<string | null>(null);
  const [isLoading, setLoading] = useState(false);

  async function onMoreInfo() {
    if (!checkOnline()) return;
    setLoading(true);
    try {
      setHtml(await generateDynamicDocument(question));
    } catch (error) {
      logFailure('Loading a document', error);
      setHtml(null); // which brings the button back
    }
    setLoading(false);
  }

  useEffect(() => {
    if (atOnce) onMoreInfo();
  }, []);

  return (
    <div class="moreInformation">
      {(label || (html === null && !isLoading)) && (
        <button type="button" class="nicButtonMinor moreButton" disabled={isLoading} onClick={onMoreInfo}>
          {label ?? getMessage('MoreInformation', 'More Information')}
        </button>
      )}
      <div aria-live="polite" aria-busy={isLoading}>
        {isLoading && <Icon css="fas fa-circle-notch fa-spin moreInformation__loading" />}
        {html && !isLoading && <Markup class="dynDocHtml infoContent" html={html} />}
      </div>
    </div>
  );
}
