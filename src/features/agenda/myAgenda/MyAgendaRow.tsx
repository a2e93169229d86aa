/*
 * Draws one entry of the own agenda as a row: times on the left, then the content, an arrow if the
 * entry opens, and below it the talk that was marked. The entry's kind decides which of these
 * appear. The list has already moved entry and talk to the attendee's time, so the times are only
 * formatted here.
 */
import type { MobileAppComponent } from '../../../core/records';
import { getFormattedTime } from '../../../core/time/EventDates';
import { sessionNotes } from '../../../data/programme/sessionNotes';
import type { MyAgenda, PresentationDetails } from '../../../data/records/myAgenda';
import { ItemLines } from '../../../subjects/items/ItemLines';
import { nameOf } from '../../../subjects/people/appearance';
import { Icon } from '../../../ui/Icon';
import { coloursOf, cssOf, OnNowMark } from '../list/AgendaRow';
import { canBeStarred, opens } from './kinds';
import type { MyAgendaModel } from './MyAgendaModel';
import './MyAgendaRow.css';

/** One entry in the list of the attendee's own agenda. */
export function MyAgendaRow({ item: entry, model }: { item: MyAgenda; model: MyAgendaModel }) {
  const { component } = model.card;
  // An end equal to the start is left out: 1200 to 1200 shows one time, 1200 to 1300 shows both.
  const { AgendaType, StartTime, EndTime, PresentationDetails: talk } = entry;
  // Here the session's own times stay hidden, since Talk shows those of the talk. A talk on an
  // entry of another kind isn't drawn.
  const isTalk = AgendaType === 'PresentationFavorite';
  return (
    <div class={`${cssOf(entry, component)} myAgendaRow`} style={coloursOf(entry, component)}>
      <OnNowMark item={entry} />
      <p class="agendaDates">
        {!isTalk && StartTime && <strong>{getFormattedTime(StartTime)}</strong>}
        {!isTalk && EndTime && EndTime !== StartTime && <span>{getFormattedTime(EndTime)}</span>}
      </p>
      <span class="myAgendaDivider" />
      <Content entry={entry} component={component} />
      {opens(entry) && <Icon css="fas fa-angle-right rightArrow" />}
      {isTalk && talk && <Talk talk={talk} />}
    </div>
  );
}

/** Kinds of entries that take place in a room. */
const IN_ROOMS = ['Session', 'Function', 'Presentation', 'PresentationFavorite', 'BreakActivity'];

/**
 * The lines shared with other item lists come from ItemLines; this adds what differs for the own
 * agenda. Kinds in IN_ROOMS, such as Session, leave the place icon to ItemLines, while others,
 * such as Meeting, hand over a value of their own. Notes are looked up by AgendaItemId, not by the
 * entry's Id, as they belong to the session.
 */
function Content({ entry, component }: { entry: MyAgenda; component: MobileAppComponent }) {
  // The DiaryName line needs Exhibitor to be exactly false, so a meeting whose record leaves this
  // open doesn't show it.
  const { MeetingDetails: meeting } = entry;
  return (
    <div class="myAgendaListContent itemLines">
      <ItemLines
        item={entry}
        component={component}
        hasStar={canBeStarred(entry)}
        place={entry.Location}
        placeIcon={IN_ROOMS.includes(entry.AgendaType ?? '') ? undefined : ''}
        overviews={[entry.FunctionDetails?.Overview, entry.AgendaItemDetails?.Overview]}
        notes={sessionNotes.value.get(entry.AgendaItemId ?? '')}
      >
        {meeting?.Exhibitor === false && meeting.DiaryName && <p class="greyFont">{meeting.DiaryName}</p>}
      </ItemLines>
    </div>
  );
}

/** The talk for whose sake the attendee has marked the session. It opens the speaker, not the session. */
function Talk({ talk }: { talk: PresentationDetails }) {
  // The data-part sets this block apart from the rest of the row, so that a tap on it can lead
  // elsewhere. Start and end are each left out when missing. The aria-level announces the h4 as a
  // heading of level 3.
  return (
    <div class="presentationFavorite" data-part="favorite">
      <hr class="presentationFavoriteDivider" />
      <p class="agendaDatesFavorite">
        {talk.StartTime && <strong>{getFormattedTime(talk.StartTime)}</strong>}
        {talk.EndTime && <span>{getFormattedTime(talk.EndTime)}</span>}
      </p>
      <span class="myAgendaDivider" />
      <div class="myAgendaListContent">
        <h4 class="agendaHeading" aria-level={3}>
          {talk.PaperTitle}
        </h4>
        <p>{nameOf(talk)}</p>
      </div>
      <Icon css="fas fa-angle-right rightArrow" />
    </div>
  );
}
