import { getUserDetails } from '../../core/attendee';
import { getComponentsOf } from '../../core/event';
import { CatchUp } from '../../core/hub/CatchUp';
import type { ViewLead } from '../../data/records/people';
import { RecordStore } from '../../data/stores/RecordStore';
import { storeOfEach } from '../../data/stores/storeOfEach';
import { ViewLeads } from '../../data/stores/stores';

class LeadStore extends RecordStore<ViewLead> {
  /** The leads of the company for which the attendee works. */
  override load() {
    return super.load({ exhibitorGroupCoordintatorId: getUserDetails()?.ExhibitorGroupCoordintatorId });
  }
}

/** What the company's stands have captured, as the platform knows it. */
export const leadsOf = storeOfEach((id) => new LeadStore(ViewLeads, id));

const getListComponent = () => getComponentsOf('ViewLeads').at(0);

const changes = new CatchUp(async () => {
  const component = getListComponent();
  if (component) await leadsOf(component.Id).load();
});

/** Brings the list what the platform has got since. */
export const refreshLeads = () => changes.run();

/** As the platform has them now, for sending one. None in an event that shows nobody their leads. */
export async function askForLeads() {
  const component = getListComponent();
  if (!component) return [];
  const store = new LeadStore(ViewLeads, component.Id); // where no other request can overtake this one
  store.isReadForAction = true;
  await store.load();
  return store.records;
}
