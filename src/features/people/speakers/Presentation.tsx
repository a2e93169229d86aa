/*
 * Draws one entry in a speaker's list of presentations. `Presentation` looks for the session in
 * the programme and makes the facts a button only if it finds one that is streamed; the handouts
 * have a button of their own, which pushes `HandoutsPage` onto the stack of the place. The day and
 * the times come from `timesOf`, the other facts from the presentation's own record.
 */
import { getMessage } from '../../../core/app';
import { processTrackingPoint } from '../../../data/collectors/TrackingPointsCollector';
import { isSameId, programme } from '../../../data/programme/programme';
import type { AttachedDocument } from '../../../data/records/content';
import type { SpeakerPresentation } from '../../../data/records/people';
import type { Place } from '../../../navigation/Place';
import { showAttachedDocument } from '../../../subjects/documents/AttachedDocumentHelper';
import { DocumentTiles } from '../../../subjects/documents/DocumentTiles';
import { prepareHandoutForPreview } from '../../../subjects/documents/ResourceGalleryHelper';
import { Icon } from '../../../ui/Icon';
import { Page } from '../../../ui/pages/Pages';
import { timesOf } from './timesOf';

interface Props {
  presentation: SpeakerPresentation;
  place: Place;
}

/** When and where a speaker is on, with the ways into the session and to the handouts. */
export function Presentation({ presentation, place }: Props) {
  const { Title, AgendaItemId, PresentationAttachedDocuments } = presentation;
  // Without an id there is nothing to look for. When no session is found, the same facts are drawn
  // in a plain block without the arrow, so that nothing invites a tap that leads nowhere.
  const session = AgendaItemId ? findStreamed(AgendaItemId) : undefined;
  const showHandouts = () => place.stack.push(() => <HandoutsPage presentation={presentation} place={place} />);
  return (
    <li class="presentation">
      {session ? (
        <button
          type="button"
          class="presentation__session"
          onClick={() => place.push('agendaSessionContainer', session)}
        >
          <SessionFacts presentation={presentation} />
          <Icon css="fas fa-angle-right rightArrow" />
        </button>
      ) : (
        <div class="presentation__session">
          <SessionFacts presentation={presentation} />
        </div>
      )}
      {Title && (
        <div class="presentation__title">
          <h3 class="defaultColor">{getMessage('Title')}</h3>
          <p dir="auto">{Title}</p>
        </div>
      )}
      {Boolean(PresentationAttachedDocuments?.length) && (
        <button type="button" class="presentation__handouts" onClick={showHandouts}>
          <Icon css="far fa-sticky-note bodyIcon" />
          <strong>{getMessage('Handouts', 'Handouts')}</strong>
          <Icon css="fas fa-angle-right rightArrow" />
        </button>
      )}
    </li>
  );
}

/**
 * The programme also holds items of other types and sessions without a stream, and these are
 * passed over. Reading `programme.value` while drawing ties the entry to the programme: it can
 * turn into a button, or back, when the programme changes.
 */
const findStreamed = (id: string) =>
  programme.value.find(
    ({ item }) => item.AgendaType === 'Session' && item.EnableLiveStreaming && isSameId(item.AgendaItemId, id),
  );

/**
 * A fact without text is left out together with its icon. The icon is also the list key, so the
 * three must stay different.
 */
function SessionFacts({ presentation }: Pick<Props, 'presentation'>) {
  const { day, times } = timesOf(presentation);
  const facts = [
    ['fas fa-calendar-alt', day],
    ['far fa-clock', times],
    ['fas fa-map-marker-alt', presentation.Location],
  ];
  return (
    <span class="presentation__facts">
      <bdi class="agendaHeading">{presentation.Name}</bdi>
      {facts.map(
        ([icon, text]) =>
          text && (
            <span key={icon} class="horizontalGrid font14">
              <Icon css={`${icon} bodyIcon`} />
              {text}
            </span>
          ),
      )}
    </span>
  );
}

/**
 * Each handout is prepared for the preview with its own Organization. A presentation without
 * documents gives an empty list, since `documents` would otherwise be undefined.
 */
function HandoutsPage({ presentation: { AgendaItemId, PresentationAttachedDocuments }, place }: Props) {
  const title = getMessage('Handouts', 'Handouts');
  const documents = PresentationAttachedDocuments?.map((handout) =>
    prepareHandoutForPreview(handout, handout.Organization),
  );

  // Plain text is shown without being tracked as a download. For the other formats the tracking
  // point, with the ids of the session and the document, is set before the document opens.
  function open(document: AttachedDocument) {
    if (document.PresentationDocumentFormatType !== 'PlainText') {
      processTrackingPoint('DocumentDownload', AgendaItemId, document.Id);
    }
    showAttachedDocument(document, place);
  }

  return (
    <Page title={title}>
      <div class="speakerHandouts">
        <DocumentTiles documents={documents ?? []} label={title} onOpen={open} />
      </div>
    </Page>
  );
}
