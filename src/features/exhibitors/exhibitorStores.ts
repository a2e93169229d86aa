import { RecordStore } from '../../data/stores/RecordStore';
import { storeOfEach } from '../../data/stores/storeOfEach';
import { Exhibitors } from '../../data/stores/stores';

/** The exhibitors of each component, for its card and for whoever shows what belongs to them. */
export const exhibitorsOf = storeOfEach((id) => new RecordStore(Exhibitors, id));
