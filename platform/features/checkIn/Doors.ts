import type { AgendaItemAccess } from '../../../src/core/records';
import type { Account } from '../../EventContent';
import type { RunningEvent } from '../../RunningEvent';

/** One passage of an attendee through a session's door. */
export interface Passage {
  ContactId: string;
  AgendaId: string;
  /** When the code was scanned, which can be long before the platform hears of it. */
  Date: string;
  Action: string;
}

export const CHECK_IN_JOB = 'CheckInAttendeeJob';
export const CHECK_IN_GROUP = 'agendaItemCheckInsCheckOuts';

/** Who has come in to the sessions and gone out again. */
export class Doors {
  readonly passages: Passage[];
  private readonly doneJobs: Set<unknown>;

  constructor(private readonly event: RunningEvent) {
    const kept = event.memory.keep('doors', { passages: [] as Passage[], doneJobs: new Set() });
    this.passages = kept.passages;
    this.doneJobs = kept.doneJobs;
  }

  /** Does a job from the queue. One that was sent twice, for want of an answer, is done once. Nobody scans for others. */
  receive({ $type, JobCorrelationId, CheckInOptions }: Record<string, unknown>, sender: string | null) {
    if ($type !== CHECK_IN_JOB || this.doneJobs.has(JobCorrelationId)) return;
    this.doneJobs.add(JobCorrelationId);
    for (const passage of CheckInOptions as Passage[]) if (passage.ContactId === sender) this.record(passage);
  }

  /** What a scanner at the door does as well. */
  record(passage: Passage) {
    const { ContactId, AgendaId: AgendaItemId, Action } = passage;
    const account = this.event.content.accounts.find(({ details }) => details.Id === ContactId);
    if (!account) return;
    const before = this.accessesOf(account).find((access) => access.AgendaItemId === AgendaItemId);
    const { HasCheckedIn, HasCheckedOut } = accessAfter(passage, before);
    this.passages.push(passage);
    const confirmation = { AgendaItemId, Action, HasCheckedIn, HasCheckedOut };
    this.event.hub.send(`${CHECK_IN_GROUP}_${ContactId}`, 'agendaItemcheckInOrOut', confirmation);
  }

  /** What the organiser has allowed the attendee, with where they have been since. */
  accessesOf({ details }: Account): AgendaItemAccess[] {
    const accesses = new Map(details.AgendaItemAcceses?.map((access) => [access.AgendaItemId, access]));
    for (const passage of this.passages.filter(({ ContactId }) => ContactId === details.Id)) {
      accesses.set(passage.AgendaId, accessAfter(passage, accesses.get(passage.AgendaId)));
    }
    return [...accesses.values()];
  }
}

function accessAfter({ AgendaId, Action }: Passage, before?: AgendaItemAccess): AgendaItemAccess {
  const isCheckIn = Action.endsWith('CheckIn');
  return {
    AgendaItemId: AgendaId,
    AccessDenied: false,
    ...before,
    HasCheckedIn: before?.HasCheckedIn || isCheckIn,
    HasCheckedOut: !isCheckIn,
  };
}
