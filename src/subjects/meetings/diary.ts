import { signal } from '@preact/signals';
import { getMyContactId, getUserDetails } from '../../core/attendee';
import { recall, remember } from '../../core/remember';
import { MINUTE_MS } from '../../core/time/wallClock';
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

const FRESH_MS = 60 * MINUTE_MS;
const LAST_UPDATED = 'meetingsLastUpdated';

/** When each component's diary was last loaded. */
const lastUpdates = () => recall<Record<string, string>>(LAST_UPDATED) ?? {};

/** What the organiser has arranged for somebody, and the time that is left between. */
export class Diary extends RecordStore<Meeting> {
  private changes = 0;

  /** Without a member it is the attendee's own, the only one that the device keeps. */
  constructor(
    componentId: string,
    private readonly memberId?: string,
  ) {
    super(memberId === undefined ? Meetings : { ...Meetings, data: undefined }, componentId);
  }

  /** Whether it has been loaded within the hour, and nothing was done since that the platform may answer with more. */
  get isFresh() {
    const age = Date.now() - Date.parse(lastUpdates()[this.componentId] ?? '');
    return this.isOpen && age >= 0 && age < FRESH_MS;
  }

  override async load() {
    const { changes } = this;
    await super.load({
      exhibitorGroupCoordintatorId: getUserDetails()?.ExhibitorGroupCoordintatorId,
      groupContactId: this.memberId ?? (isOwnView() ? currentGroup.peek() : ''),
    });
    // What was done meanwhile may be missing in the answer.
    if (this.memberId === undefined && changes === this.changes) this.noteUpdate(new Date().toISOString());
  }

  /** After something was done to a meeting: the diary is loaded when it is opened next. */
  outdate() {
    this.changes += 1;
    this.noteUpdate('');
  }

  private noteUpdate(time: string) {
    remember(LAST_UPDATED, JSON.stringify({ ...lastUpdates(), [this.componentId]: time }));
  }
}

/** The attendee's own diary in each component, once for the whole app. */
export const diaryOf = storeOfEach((id) => new Diary(id));
