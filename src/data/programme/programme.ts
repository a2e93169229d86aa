import { computed } from '@preact/signals';
import { getUserDetails } from '../../core/attendee';
import { getComponentsOf, getEventId } from '../../core/event';
import { CatchUp } from '../../core/hub/CatchUp';
import type { HubMessage } from '../../core/hub/hubEvents';
import { follow } from '../../core/hub/VirtualAttendeeConnectionHelper';
import { agendaListed } from '../../core/moments';
import { downloadChanges } from '../download/download';
import type { Agenda } from '../records/agenda';
import type { MyAgenda } from '../records/myAgenda';
import { storeOfEach } from '../stores/storeOfEach';
import { Agendas, MyAgendas } from '../stores/stores';
import { changeEntry, changeItem } from './itemChanges';
import { ProgrammeStore } from './ProgrammeStore';

/**
 * The programme, once for the whole app. Lists, stars, reminders and open pages derive what they show from it, and
 * what the organiser changes comes in here and nowhere else.
 */

export const agendaOf = storeOfEach((id) => new ProgrammeStore<Agenda>(Agendas, id, changeItem));

const ownEntries = { ...MyAgendas, loaded: () => agendaListed.reach() };
export const myAgendaOf = storeOfEach((id) => new ProgrammeStore<MyAgenda>(ownEntries, id, changeEntry));

const agendas = () => getComponentsOf('Agenda').map(({ Id }) => agendaOf(Id));
const myAgendas = () => getComponentsOf('MyAgenda').map(({ Id }) => myAgendaOf(Id));

/** Resolves when all agendas that the device holds are in memory. */
export async function readProgramme() {
  await Promise.all(agendas().map((store) => store.readHeld()));
}

/** An item and the agenda component that lists it. */
export interface ProgrammeItem {
  item: Agenda;
  componentId: string;
}

/** The items of all agendas that have been read. One that several of them list stands here as often. */
export const programme = computed(() =>
  agendas().flatMap(({ records, componentId }) => records.map((item): ProgrammeItem => ({ item, componentId }))),
);

/** Ids of one item may differ in capitals. */
export const isSameId = (one: string | null | undefined, other: string) => one?.toLowerCase() === other.toLowerCase();

export const findItem = (agendaItemId: string) =>
  programme.value.find(({ item }) => isSameId(item.AgendaItemId, agendaItemId));

/** Also finds what only the attendee's own agenda has, and reads what hasn't been read yet. */
export async function findItemAcrossComponents(agendaItemId: string): Promise<Agenda | MyAgenda | undefined> {
  await Promise.all([...agendas(), ...myAgendas()].map((store) => store.readHeld()));
  const entries = myAgendas().flatMap(({ records }) => records);
  return findItem(agendaItemId)?.item ?? entries.find(({ AgendaItemId }) => isSameId(AgendaItemId, agendaItemId));
}

/** The item as it is now. Components that call this while drawing follow the organiser's changes. */
export function currentItem(opened: Agenda, componentId: string) {
  return agendaOf(componentId).latest(opened);
}

/** The latest look for what was published meanwhile. */
let download: ReturnType<typeof downloadChanges> | undefined;

/** The one door for what the organiser changes. */
export async function updateAgendaDetails(change: HubMessage<'sessionsUpdated'>) {
  await Promise.all([...agendas(), ...myAgendas()].map((store) => store.change(change, download)));
}

const loadOwnAgendas = (isOutdated: (store: ProgrammeStore<MyAgenda>) => unknown) =>
  Promise.all(
    myAgendas()
      .filter(isOutdated)
      .map((store) => store.load()),
  );

async function downloadAgendas() {
  download = downloadChanges();
  const { changed, isComplete } = await download;
  // An own agenda that nobody has opened yet lies on the device all the same.
  const visible = changed.some(({ Type }) => Type === 'Agenda') ? getUserDetails()?.VisibleComponentIds : [];
  await loadOwnAgendas(({ isOpen, componentId }) => !isOpen && visible?.includes(componentId));
  if (!isComplete) throw new Error('Some data of the event has not arrived');
}

const published = new CatchUp(downloadAgendas);

/** What nobody has told the app of, however long it has been open. */
export const lookForPublished = () => published.run();

const missedChanges = new CatchUp(() => Promise.all([downloadAgendas(), loadOwnAgendas(({ isOpen }) => isOpen)]));

/** Fetches what was published while the app couldn't hear of it. */
export const catchUp = () => missedChanges.run();

/** From the sign-in on. */
export function followProgramme() {
  follow({ on: { sessionsUpdated: updateAgendaDetails } });
  follow({ groupId: getEventId(), catchUp });
}
