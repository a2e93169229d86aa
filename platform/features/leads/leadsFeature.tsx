/*
 * Answers the app's requests for scanning leads and hands the same leads to a section for display.
 * The configuration tells an account its stands and the questions, a search finds the person, and
 * a submitted response can then be read back page by page. The handlers that deal with leads share
 * one `Leads` object, which is built on the kept responses and on the state of the people feature.
 */
import type { Feature } from '../../Feature';
import { Refusal } from '../../webServer';
import { peopleFeature } from '../people/peopleFeature';
import { type LeadResponse, Leads } from './Leads';
import { LeadsSection } from './LeadsSection';
import { LEAD_QUESTIONS } from './leadQuestions';

export const leadsFeature: Feature<LeadResponse[]> = (event) => {
  // This very array goes to `Leads` and out again as `state`, so putting a new array in one place
  // would part the two.
  const { responses } = event.memory.keep<{ responses: LeadResponse[] }>('leads', { responses: [] });
  const leads = new Leads(event, event.stateOf(peopleFeature), responses);
  return {
    state: responses,
    rest: {
      'GET Component/GetScanLeadConfiguration': ({ account }) => ({
        Stands: leads.standsOf(account),
        Questions: LEAD_QUESTIONS,
      }),
      'GET Component/ScanLeads'({ account, parameters }) {
        // The search is refused before the filter is read; an exhibitor who sends no filter
        // searches with empty text.
        if (!account.details.Exhibitor) throw new Refusal(403, 'Only exhibitors scan leads.');
        return leads.search(parameters.get('filter')?.trim() ?? '');
      },
      'GET Component/GetLeads'({ account, parameters }) {
        // `Number(null)` is 0, so a missing `start` begins at the first record and a missing
        // `limit` means no end. With start 20 and limit 10 the slice runs from 20 up to, but not
        // including, 30.
        const [start, limit] = ['start', 'limit'].map((name) => Number(parameters.get(name)));
        return leads.recordsFor(account).slice(start, limit ? (start ?? 0) + limit : undefined);
      },
      'GET Component/GetLeadQuestions': () => ({ Questions: LEAD_QUESTIONS }),
      'POST Component/SubmitLeadResponse'({ account, parameters }) {
        const text = (name: string) => parameters.get(name) ?? '';
        const answers = {
          contactId: text('contactId'),
          exhibitionId: text('exhibitionId'),
          responseType: text('responseType'),
          sessionId: text('sessionId'),
          responseValues: text('responseValues'),
        };
        leads.submit(account, answers, text('leadManagementResponseId'));
        return true;
      },
    },
    section: () => <LeadsSection content={event.content} leads={leads} />,
  };
};
