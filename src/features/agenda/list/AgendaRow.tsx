/*
 * Draws one agenda item as a row of the list, with a mark while it is on now. The organiser's
 * colours only count where the component has UseAgendaColor set. cssOf gives the classes and
 * coloursOf the inline style; both ask textColourOf, so that the class for an own text colour and
 * the colour itself come and go together.
 */
import { getMessage } from '../../../core/app';
import type { MobileAppComponent } from '../../../core/records';
import { readableOn } from '../../../core/theme/contrast';
import { nowInSteps } from '../../../core/time/now';
import { sessionNotes } from '../../../data/programme/sessionNotes';
import type { Agenda } from '../../../data/records/agenda';
import { ItemLines } from '../../../subjects/items/ItemLines';
import { Icon } from '../../../ui/Icon';
import type { AgendaModel } from '../AgendaModel';
import { showsTimes, timeRange } from './itemTimes';
import { isOnNow } from './onNow';
import './AgendaRow.css';

/**
 * This adds the field to the shared type and does nothing at run time. It is optional, and a
 * component without it draws plain rows.
 */
declare module '../../../core/records' {
  interface MobileAppComponent {
    /** Rows take the colours that the organiser gave to single items. */
    UseAgendaColor?: boolean;
  }
}

/** One item in the agenda's list. */
export function AgendaRow({ item, model }: { item: Agenda; model: AgendaModel }) {
  const { component } = model.card;
  // A heading cannot be opened, so it gets no arrow.
  const isHeading = item.AgendaType === 'Heading';
  const css = `${cssOf(item, component)} agendaItemRow itemLines ${isHeading ? 'agendaItemRow--heading' : ''}`;
  return (
    <div class={css} style={coloursOf(item, component)}>
      <OnNowMark item={item} />
      <ItemLines
        item={item}
        component={component}
        times={showsTimes(item) && timeRange(item)}
        place={item.Location}
        overviews={[item.Overview]}
        notes={sessionNotes.value.get(item.AgendaItemId ?? '')}
        hasLabels
      />
      {!isHeading && <Icon css="fas fa-angle-right rightArrow" />}
    </div>
  );
}

/** A component of its own, so that a tick of the clock draws nothing else. */
export function OnNowMark({ item }: { item: Agenda }) {
  // The time is read in here and not in AgendaRow, which would otherwise be drawn again with each
  // step of the clock.
  if (!isOnNow(item, nowInSteps())) return null;
  return <span class="agendaOnNow defaultBackground" role="img" aria-label={getMessage('OnNow', 'On now')} />;
}

const textColourOf = (item: Agenda) => readableOn(item.AgendaBackgroundColor, item.AgendaTextColor);

export function cssOf(item: Agenda, { UseAgendaColor }: MobileAppComponent) {
  if (!UseAgendaColor) return 'agendaRow';
  // 'agendaRow--ownText' is only added when there is a text colour to go with it.
  return `agendaRow agendaColoredPostContainer ${textColourOf(item) ? 'agendaRow--ownText' : ''}`;
}

export function coloursOf(item: Agenda, { UseAgendaColor }: MobileAppComponent) {
  if (!UseAgendaColor) return undefined;
  // An empty background becomes undefined, so that no background is set on the row at all.
  return { background: item.AgendaBackgroundColor || undefined, '--agenda-text': textColourOf(item) };
}
