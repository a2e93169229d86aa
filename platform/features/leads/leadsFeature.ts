import type { DirectoryEntry } from '../../EventContent';
import type { Feature } from '../../Feature';
import { Refusal } from '../../webServer';

export const leadsFeature: Feature = ({ content }) => ({
  rest: {
    /** Whose badge this is. Exhibitors may type a name where a code is damaged. */
    'GET Component/ScanLeads'({ account, parameters }) {
      if (!account.details.Exhibitor) throw new Refusal(403, 'Only exhibitors scan leads.');
      const filter = parameters.get('filter')?.trim().toLowerCase();
      if (!filter) return [];
      return content.attendees.filter((person) => isMeant(person, filter)).map(leadOf);
    },
  },
});

function isMeant({ ContactId, ContactIdentifier, DisplayName }: DirectoryEntry, filter: string) {
  const codes = [ContactId, ContactIdentifier].map((code) => code?.toLowerCase());
  return codes.some((code) => code && filter.includes(code)) || DisplayName.toLowerCase().includes(filter);
}

const leadOf = (person: DirectoryEntry) => ({
  Id: person.ContactId,
  Name: person.DisplayName,
  Stand: null,
  ContactId: person.ContactId,
  FirstName: person.FirstName,
  LastName: person.LastName,
  Organization: person.Organization,
  State: person.State,
  Country: person.Country,
  Photo: person.PhotoUri,
});
