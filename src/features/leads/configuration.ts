import { getUserDetails } from '../../core/attendee';
import { getComponentsOf } from '../../core/event';
import { getComponentData, storeComponentData } from '../../data/ComponentDataHelper';
import type { Stand } from '../../data/records/exhibitors';
import { get } from '../../data/rest';
import type { LeadQuestion } from '../../subjects/leads/leadQuestions';

/** At which stands the attendee works, and what they ask there. The device keeps a copy. */
export interface LeadConfiguration {
  Stands?: Stand[] | null;
  Questions?: LeadQuestion[] | null;
}

const storageIdOf = (componentId: string) => `ScanLeadConfiguration-${componentId}`;

export const readConfiguration = (componentId: string) => getComponentData<LeadConfiguration>(storageIdOf(componentId));

export async function loadConfiguration(componentId: string) {
  const configuration = await get<LeadConfiguration>('Component/GetScanLeadConfiguration', {
    componentId,
    exhibitorGroupCoordintatorId: getUserDetails()?.ExhibitorGroupCoordintatorId,
  });
  await storeComponentData(storageIdOf(componentId), JSON.stringify(configuration));
  return configuration;
}

export const getScanner = () => getComponentsOf('ScanLeads').at(0);

/** What is asked of a lead that came without its questions. */
export async function readQuestions() {
  const scanner = getScanner();
  return (scanner && (await readConfiguration(scanner.Id))?.Questions) || [];
}
