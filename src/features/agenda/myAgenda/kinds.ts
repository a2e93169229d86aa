import type { Agenda } from '../../../data/records/agenda';
import type { MyAgenda } from '../../../data/records/myAgenda';
import { NO_ITEM } from '../../../subjects/stars/FavoriteItemsHelper';

/** What an entry of the attendee's own agenda can do, by its `AgendaType`. */

/** A break needs no page, and a hotel has its page on the day of arrival. */
export const opens = ({ AgendaType }: MyAgenda) => AgendaType !== 'Break' && AgendaType !== 'HotelCheckout';

const SHOW_OPTIONS: Record<string, string> = {
  Function: 'Functions',
  Session: 'AgendaSessions',
  HotelBooking: 'Accommodation',
  HotelCheckout: 'Accommodation',
  TravelBooking: 'Travel',
  Presentation: 'Presentations',
};

/** Whether a my-agenda that shows these kinds takes a starred item of the type. */
export function canShowAgendaType(showOptions?: string | string[] | null, agendaType?: string | null) {
  return !showOptions || !agendaType || showOptions.includes(SHOW_OPTIONS[agendaType] ?? agendaType);
}

const STARRED_KINDS = ['Session', 'PresentationFavorite', 'BreakActivity', 'Information', 'Function', 'Presentation'];
export const canBeStarred = ({ AgendaType }: MyAgenda) => STARRED_KINDS.includes(AgendaType ?? '');

/** Notes belong to an item of the programme. */
export function takesNotes({ AgendaType, AgendaItemId }: MyAgenda) {
  return AgendaType === 'Session' || (AgendaType === 'PresentationFavorite' && AgendaItemId !== NO_ITEM);
}

/** Sessions with a stream or a door have a page of their own. */
export function hasSessionPage({ EnableLiveStreaming, CheckInMethod, CheckOutMethod }: Agenda) {
  return Boolean(EnableLiveStreaming) || CheckInMethod !== 'None' || CheckOutMethod !== 'None';
}
