import type { MobileAppComponent } from '../../../core/records';
import type { Attendee } from '../../../data/records/people';
import { Attendees } from '../../../data/stores/stores';
import { DirectoryStore } from './DirectoryStore';
import { arrangementOf, displayOrderOf, POSITION_FIRST } from './displayOrder';

/** Thousands of people take long to read, so their lists are made before their cards, and kept. */
const stores = new Map<string, DirectoryStore<Attendee>>();

export const orderOf = ({ DisplayOrder }: MobileAppComponent) => displayOrderOf(DisplayOrder, POSITION_FIRST);

export function directoryOf(component: MobileAppComponent) {
  const key = `${component.Id} ${component.DisplayOrder}`;
  const known = stores.get(key);
  if (known) return known;
  const store = new DirectoryStore<Attendee>({ ...Attendees, ...arrangementOf(orderOf(component)) }, component.Id);
  store.followDevice();
  stores.set(key, store);
  return store;
}
