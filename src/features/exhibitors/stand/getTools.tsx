/*
 * Decides which tools an exhibitor's page offers and what each one opens. A fixed table holds, for
 * each tool, how it is named, when it is offered and how it opens. getTools filters that table and
 * binds exhibitor, model and name, so that callers get entries whose open needs no arguments.
 * Opening pushes a page on the card's stack, except for the notes, which are left to
 * showMeetingNotes.
 */
import { getMessage } from '../../../core/app';
import { loggedIn } from '../../../core/attendee';
import { isOnline } from '../../../core/offline/connection';
import { processTrackingPoint } from '../../../data/collectors/TrackingPointsCollector';
import type { Brochure, Exhibitor } from '../../../data/records/exhibitors';
import { InformationRequest } from '../../../subjects/leads/InformationRequest';
import { showMeetingNotes } from '../../../subjects/notes/MeetingNotesHelper';
import type { ToolEntry } from '../../../subjects/tools/ToolsList';
import { BrochuresPage } from '../companies/BrochuresPage';
import type { ExhibitorsModel } from '../ExhibitorsModel';
import { ExhibitorPresentations } from '../presentations/ExhibitorPresentations';
import { FaqPage } from './FaqPage';
import { InformationPage } from './InformationPage';

declare module '../../../core/records' {
  // Adds the switches to the shared component record from here. Both are optional, so the tests
  // below compare them with true and an absent switch leaves its tool out.
  interface MobileAppComponent {
    EnableFaqWidget?: boolean;
    EnableRequestInfo?: boolean;
  }
}

interface ExhibitorTool extends ToolEntry {
  open(): void;
}

/** What an exhibitor offers beside its staff, in this order. Components that call this while drawing follow changes. */
export const getTools = (exhibitor: Exhibitor, model: ExhibitorsModel): ExhibitorTool[] =>
  TOOLS.filter(({ isOffered }) => isOffered(exhibitor, model)).map(({ nameIn, open, ...tool }) => {
    // Worked out after the filter, so just for tools that are offered. The same text labels the
    // tool and becomes the title of what it opens.
    const name = nameIn(model);
    return { ...tool, name, open: () => open(exhibitor, model, name) };
  });

/**
 * A tool as the table holds it. The name is a function because it depends on the message texts or
 * on the model, and is asked for at each call of getTools.
 */
interface Tool extends Omit<ToolEntry, 'name'> {
  nameIn(model: ExhibitorsModel): string;
  isOffered(exhibitor: Exhibitor, model: ExhibitorsModel): boolean;
  open(exhibitor: Exhibitor, model: ExhibitorsModel, title: string): void;
}

/**
 * Together with documentsOf this splits the brochures without overlap: of two with the type
 * VideoUrl and three others, this one gives 2 and the other 3. A missing list counts as empty.
 */
const videosOf = ({ Brochures }: Exhibitor) => Brochures?.filter(isVideo) ?? [];
const documentsOf = ({ Brochures }: Exhibitor) => Brochures?.filter((brochure) => !isVideo(brochure)) ?? [];
/**
 * Declared after its users, which works because they call it only once they are called themselves.
 */
const isVideo = ({ BrochureType }: Brochure) => BrochureType === 'VideoUrl';

/**
 * Takes one of the two splits and gives back an open function for the table. Opening a brochure
 * records a BrochureDownload with the ids of exhibitor and brochure; for PlainText the test ends
 * at its first half and nothing is recorded.
 */
const showBrochures =
  (brochuresOf: (exhibitor: Exhibitor) => Brochure[]): Tool['open'] =>
  (exhibitor, { card }, title) =>
    card.stack.push(() => (
      <BrochuresPage
        title={title}
        brochures={brochuresOf(exhibitor)}
        place={card}
        onOpen={({ Id, DocumentFormat }) =>
          DocumentFormat === 'PlainText' || processTrackingPoint('BrochureDownload', exhibitor.Id, Id)
        }
      />
    ));

/**
 * The order of the entries is the order of the result, since filter and map both keep it.
 */
const TOOLS: Tool[] = [
  {
    type: 'ExhibtorInformation',
    nameIn: () => getMessage('ExhibtorInformation', 'Exhibitor Information'),
    iconCssClass: 'fal fa-info-circle',
    container: 'exhibtorInformationContainer',
    // The page draws the document of this id, so without one the tool is left out.
    isOffered: (_, { card }) => Boolean(card.component.DynamicDocumentId),
    open: ({ ContactId }, { card }, title) =>
      card.stack.push(() => <InformationPage title={title} contactId={ContactId} component={card.component} />),
  },
  {
    type: 'VideoGallery',
    nameIn: () => getMessage('VideoGallery', 'Video Gallery'),
    iconCssClass: 'fas fa-photo-video',
    container: 'videoGalleryContainer',
    // Offline the gallery is left out even when there are videos. The Brochures entry below has no
    // such test and stays.
    isOffered: (exhibitor) => videosOf(exhibitor).length > 0 && isOnline(),
    open: showBrochures(videosOf),
  },
  {
    type: 'FrequentlyAskedQuestions',
    nameIn: () => getMessage('FrequentlyAskedQuestions', 'Frequently Asked Questions'),
    iconCssClass: 'fas fa-question-circle',
    container: 'frequentlyAskedQuestionsContainer',
    // Only those who are signed in can read them.
    isOffered: (_, { card }) => card.component.EnableFaqWidget === true && loggedIn(),
    open: ({ Id }, { card }, title) => card.stack.push(() => <FaqPage title={title} exhibitorId={Id} />),
  },
  {
    type: 'Brochures',
    nameIn: () => getMessage('Brochures', 'Brochures'),
    iconCssClass: 'far fa-sticky-note',
    container: 'brochuresContainer',
    isOffered: (exhibitor) => documentsOf(exhibitor).length > 0,
    open: showBrochures(documentsOf),
  },
  {
    type: 'RequestInfo',
    nameIn: () => getMessage('RequestInfoFromExhibitor', 'Request Info from Exhibitor'),
    iconCssClass: 'far fa-sticky-note',
    container: 'requestInfoContainer',
    isOffered: (_, { card }) => card.component.EnableRequestInfo === true && loggedIn(),
    open: (exhibitor, { card }, title) =>
      card.stack.push(() => <InformationRequest company={exhibitor} title={title} place={card} />),
  },
  {
    type: 'MyNotes',
    nameIn: () => getMessage('MyNotes', 'My Notes'),
    iconCssClass: 'far fa-sticky-note',
    container: 'myNotesContainer',
    isOffered: () => true,
    open: ({ Id }, { card }, title) => showMeetingNotes(card, { kind: 'exhibitor', id: Id, title }),
  },
  {
    type: 'LivePresentations',
    // The one name that comes from the model and not from getMessage.
    nameIn: ({ presentationsTitle }) => presentationsTitle,
    iconCssClass: 'fas fa-users',
    container: 'livePresentationsContainer',
    isOffered: (_, model) => model.hasLivePresentations.value && isOnline(),
    open: (exhibitor, { card }, title) =>
      card.stack.push(() => <ExhibitorPresentations title={title} exhibitor={exhibitor} card={card} />),
  },
];
