import type { EventContent } from '../../EventContent';
import type { AgendaItem } from '../../event/programme/agenda';
import { recordsOf } from '../../recordsOf';

/** The items of every agenda. */
export const programmeOf = (content: EventContent) => recordsOf<AgendaItem>(content, 'Agenda');
