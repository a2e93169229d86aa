import type { HubMessage } from '../../../core/hub/hubEvents';
import { updateAgendaDetailsRecord } from '../../../data/programme/agendaUpdates';
import { moveSlots } from '../../../data/programme/speakerSlots';
import type { MyAgenda } from '../../../data/records/myAgenda';

/** The entry with what the organiser has changed in its item. A talk within the item moves along. */
export function withUpdate(entry: MyAgenda, message: HubMessage<'sessionsUpdated'>): MyAgenda {
  if (entry.AgendaItemId !== message.ItemId) return entry;
  const { AgendaItemDetails: item, PresentationDetails: talk } = entry;
  const changed = updateAgendaDetailsRecord(entry, message);
  const [movedTalk] = (talk && moveSlots([talk], entry.StartTime, changed.StartTime)) ?? [];
  return {
    ...changed,
    AgendaItemDetails: item && updateAgendaDetailsRecord(item, message),
    PresentationDetails: talk && { ...talk, ...movedTalk },
  };
}
