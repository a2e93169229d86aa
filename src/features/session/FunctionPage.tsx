/*
 * Draws the details of one programme item: its name, day, times and location, the star, and the
 * check-in tool if the item has one. The item that the page was opened with is only the starting
 * point, since `currentItem` gives the one that is drawn.
 */
import { getMessage } from '../../core/app';
import { getAgendaDate, getAgendaEndTime, getAgendaStartTime } from '../../core/time/EventDates';
import { currentItem, type ProgrammeItem } from '../../data/programme/programme';
import { comingSoonText } from '../../navigation/cards/UpcomingPage';
import type { Place } from '../../navigation/Place';
import { getCheckinTool } from '../../subjects/checkIn/CheckInHelper';
import { StarButton } from '../../subjects/stars/Star';
import { ToolsList } from '../../subjects/tools/ToolsList';
import { Page } from '../../ui/pages/Pages';
import './FunctionPage.css';

/**
 * Merges into the interface of the navigation, so that the compiler knows this page name and that
 * it takes a ProgrammeItem. It has no effect at run time.
 */
declare module '../../navigation/pages' {
  interface NamedPages {
    kelmoraFunctionContainer: ProgrammeItem;
  }
}

/** A function with a stream. Tells what it is until this version has its screens. */
export function FunctionPage({ item: opened, componentId, place }: ProgrammeItem & { place: Place }) {
  // Taken at each drawing, not once at the opening.
  const item = currentItem(opened, componentId);
  // `times` is the whole item except Name and Location, and the date helpers find their fields in
  // it.
  const { Name, Location, ...times } = item;
  const checkIn = getCheckinTool(item);
  return (
    <Page title={getMessage('Details') ?? ''}>
      <div class="functionPage">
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
