import { getMessage } from '../../core/app';
import { getAgendaDate, getAgendaEndTime, getAgendaStartTime } from '../../core/time/EventDates';
import { useLiveItem } from '../../data/programme/agendaUpdates';
import type { Agenda } from '../../data/records/agenda';
import type { Card } from '../../navigation/cards/Card';
import { comingSoonText } from '../../navigation/cards/UpcomingPage';
import { getCheckinTool } from '../../subjects/checkIn/CheckInHelper';
import { StarButton } from '../../subjects/stars/Star';
import { ToolsList } from '../../subjects/tools/ToolsList';
import { Page } from '../../ui/Pages';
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

type PageProps = Props & { card: Card };

/** A session. */
export const SessionPage = (props: PageProps) => <UpcomingPage title={getMessage('Session', 'Session')} {...props} />;

/** A function with a stream. */
export const FunctionPage = (props: PageProps) => <UpcomingPage title={getMessage('Details')} {...props} />;

/** Tells what the item is until this version has its screens. */
function UpcomingPage({ title, item: opened, card }: PageProps & { title: string | null }) {
  const item = useLiveItem(opened);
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
        {checkIn && <ToolsList tools={[checkIn]} onOpen={() => checkIn.open(card)} />}
        <p class="greyFont">{comingSoonText()}</p>
      </div>
    </Page>
  );
}
