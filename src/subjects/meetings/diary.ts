import { signal } from '@preact/signals';
import { getMyContactId, getUserDetails } from '../../core/attendee';
import { recall, remember } from '../../core/remember';
import { MINUTE_MS } from '../../core/time/wallClock';
import { Turns } from '../../core/waiting/Turns';
import type { Meeting } from '../../data/records/meetings';
import { RecordStore } from '../../data/stores/RecordStore';
import { storeOfEach } from '../../data/stores/storeOfEach';
import { Meetings } from '../../data/stores/stores';

declare module '../../core/records' {
  interface UserDetails {
    /** Of an exhibitor, who may look after the meetings of a whole stand. Misspelt by the platform. */
    ExhibitorGroupCoordintatorId?: string | null;
  }
}

/** The group member whose diary the attendee reads, until the app starts anew. Empty where there is no choice. */
export const currentGroup = signal('');

export const isOwnView = () => ['', getMyContactId()].includes(currentGroup.value);

/** Nobody is called into a meeting that still waits for an answer, or has just got a No. */
export const isAgreed = ({ MeetingStatus }: Meeting) => MeetingStatus !== 'Requested' && MeetingStatus !== 'Declined';

const FRESH_MS = 60 * MINUTE_MS;
const LAST_UPDATED = 'meetingsLastUpdated';

/** When each component's diary was last loaded. */
const lastUpdates = () => recall<Record<string, string>>(LAST_UPDATED) ?? {};

/** What the organiser has arranged for somebody, and the time that is left between. */
export class Diary extends RecordStore<Meeting> {
  private readonly updates = new Turns();

  /** Without a member it is the attendee's own, the only one that the device keeps. */
  constructor(
    componentId: string,
    private readonly memberId?: string,
  ) {
    super(memberId === undefined ? Meetings : { ...Meetings, data: undefined }, componentId);
  }

  /** Whether it has been loaded within the hour, and nothing has happened to it since. */
  get isFresh() {
    const age = Date.now() - Date.parse(lastUpdates()[this.componentId] ?? '');
    return this.isOpen && age >= 0 && age < FRESH_MS;
  }

  override async load(): Promise<boolean> {
    const isLatest = this.updates.begin();
    const isTaken = await super.load({
      exhibitorGroupCoordintatorId: getUserDetails()?.ExhibitorGroupCoordintatorId,
      groupContactId: this.memberId ?? (isOwnView() ? currentGroup.peek() : ''),
    });
    // A meeting was changed meanwhile, and no later answer is on its way.
    if (!isTaken && !this.turns.isWaiting.peek()) return this.load();
    // Something may have happened to the diary while it was being stored.
    if (isTaken && this.memberId === undefined && isLatest()) this.noteUpdate(new Date().toISOString());
    return isTaken;
  }

  /** Shows what the platform has just done to a meeting. An answer that is under way may not know of it. */
  change(id: string, changes: Partial<Meeting>) {
    this.turns.outdate();
    this.update(id, changes);
    this.outdate();
    return this.store();
  }

  /** It is loaded when it is opened next, however long ago that was. */
  outdate() {
    this.updates.outdate();
    this.noteUpdate('');
  }

  private noteUpdate(time: string) {
    remember(LAST_UPDATED, JSON.stringify({ ...lastUpdates(), [this.componentId]: time }));
  }
}

/** The attendee's own diary in each component, once for the whole app. */
export const diaryOf = storeOfEach((id) => new Diary(id));
