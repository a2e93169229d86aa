/*
 * Answers three calls of the app: finding whose badge was scanned, listing the questions, and
 * taking in the answers. Answers are appended to one array, which is also the feature's state, so
 * whoever holds that state sees new ones at once.
 */
import type { DirectoryEntry } from '../../EventContent';
import type { Feature } from '../../Feature';
import { Refusal } from '../../webServer';
import { LEAD_QUESTIONS } from './leadQuestions';

/** What somebody has answered to a company's questions. */
interface LeadResponse {
  exhibitionId: string;
  contactId: string;
  responseType: string;
  sessionId: string;
  responseValues: string;
}

export const leadsFeature: Feature<LeadResponse[]> = ({ content, memory }) => {
  const { responses } = memory.keep<{ responses: LeadResponse[] }>('leads', { responses: [] });
  return {
    state: responses,
    rest: {
      /** Whose badge this is. Exhibitors may type a name where a code is damaged. */
      'GET Component/ScanLeads'({ account, parameters }) {
        if (!account.details.Exhibitor) throw new Refusal(403, 'Only exhibitors scan leads.');
        // A missing or blank filter finds nobody. Without this check, an empty text would be part
        // of every name and bring up all attendees.
        const filter = parameters.get('filter')?.trim().toLowerCase();
        if (!filter) return [];
        return content.attendees.filter((person) => isMeant(person, filter)).map(leadOf);
      },
      'GET Component/GetLeadQuestions': () => ({ Questions: LEAD_QUESTIONS }),
      'POST Component/SubmitLeadResponse'({ account: { details }, parameters }) {
        const text = (name: keyof LeadResponse) => parameters.get(name) ?? '';
        const contactId = text('contactId');
        // Attendees may answer for themselves; a `contactId` other than their own, or none, takes
        // an exhibitor's account.
        if (contactId !== details.Id && !details.Exhibitor)
          throw new Refusal(403, 'Only exhibitors answer for others.');
        // Absent parameters are kept as empty texts. Answering again adds another entry and leaves
        // the earlier one in place.
        responses.push({
          contactId,
          exhibitionId: text('exhibitionId'),
          responseType: text('responseType'),
          sessionId: text('sessionId'),
          responseValues: text('responseValues'),
        });
        return true;
      },
    },
  };
};

/**
 * The two tests run in opposite directions. A code must be contained in the filter whole, so a
 * scan may hold more text around it, while the filter may be just a part of a name: `mensah` finds
 * Kwame Mensah. Missing codes are skipped.
 */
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
