import type { EventContent } from '../../EventContent';
import type { AgendaItem } from '../../event/programme/agenda';

/** The items of every agenda. */
export function programmeOf({ configuration, componentData }: EventContent) {
  const agendas = configuration.MobileAppComponents.filter(({ Type }) => Type === 'Agenda');
  return agendas.flatMap(({ Id }) => (componentData[Id] ?? []) as AgendaItem[]);
}
