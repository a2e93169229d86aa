import { getFormattedTime } from '../../../core/time/EventDates';
import type { Agenda } from '../../../data/records/agenda';

/** A heading only has times where the organiser asks for them. */
export const showsTimes = ({ ShowTimes, AgendaType }: Agenda) => ShowTimes ?? AgendaType !== 'Heading';

export const timeRange = ({ StartTime, EndTime }: Pick<Agenda, 'StartTime' | 'EndTime'>) =>
  `${getFormattedTime(StartTime)} - ${getFormattedTime(EndTime)}`;
