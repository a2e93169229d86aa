import type { ComponentChildren } from 'preact';
import { getMessage } from '../../../core/app';
import type { MobileAppComponent } from '../../../core/records';
import { shorten } from '../../../core/shorten';
import { readableOn } from '../../../core/theme/contrast';
import { deviceNow } from '../../../core/time/now';
import { sessionNotes } from '../../../data/programme/sessionNotes';
import type { Agenda } from '../../../data/records/agenda';
import { Star } from '../../../subjects/stars/Star';
import { KeywordChips, TrackChips } from '../../../subjects/tracks/TrackChips';
import { Icon } from '../../../ui/Icon';
import { plainText } from '../../../ui/Markup';
import type { AgendaModel } from '../AgendaModel';
import { showsTimes, timeRange } from './itemTimes';
import { isOnNow } from './onNow';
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
      <OnNowMark item={item} />
      <div class="agendaItemRow__column agendaItemRow__subject">
        <h3 class="agendaHeading" aria-level={2}>
          {item.Name} <Star item={item} colour="var(--accent)" />
        </h3>
        {overview && (
          <Line kind="what" icon="fas fa-info-circle" label="What">
            {shorten(overview, ROW_TEXT_LENGTH)}
          </Line>
        )}
        {notes && (
          <Line kind="notes" icon="fas fa-edit">
            {shorten(notes, ROW_TEXT_LENGTH)}
          </Line>
        )}
      </div>
      <div class="agendaItemRow__column agendaItemRow__occasion">
        {showsTimes(item) && (
          <Line kind="when" icon="far fa-clock" label="When">
            {timeRange(item)}
          </Line>
        )}
        {Location !== '' && (
          <Line kind="where" icon="fas fa-map-marker-alt" label="Where">
            {Location}
          </Line>
        )}
      </div>
      <div class="agendaItemRow__column agendaItemRow__labels">
        {Boolean(Track) && (
          <Line kind="track" icon="fas fa-random" label="Track">
            <TrackChips item={item} />
          </Line>
        )}
        {component.IncludeKeywords && Keywords && Keywords.length > 0 && (
          <p class="agendaItemRow__keywords">
            <KeywordChips keywords={Keywords} />
          </p>
        )}
      </div>
      {!isHeading && <Icon css="fas fa-angle-right rightArrow" />}
    </div>
  );
}

/** A component of its own, so that a tick of the clock draws nothing else. */
export function OnNowMark({ item }: { item: Agenda }) {
  if (!isOnNow(item, deviceNow())) return null;
  return <span class="agendaOnNow defaultBackground" role="img" aria-label={getMessage('OnNow', 'On now')} />;
}

interface LineProps {
  /** Its place among the lines. */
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

const textColourOf = (item: Agenda) => readableOn(item.AgendaBackgroundColor, item.AgendaTextColor);

export function cssOf(item: Agenda, { UseAgendaColor }: MobileAppComponent) {
  if (!UseAgendaColor) return 'agendaRow';
  return `agendaRow agendaColoredPostContainer ${textColourOf(item) ? 'agendaRow--ownText' : ''}`;
}

export function coloursOf(item: Agenda, { UseAgendaColor }: MobileAppComponent) {
  if (!UseAgendaColor) return undefined;
  return { background: item.AgendaBackgroundColor || undefined, '--agenda-text': textColourOf(item) };
}
