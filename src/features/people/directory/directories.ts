import type { MobileAppComponent } from '../../../core/records';
import type { Attendee } from '../../../data/records/people';
import { peopleBy } from '../../../data/stores/peopleBy';
import { storeOfEach } from '../../../data/stores/storeOfEach';
import { Attendees } from '../../../data/stores/stores';
import { DirectoryStore } from '../../../subjects/directories/DirectoryStore';
import { displayOrderOf, POSITION_FIRST } from './displayOrder';

/** Thousands of people take long to read, so their lists are made before their cards, and kept. */
const storeOf = storeOfEach((id) => new DirectoryStore<Attendee>(Attendees, id));

export const orderOf = ({ DisplayOrder }: MobileAppComponent) => displayOrderOf(DisplayOrder, POSITION_FIRST);

export function directoryOf(component: MobileAppComponent) {
  const store = storeOf(component.Id);
  store.arrange(peopleBy[orderOf(component).by]);
  return store;
}
