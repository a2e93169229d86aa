import type { ComponentChildren } from 'preact';
import { getMessage } from '../../../core/app';
import type { MobileAppComponent } from '../../../core/records';
import { shorten } from '../../../core/shorten';
import { sessionNotes } from '../../../data/programme/sessionNotes';
import type { Agenda } from '../../../data/records/agenda';
import { Star } from '../../../subjects/stars/Star';
import { KeywordChips, TrackChips } from '../../../subjects/tracks/TrackChips';
import { Icon } from '../../../ui/Icon';
import { plainText } from '../../../ui/Markup';
import type { AgendaModel } from '../AgendaModel';
import { showsTimes, timeRange } from './itemTimes';
import './AgendaRow.css';

/** How much of a longer text a row shows. */
export const ROW_TEXT_LENGTH = 40;

declare module '../../../core/records' {
  interface MobileAppComponent {
    /** Rows take the colours that the organiser gave to single items. */
    UseAgendaColor?: boolean;
    IncludeKeywords?: boolean;
  }
}

/** One item in the agenda's list. */
export function AgendaRow({ item, model }: { item: Agenda; model: AgendaModel }) {
  const { component } = model.card;
  const { AgendaType, Location, Track, Keywords } = item;
  const isHeading = AgendaType === 'Heading';
  const overview = plainText(item.Overview ?? '');
  const notes = sessionNotes.value.get(item.AgendaItemId ?? '');
  const css = `${cssOf(item, component)} agendaItemRow ${isHeading ? 'agendaItemRow--heading' : ''}`;
  return (
    <div class={css} style={coloursOf(item, component)}>
      {model.clock.isOnNow(item) && <OnNowMark />}
      <h3 class="agendaHeading">
        {item.Name} <Star item={item} colour="var(--accent)" />
      </h3>
      {Location !== '' && (
        <Line kind="where" icon="fas fa-map-marker-alt" label="Where">
          {Location}
        </Line>
      )}
      {showsTimes(item) && (
        <Line kind="when" icon="far fa-clock" label="When">
          {timeRange(item)}
        </Line>
      )}
      {Boolean(Track) && (
        <Line kind="track" icon="fas fa-random" label="Track">
          <TrackChips item={item} />
        </Line>
      )}
      {overview && (
        <Line kind="what" icon="fas fa-info-circle" label="What">
          {shorten(overview, ROW_TEXT_LENGTH)}
        </Line>
      )}
      {component.IncludeKeywords && Keywords && Keywords.length > 0 && (
        <p class="agendaItemRow__keywords">
          <KeywordChips keywords={Keywords} />
        </p>
      )}
      {notes && (
        <Line kind="notes" icon="fas fa-edit">
          {shorten(notes, ROW_TEXT_LENGTH)}
        </Line>
      )}
      {!isHeading && <Icon css="fas fa-angle-right rightArrow" />}
    </div>
  );
}

export function OnNowMark() {
  return <span class="agendaOnNow defaultBackground" role="img" aria-label={getMessage('OnNow', 'On now') ?? ''} />;
}

interface LineProps {
  /** Its place where the row is wide. */
  kind: 'where' | 'when' | 'track' | 'what' | 'notes';
  icon: string;
  label?: string;
  children: ComponentChildren;
}

function Line({ kind, icon, label, children }: LineProps) {
  return (
    <p class={`horizontalGrid agendaItemRow__${kind}`}>
      <Icon css={`${icon} bodyIcon`} />
      {label && <span class="agendaWhereWhatWhen">{getMessage(label)}</span>}
      <span>{children}</span>
    </p>
  );
}

export function cssOf({ AgendaTextColor }: Agenda, { UseAgendaColor }: MobileAppComponent) {
  if (!UseAgendaColor) return 'agendaRow';
  return `agendaRow agendaColoredPostContainer ${AgendaTextColor ? 'agendaRow--ownText' : ''}`;
}

export function coloursOf({ AgendaTextColor, AgendaBackgroundColor }: Agenda, { UseAgendaColor }: MobileAppComponent) {
  if (!UseAgendaColor) return undefined;
  return { background: AgendaBackgroundColor || undefined, '--agenda-text': AgendaTextColor || undefined };
}
