import { randomUUID } from 'node:crypto';
import { jsonOf, membersOf, textOf } from '../../../src/core/outsideData';
import type { Exhibitor, Sponsor } from '../../../src/data/records/exhibitors';
import type { Account, DirectoryEntry } from '../../EventContent';
import type { RunningEvent } from '../../RunningEvent';
import { recordsOf } from '../../recordsOf';
import { Refusal } from '../../webServer';
import type { Profiles } from '../people/Profiles';
import { demoLeads } from './demoLeads';
import { LEAD_QUESTIONS } from './leadQuestions';

/** What somebody has answered to a company's questions, or its staff for them. */
export interface LeadResponse {
  id: string;
  /** ISO 8601. */
  date: string;
  exhibitionId: string;
  contactId: string;
  /** Empty when the company's staff have scanned a badge. */
  responseType: string;
  sessionId: string;
  responseValues: string;
}

/** By their `responseType`. */
const TYPES = new Map([
  ['', 'Met at the stand'],
  ['UnattendedExhibitor', 'Asked for information'],
  ['UnattendedSession', 'Asked during a session'],
]);

/** The leads of all companies. Each company's staff see and change those of its own stands only. */
export class Leads {
  constructor(
    private readonly event: RunningEvent,
    private readonly people: Profiles,
    /** In the order in which they came. One that was answered again is there again. */
    private readonly responses: LeadResponse[],
  ) {}

  /** A company stands in the hall, and, as a partner, at the entrance. */
  standsOf({ details: { ExhibitorGroupCoordintatorId: id } }: Account) {
    const { content } = this.event;
    const inHall = recordsOf<Exhibitor>(content, 'Exhibitors').filter(
      ({ ContactId, Contacts }) => id && (ContactId === id || Contacts?.some((contact) => contact.Id === id)),
    );
    const atEntrance = recordsOf<Sponsor>(content, 'Sponsors').filter(
      ({ ContactId, GroupMemberContactIds }) => id && (ContactId === id || GroupMemberContactIds?.includes(id)),
    );
    return [
      ...inHall.map(({ Id, Organization, BoothNumber }) => standRecord(Id, Organization, `Stand ${BoothNumber}`)),
      ...atEntrance.map(({ Id, Organization }) => standRecord(Id, Organization, 'Partners’ table')),
    ];
  }

  /**
   * `changedId`: of earlier answers about the same person. These replace them, except for those that they don't name: no
   * device can repeat a remark, as the list doesn't hold any.
   */
  submit(account: Account, answers: Omit<LeadResponse, 'id' | 'date'>, changedId: string) {
    const earlier = this.of(account).find(({ id }) => id === changedId);
    const isStaff = this.standsOf(account).some(({ ExhibitionId }) => ExhibitionId === answers.exhibitionId);
    const isOwn = answers.contactId === account.details.Id;
    if ((!isOwn && !isStaff) || (changedId && !earlier)) {
      throw new Refusal(403, 'Only its own staff answer at a stand.');
    }
    this.responses.push(
      earlier
        ? { ...earlier, responseValues: withAnswers(earlier.responseValues, answers.responseValues) }
        : { id: randomUUID(), date: new Date().toISOString(), ...answers },
    );
  }

  /** As the list of a company's staff has them. */
  recordsFor(account: Account) {
    return this.of(account).map((response) => {
      const entry = this.event.content.attendees.find(({ ContactId }) => ContactId === response.contactId);
      const answers = membersOf(jsonOf(response.responseValues));
      return {
        ...(entry && leadRecord(this.people.entryShown(entry))),
        Id: response.id,
        ContactId: response.contactId,
        ExhibitionId: response.exhibitionId,
        Type: TYPES.get(response.responseType),
        Date: response.date,
        Questions: LEAD_QUESTIONS.map((question) => ({
          ...question,
          ValidResponses: [answers[question.QuestionId] ?? []].flat(),
        })),
      };
    });
  }

  /** What was written beside the answers. The company's list doesn't hold it. */
  remarksIn(id: string) {
    const answers = membersOf(jsonOf(this.responses.findLast((response) => response.id === id)?.responseValues));
    return Object.keys(answers).flatMap((name) => (name.startsWith('af_') && textOf(answers[name])) || []);
  }

  /** Whose badge this is: nobody is found by a part of their name. */
  search(text: string) {
    const parts = text.toLowerCase().split(',');
    const { attendees, accounts } = this.event.content;
    const byAddress = accounts.find(({ email }) => email.toLowerCase() === text.toLowerCase())?.details.Id;
    return attendees
      .filter(({ ContactId, ContactIdentifier }) =>
        [ContactId, ContactIdentifier].some(
          (code) => code && (code === byAddress || parts.includes(code.toLowerCase())),
        ),
      )
      .map((entry) => leadRecord(this.people.entryShown(entry)));
  }

  private of(account: Account) {
    const stands = this.standsOf(account).map(({ ExhibitionId }) => ExhibitionId);
    const earlier = stands.slice(0, 1).flatMap((exhibitionId) => demoLeads(this.event, exhibitionId));
    const latest = new Map([...earlier, ...this.responses].map((response) => [response.id, response]));
    return [...latest.values()].filter(({ exhibitionId }) => stands.includes(exhibitionId));
  }
}

const withAnswers = (earlier: string, later: string) =>
  JSON.stringify({ ...membersOf(jsonOf(earlier)), ...membersOf(jsonOf(later)) });

const standRecord = (ExhibitionId: string, Name: string | null | undefined, StandName: string) => ({
  ExhibitionId,
  Name,
  StandName,
});

const leadRecord = (person: DirectoryEntry) => ({
  Id: person.ContactId,
  Name: person.DisplayName,
  Stand: null,
  ContactId: person.ContactId,
  FirstName: person.FirstName,
  LastName: person.LastName,
  Position: person.Position,
  Organization: person.Organization,
  State: person.State,
  Country: person.Country,
  Photo: person.PhotoUri,
});
