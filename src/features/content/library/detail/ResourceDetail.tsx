import type { ComponentChild } from 'preact';
import { useEffect, useState } from 'preact/hooks';
import { getMessage } from '../../../../core/app';
import { logFailure } from '../../../../core/log';
import { getAttendeeList } from '../../../../data/attendeeList';
import type { AttachedAuthor, ResourceGalleryDocument } from '../../../../data/records/content';
import type { Card } from '../../../../navigation/cards/Card';
import { ResourceGalleryTile } from '../../../../subjects/documents/DocumentTiles';
import { hasAuthors } from '../../../../subjects/documents/ResourceGalleryHelper';
import { plainText } from '../../../../ui/Markup';
import { Page } from '../../../../ui/pages/Pages';
import { type GalleryComponent, isIn } from '../galleries';
import { getActionVerb, hasDocument, openDocument } from '../openDocument';
import { attachedAuthorsOf } from './authors';
import { PosterInfo, PresenterInfo } from './infos';
import './ResourceDetail.css';

interface Props {
  document: ResourceGalleryDocument;
  card: Card;
  filterButton: ComponentChild;
}

/** What is known of a document, and the button that opens it. */
export function ResourceDetail({ document, card, filterButton }: Props) {
  // Whoever comes back from a document's page finds the library's own bar.
  const [wasCovered, setCovered] = useState(false);
  const title = wasCovered ? plainText(card.component.Heading) : getMessage('Details', 'Details');

  function onShowResource() {
    const { depth } = card.stack;
    openDocument(document, card);
    if (card.stack.depth > depth) setCovered(true);
  }

  return (
    <Page title={title} buttons={wasCovered && filterButton}>
      <article class="resourceInfo">
        {hasAuthors(document) ? (
          <AuthoredInfo document={document} component={card.component} />
        ) : (
          <section>
            <ResourceGalleryTile document={document} />
          </section>
        )}
      </article>
      {hasDocument(document) && (
        <footer class="resourceAction">
          <button type="button" class="nicButtonMajor showResourceButton" onClick={onShowResource}>
            {getActionVerb(document)}
          </button>
        </footer>
      )}
    </Page>
  );
}

/** Only this page needs the list of attendees, so the library itself never waits for it. */
function AuthoredInfo({ document, component }: { document: ResourceGalleryDocument; component: GalleryComponent }) {
  const [AttachedAuthors, setAuthors] = useState<AttachedAuthor[]>([]);
  useEffect(() => {
    getAttendeeList()
      .then((attendees) => setAuthors(attachedAuthorsOf(document, attendees, component)))
      .catch((error) => logFailure('Reading the list of attendees', error));
  }, [document, component]);
  const Info = isIn('poster')(document) ? PosterInfo : PresenterInfo;
  return <Info document={{ ...document, AttachedAuthors }} component={component} />;
}
