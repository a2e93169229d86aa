/*
 * Shows one library document on its own page, with a button below it if there is something to
 * open. A document with authors goes through AuthoredInfo, which reads the attendee list, works
 * out the attached authors and passes them to the poster or presenter layout. Any other document
 * is drawn as its gallery tile and needs no such reading.
 */
import { useEffect, useState } from 'preact/hooks';
import { getMessage } from '../../../../core/app';
import { logFailure } from '../../../../core/log';
import { getAttendeeList } from '../../../../data/attendeeList';
import type { AttachedAuthor, ResourceGalleryDocument } from '../../../../data/records/content';
import type { Card } from '../../../../navigation/cards/Card';
import { ResourceGalleryTile } from '../../../../subjects/documents/DocumentTiles';
import { hasAuthors } from '../../../../subjects/documents/ResourceGalleryHelper';
import { Page } from '../../../../ui/pages/Pages';
import { type GalleryComponent, isIn } from '../galleries';
import { getActionVerb, hasDocument, openDocument } from '../openDocument';
import { attachedAuthorsOf } from './authors';
import { PosterInfo, PresenterInfo } from './infos';
import './ResourceDetail.css';

interface Props {
  document: ResourceGalleryDocument;
  card: Card;
}

/** What is known of a document, and the button that opens it. */
export function ResourceDetail({ document, card }: Props) {
  return (
    <Page title={getMessage('Details', 'Details')}>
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
          <button type="button" class="nicButtonMajor showResourceButton" onClick={() => openDocument(document, card)}>
            {getActionVerb(document)}
          </button>
        </footer>
      )}
    </Page>
  );
}

/** Only this page needs the list of attendees, so the library itself never waits for it. */
function AuthoredInfo({ document, component }: { document: ResourceGalleryDocument; component: GalleryComponent }) {
  // Starts empty, so the page is drawn at once and the authors appear when the list arrives. If
  // the reading fails, that is logged and the page stays without them.
  const [AttachedAuthors, setAuthors] = useState<AttachedAuthor[]>([]);
  // Both dependencies are compared by identity: another document object, even with equal contents,
  // starts a new reading.
  useEffect(() => {
    getAttendeeList()
      .then((attendees) => setAuthors(attachedAuthorsOf(document, attendees, component)))
      .catch((error) => logFailure('Reading the list of attendees', error));
  }, [document, component]);
  // The capital letter matters: JSX would take a lower-case name for an HTML tag.
  const Info = isIn('poster')(document) ? PosterInfo : PresenterInfo;
  // A copy, so the caller's document stays unchanged. Its own AttachedAuthors are replaced by the
  // ones worked out here, even while that list is still empty.
  return <Info document={{ ...document, AttachedAuthors }} component={component} />;
}
