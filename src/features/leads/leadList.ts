import { getAppConfiguration } from '../../core/app';
import { getUserDetails } from '../../core/attendee';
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

/** Undefined in an event that shows nobody their leads. */
export function leadList() {
  const component = getAppConfiguration()?.MobileAppComponents.find(({ Type }) => Type === 'ViewLeads');
  return component && leadsOf(component.Id);
}
