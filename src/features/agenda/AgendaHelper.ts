import { logFailure } from '../../core/log';
import type { AgendaItemAccess } from '../../core/records';
import { changeUserDetails } from '../../data/configuration';
import { get } from '../../data/rest';
import { syncContactAgendaItemAccess } from '../../subjects/checkIn/AgendaAccess';

interface Rights {
  AllowedToJoinSessionIds: string[];
  AgendaItemAcceses: AgendaItemAccess[];
}

/**
 * Asks which sessions the attendee may join now, and with `accesses` also where they have checked in. What was
 * known before stays when there is no answer. Returns whether there was one.
 */
export async function refreshAllowedToJoinSessionIds({ accesses }: { accesses: boolean }) {
  try {
    const rights = await get<Partial<Rights> | null>('Component/GetAllowedToJoinSessionIds');
    if (!isComplete(rights)) throw new Error('A reply without its lists');
    const { AllowedToJoinSessionIds, AgendaItemAcceses } = rights;
    await changeUserDetails(accesses ? { AllowedToJoinSessionIds, AgendaItemAcceses } : { AllowedToJoinSessionIds });
    if (accesses) syncContactAgendaItemAccess(AgendaItemAcceses, true);
    return true;
  } catch (error) {
    logFailure('Asking for the sessions to join', error);
    return false;
  }
}

const isComplete = (rights: Partial<Rights> | null): rights is Rights =>
  Array.isArray(rights?.AllowedToJoinSessionIds) && Array.isArray(rights.AgendaItemAcceses);
