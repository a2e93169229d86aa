import type { ComponentChildren } from 'preact';
import { getMessage } from '../../../core/app';
import type { MobileAppComponent } from '../../../core/records';
import { shorten } from '../../../core/shorten';
import { getFormattedTime, getMyAgendaEndTime, getMyAgendaStartTime } from '../../../core/time/EventDates';
import { sessionNotes } from '../../../data/programme/sessionNotes';
import type { MyAgenda, PresentationDetails } from '../../../data/records/myAgenda';
import { nameOf } from '../../../subjects/people/appearance';
import { Star } from '../../../subjects/stars/Star';
import { KeywordChips, TrackChips } from '../../../subjects/tracks/TrackChips';
import { Icon } from '../../../ui/Icon';
import { plainText } from '../../../ui/Markup';
import { coloursOf, cssOf, OnNowMark, ROW_TEXT_LENGTH } from '../list/AgendaRow';
import { canBeStarred, opens } from './kinds';
import type { MyAgendaModel } from './MyAgendaModel';
import './MyAgendaRow.css';

/** One entry in the list of the attendee's own agenda. */
export function MyAgendaRow({ item: entry, model }: { item: MyAgenda; model: MyAgendaModel }) {
  const { component } = model.card;
  const { AgendaType, StartTime, EndTime, PresentationDetails: talk } = entry;
  const isTalk = AgendaType === 'PresentationFavorite';
  return (
    <div class={`${cssOf(entry, component)} myAgendaRow`} style={coloursOf(entry, component)}>
      <OnNowMark item={entry} />
      <p class="agendaDates">
        {!isTalk && StartTime && <strong>{getMyAgendaStartTime(entry)}</strong>}
        {!isTalk && EndTime && EndTime !== StartTime && <span>{getMyAgendaEndTime(entry)}</span>}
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

function Content({ entry, component }: { entry: MyAgenda; component: MobileAppComponent }) {
  const { AgendaType, Location, Track, Keywords, MeetingDetails: meeting } = entry;
  const overviews = new Set([entry.FunctionDetails?.Overview, entry.AgendaItemDetails?.Overview].filter(Boolean));
  const notes = sessionNotes.value.get(entry.AgendaItemId ?? '');
  return (
    <div class="myAgendaListContent">
      <h3 class="agendaHeading" aria-level={2}>
        {entry.Name} {canBeStarred(entry) && <Star item={entry} colour="var(--accent)" />}
      </h3>
      {Location && (
        <Line icon={IN_ROOMS.includes(AgendaType ?? '') && 'fas fa-map-marker-alt'} isPlace>
          {Location}
        </Line>
      )}
      {meeting?.Exhibitor === false && meeting.DiaryName && <p class="greyFont">{meeting.DiaryName}</p>}
      {Boolean(Track) && (
        <Line icon="fas fa-random" isPlace>
          {getMessage('Track')}: <TrackChips item={entry} />
        </Line>
      )}
      {[...overviews].map((overview) => (
        <Line key={overview} icon="fas fa-info-circle">
          {shorten(plainText(overview ?? ''), ROW_TEXT_LENGTH)}
        </Line>
      ))}
      {component.IncludeKeywords && Keywords && Keywords.length > 0 && (
        <p>
          <KeywordChips keywords={Keywords} />
        </p>
      )}
      {notes && <Line icon="fas fa-edit">{shorten(notes, ROW_TEXT_LENGTH)}</Line>}
    </div>
  );
}

interface LineProps {
  icon: string | false;
  /** Tells where it is and what it belongs to, rather than what it is about. */
  isPlace?: boolean;
  children: ComponentChildren;
}

function Line({ icon, isPlace, children }: LineProps) {
  return (
    <p class={isPlace ? 'horizontalGrid myAgendaListContent__place' : 'horizontalGrid'}>
      {icon && <Icon css={`${icon} bodyIcon`} />}
      <span>{children}</span>
    </p>
  );
}

/** The talk for whose sake the attendee has marked the session. It opens the speaker, not the session. */
function Talk({ talk }: { talk: PresentationDetails }) {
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
