/*
 * Ties the programme to one event: the attendees' agenda call, the organiser's section, and the
 * handler for the form in that section.
 */
import type { Feature } from '../../Feature';
import { changeAgendaItem } from './changeItem';
import { getMyAgendas } from './myAgendas';
import { ProgrammeSection } from './ProgrammeSection';

export const programmeFeature: Feature = (event) => ({
  rest: { 'GET Component/GetMyAgendas': (call) => getMyAgendas(event, call) },
  section: () => <ProgrammeSection event={event.content} />,
  forms: { changeAgendaItem: (form) => changeAgendaItem(event, form) },
});
