import type { MobileAppComponent } from '../../../core/records';
import type { Attendee } from '../../../data/records/people';
import { storeOfEach } from '../../../data/stores/storeOfEach';
import { Attendees } from '../../../data/stores/stores';
import { DirectoryStore } from './DirectoryStore';
import { arrangementOf, displayOrderOf, POSITION_FIRST } from './displayOrder';

/** Thousands of people take long to read, so their lists are made before their cards, and kept. */
const storeOf = storeOfEach((id) => new DirectoryStore<Attendee>(Attendees, id));

export const orderOf = ({ DisplayOrder }: MobileAppComponent) => displayOrderOf(DisplayOrder, POSITION_FIRST);

export function directoryOf(component: MobileAppComponent) {
  const store = storeOf(component.Id);
  store.arrange(arrangementOf(orderOf(component)));
  return store;
}
