import { getComponentsOf } from '../../core/event';
import { RecordStore } from '../../data/stores/RecordStore';
import { storeOfEach } from '../../data/stores/storeOfEach';
import { Exhibitors } from '../../data/stores/stores';

/** Hundreds of stands take long to read, so their lists are made before their cards, and kept. */
export async function readExhibitors() {
  await Promise.all(getComponentsOf('Exhibitors').map(({ Id }) => exhibitorsOf(Id).readHeld()));
}

/** The exhibitors of each component, for its card and for whoever shows what belongs to them. */
export const exhibitorsOf = storeOfEach((id) => new RecordStore(Exhibitors, id));
