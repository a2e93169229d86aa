/*
 * Shows a session or a function as one plain page with its name, times and place. Both pages only
 * choose a title and hand their item to the same component, which takes the live state of that
 * item and draws it with a star button.
 */
import { getMessage } from '../core/app';
import { getAgendaDate, getAgendaEndTime, getAgendaStartTime } from '../core/EventDates';
import { useLiveItem } from '../data/agendaUpdates';
import type { Agenda } from '../data/records/agenda';
import { StarButton } from '../navigation/favourites/Star';
import { Page } from '../ui/Pages';
import './SessionPage.css';

interface Props {
  item: Agenda;
  /** The agenda that holds the item. */
  componentId: string;
}

/**
 * Adds both pages to the shared list of page names, so that the compiler knows which props belong
 * to each name.
 */
declare module '../navigation/pages' {
  interface NamedPages {
    agendaSessionContainer: Props;
    kelmoraFunctionContainer: Props;
  }
}

/** A session. */
export const SessionPage = ({ item }: Props) => <UpcomingPage title={getMessage('Session', 'Session')} item={item} />;

/** A function with a stream. */
export const FunctionPage = ({ item }: Props) => <UpcomingPage title={getMessage('Details')} item={item} />;

/** Tells what the item is until this version has its screens. */
function UpcomingPage({ title, item }: { title: string | null; item: Agenda }) {
  // What is left after name and place goes whole to the three date functions below.
  const { Name, Location, ...times } = useLiveItem(item);
  return (
    <Page title={title ?? ''}>
      <div class="sessionPage">
        <h2>{Name}</h2>
        <p>
          {getAgendaDate(times)}, {getAgendaStartTime(times)} - {getAgendaEndTime(times)}
        </p>
        <p>{Location}</p>
        <StarButton item={item} />
        <p class="greyFont">{getMessage('ComingSoon', 'We are still setting this up. Please look in again soon.')}</p>
      </div>
    </Page>
  );
}
