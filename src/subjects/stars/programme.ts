import { computed, signal } from '@preact/signals';
import { getAppConfiguration } from '../../core/app';
import type { HubMessage } from '../../core/hub/hubEvents';
import { on } from '../../core/hub/VirtualAttendeeConnectionHelper';
import { getComponentData } from '../../data/ComponentDataHelper';
import { updateAgendaDetailsRecord } from '../../data/programme/agendaUpdates';
import type { Agenda } from '../../data/records/agenda';
import { isStarred, keyOf, refreshed, type Starrable } from './FavoriteItemsHelper';

/** An item and the agenda component that lists it. */
export interface ProgrammeItem {
  item: Agenda;
  componentId: string;
}

/**
 * The items of all agendas by their key, kept in memory: reminders look for theirs every few seconds, and the
 * attendee's own agenda at every star.
 */
const programme = signal<ReadonlyMap<string, ProgrammeItem> | null>(null);

export const findItem = (item: Starrable) => programme.value?.get(keyOf(item));

/** The starred items of the programme; null until both it and the stars are known. */
export const getEnabledFavorites = () => favorites.value;
const favorites = computed(() => {
  if (!programme.value || !refreshed.value) return null;
  return [...programme.value.values()].map(({ item }) => item).filter(isStarred);
});

let reading: Promise<void> | undefined;

/** Resolves when the programme is there. */
export function readProgramme() {
  if (!reading) {
    on('sessionsUpdated', followUpdate);
    reading = read();
  }
  return reading;
}

/** The device holds newer agendas. */
export function refreshProgramme() {
  if (reading) reading = read();
}

async function read() {
  const agendas = getAppConfiguration()?.MobileAppComponents.filter(({ Type }) => Type === 'Agenda') ?? [];
  const items = new Map<string, ProgrammeItem>();
  for (const { Id: componentId } of agendas) {
    for (const item of (await getComponentData<Agenda[]>(`Agendas-${componentId}`)) ?? []) {
      if (!items.has(keyOf(item))) items.set(keyOf(item), { item, componentId });
    }
  }
  programme.value = items;
}

function followUpdate(message: HubMessage<'sessionsUpdated'>) {
  const items = new Map(programme.peek());
  for (const [key, { item, componentId }] of items) {
    if (item.Id === message.ItemId) items.set(key, { item: updateAgendaDetailsRecord(item, message), componentId });
  }
  if (programme.peek()) programme.value = items;
}
