import type { AgendaItemAccess } from '../../src/core/records';
import type { Account } from '../EventContent';
import type { Hub } from '../hub/Hub';

/** One passage of an attendee through a session's door. */
export interface Passage {
  ContactId: string;
  AgendaId: string;
  /** When the code was scanned, which can be long before the platform hears of it. */
  Date: string;
  Action: string;
}

export const CHECK_IN_JOB = 'CheckInAttendeeJob';

/** Who has come in to the sessions and gone out again. */
export class CheckIns {
  readonly passages: Passage[] = [];
  private readonly doneJobs = new Set<unknown>();

  constructor(
    private readonly accounts: Account[],
    private readonly hub: Hub,
  ) {}

  /** Does a job from the queue. One that was sent twice, for want of an answer, is done once. */
  receive({ $type, JobCorrelationId, CheckInOptions }: Record<string, unknown>) {
    if ($type !== CHECK_IN_JOB || this.doneJobs.has(JobCorrelationId)) return;
    this.doneJobs.add(JobCorrelationId);
    for (const passage of CheckInOptions as Passage[]) this.record(passage);
  }

  /** What a scanner at the door does as well. */
  record(passage: Passage) {
    const account = this.accounts.find(({ details }) => details.Id === passage.ContactId);
    if (!account) return;
    this.passages.push(passage);
    const access = accessOf(account, passage.AgendaId);
    const isCheckIn = passage.Action.endsWith('CheckIn');
    access.HasCheckedIn ||= isCheckIn;
    access.HasCheckedOut = !isCheckIn;
    const { AgendaItemId, HasCheckedIn, HasCheckedOut } = access;
    const confirmation = { AgendaItemId, Action: passage.Action, HasCheckedIn, HasCheckedOut };
    this.hub.send(`agendaItemCheckInsCheckOuts_${passage.ContactId}`, 'agendaItemcheckInOrOut', confirmation);
  }
}

function accessOf({ details }: Account, AgendaItemId: string): AgendaItemAccess {
  details.AgendaItemAcceses ??= [];
  const known = details.AgendaItemAcceses.find((access) => access.AgendaItemId === AgendaItemId);
  if (known) return known;
  const access = { AgendaItemId, HasCheckedIn: false, HasCheckedOut: false, AccessDenied: false };
  details.AgendaItemAcceses.push(access);
  return access;
}
