/*
 * Shows the detail page of an entry: a layout chosen by its kind, followed by the parts that kinds
 * share, namely speakers, check-in and survey. The entry is taken afresh from the model on each
 * drawing and handed down, so the layout and the shared parts agree on its state.
 */
import type { ComponentType } from 'preact';
import { getMessage } from '../../../../core/app';
import type { MyAgenda } from '../../../../data/records/myAgenda';
import { getCheckinTool } from '../../../../subjects/checkIn/CheckInHelper';
import { useLatest } from '../../../../subjects/lists/useLatest';
import { SessionSpeakers } from '../../../../subjects/people/SessionSpeakers';
import { StartSurveyButton } from '../../../../subjects/surveys/StartSurveyButton';
import { ToolsList } from '../../../../subjects/tools/ToolsList';
import { Page } from '../../../../ui/pages/Pages';
import { itemInAttendeeTime } from '../../attendeeTime';
import type { MyAgendaModel } from '../MyAgendaModel';
import { HotelLayout, TravelLayout } from './journeyLayouts';
import type { LayoutProps } from './LayoutProps';
import { MeetingLayout } from './MeetingLayout';
import { FunctionLayout, PresentationLayout, SessionLayout } from './programmeLayouts';
import '../../item/AgendaDetail.css';
import './MyAgendaDetail.css';

/**
 * Keyed by AgendaType. A kind without a line here gets the text 'Unknown type' in place of a
 * layout, so a new kind that can be opened needs one. Kinds that are shown like a session share
 * SessionLayout.
 */
const LAYOUTS: Record<string, ComponentType<LayoutProps>> = {
  Session: SessionLayout,
  PresentationFavorite: SessionLayout,
  BreakActivity: SessionLayout,
  Information: SessionLayout,
  Function: FunctionLayout,
  Presentation: PresentationLayout,
  HotelBooking: HotelLayout,
  TravelBooking: TravelLayout,
  Meeting: MeetingLayout,
};

interface Props {
  entry: MyAgenda;
  model: MyAgendaModel;
}

/** The page of an entry. It follows what the organiser changes. */
export function MyAgendaDetail({ entry: opened, model }: Props) {
  const { card } = model;
  // find reads a signal, so the page is drawn again when the entries change. The opened entry is
  // passed along for the case that the Id is no longer found.
  const entry = useLatest(opened, model.find(opened.Id));
  // The capital letter matters: JSX takes a lower-case name for an HTML element, not for a
  // component.
  const Layout = LAYOUTS[entry.AgendaType ?? ''];
  const speakers = speakersOf(entry);
  // Without a tool for this entry the list of tools is left out.
  const checkIn = getCheckinTool(entry);
  return (
    <Page title={getMessage('Details') ?? ''}>
      <article class="agendaDetail">
        {Layout ? <Layout entry={entry} card={card} isGone={model.store.lacks(entry.Id)} /> : 'Unknown type'}
        {speakers.length > 0 && (
          <section>
            <h3 class="sectionTitle">{getMessage('Speakers', 'Speakers')}</h3>
            <SessionSpeakers speakers={speakers} place={card} />
          </section>
        )}
        {checkIn && <ToolsList tools={[checkIn]} onOpen={() => checkIn.open(card)} />}
        <StartSurveyButton item={entry} place={card} />
      </article>
    </Page>
  );
}

/**
 * The speakers belong to the session inside the entry, whose times are still the event's, so that
 * session is converted first. If it or its speakers are missing, the empty list makes the section
 * disappear.
 */
const speakersOf = ({ AgendaItemDetails: item }: MyAgenda) => (item && itemInAttendeeTime(item).SessionSpeakers) ?? [];
