/*
 * Builds one attendee's list of meetings that found no time, from the event's content alone.
 * Company entries are a sample of the exhibitor records; personal ones are the other attendees who
 * have an account. Companies come first.
 */
import type { Exhibitor } from '../../../src/data/records/exhibitors';
import type { MissedMeeting } from '../../../src/data/records/meetings';
import type { Account, EventContent } from '../../EventContent';
import { idOf } from '../../event/ids';
import { recordsOf } from '../../recordsOf';

const TYPES = ['Mutual Request', 'Exhibitor Request', 'My Request'];
const EVERY = 3;

/** Meetings that were asked for and found no time. */
export function missedMeetingsOf(content: EventContent, { details }: Account): MissedMeeting[] {
  // The filter counts positions in the full list, so 1, 4 and 7 are candidates, less the
  // attendee's own organization. The second index counts what is left, so the entries take the
  // three types in turn.
  const companies = recordsOf<Exhibitor>(content, 'Exhibitors')
    .filter((company, index) => index % EVERY === 1 && company.Organization !== details.Organization)
    .map((company, index) => ({
      Id: idOf(`missed ${details.Id} ${company.Id}`),
      ContactId: company.ContactId,
      Name: company.Organization,
      Details: `${company.FirstName} ${company.LastName}`,
      Stand: company.BoothNumber,
      Type: TYPES[index % TYPES.length],
      Exhibitor: true,
      CompanyLogo: company.Photo,
    }));
  const people = content.attendees
    .filter(({ ContactId }) => content.accounts.some(({ details: { Id } }) => Id === ContactId && Id !== details.Id))
    .map(({ ContactId, DisplayName, Organization, Country, PhotoUri }) => ({
      Id: idOf(`missed ${details.Id} ${ContactId}`),
      ContactId,
      Name: DisplayName,
      Details: Organization,
      Type: 'Attendee Request',
      Exhibitor: false,
      Country,
      Photo: PhotoUri,
    }));
  return [...companies, ...people];
}
