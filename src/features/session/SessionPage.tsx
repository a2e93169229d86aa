import { getMessage } from '../../core/app';
import { getAgendaDate, getAgendaEndTime, getAgendaStartTime } from '../../core/time/EventDates';
import { currentItem } from '../../data/programme/programme';
import type { Agenda } from '../../data/records/agenda';
import { comingSoonText } from '../../navigation/cards/UpcomingPage';
import type { Place } from '../../navigation/Place';
import { getCheckinTool } from '../../subjects/checkIn/CheckInHelper';
import { StarButton } from '../../subjects/stars/Star';
import { ToolsList } from '../../subjects/tools/ToolsList';
import { Page } from '../../ui/pages/Pages';
import './SessionPage.css';

interface Props {
  item: Agenda;
  /** The agenda that holds the item. */
  componentId: string;
}

declare module '../../navigation/pages' {
  interface NamedPages {
    agendaSessionContainer: Props;
    kelmoraFunctionContainer: Props;
  }
}

type PageProps = Props & { place: Place };

/** A session. */
export const SessionPage = (props: PageProps) => <UpcomingPage title={getMessage('Session', 'Session')} {...props} />;

/** A function with a stream. */
export const FunctionPage = (props: PageProps) => <UpcomingPage title={getMessage('Details')} {...props} />;

/** Tells what the item is until this version has its screens. */
function UpcomingPage({ title, item: opened, componentId, place }: PageProps & { title: string | null }) {
  const item = currentItem(opened, componentId);
  const { Name, Location, ...times } = item;
  const checkIn = getCheckinTool(item);
  return (
    <Page title={title ?? ''}>
      <div class="sessionPage">
        <h2>{Name}</h2>
        <p>
          {getAgendaDate(times)}, {getAgendaStartTime(times)} - {getAgendaEndTime(times)}
        </p>
        <p>{Location}</p>
        <StarButton item={item} />
        {checkIn && <ToolsList tools={[checkIn]} onOpen={() => checkIn.open(place)} />}
        <p class="greyFont">{comingSoonText()}</p>
      </div>
    </Page>
  );
}
