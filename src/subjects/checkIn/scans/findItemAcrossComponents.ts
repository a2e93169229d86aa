import { getAppConfiguration } from '../../../core/app';
import { getComponentData } from '../../../data/ComponentDataHelper';
import type { Agenda } from '../../../data/records/agenda';
import { isSameId } from '../AgendaAccess';
import { AGENDAS, getCheckInContext } from '../CheckInHelper';
import type { CheckInItem } from '../CheckInItem';

/** Looks through the agendas that the device holds: those of the kind that is open, or all while none is. */
export async function findItemAcrossComponents(agendaItemId: string): Promise<CheckInItem | undefined> {
  const context = getCheckInContext();
  const components = getAppConfiguration()?.MobileAppComponents ?? [];
  for (const { Id, Type, ComponentDataField } of components) {
    if (context ? Type !== context : !AGENDAS.includes(Type)) continue;
    const name = Type === 'MyAgenda' ? 'MyAgendas' : ComponentDataField;
    const items = await getComponentData<Agenda[]>(`${name}-${Id}`);
    const item = items?.find(({ AgendaItemId }) => isSameId(AgendaItemId, agendaItemId));
    if (item) return item;
  }
  return undefined;
}
