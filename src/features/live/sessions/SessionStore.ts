/*
 * A record store whose sessions take their times and places from the programme. Filters and groups
 * work on these records too, so a session that was moved is listed by its new time.
 */
import { computed } from '@preact/signals';
import { logFailure } from '../../../core/log';
import { readProgramme } from '../../../data/programme/programme';
import { RecordStore } from '../../../data/stores/RecordStore';
import { asPlanned, isHeading, type ListedSession } from './SessionFacts';

export class SessionStore<Session extends ListedSession> extends RecordStore<Session> {
  private readonly planned = computed(() => super.records.map(asPlanned));

  override get records() {
    return this.planned.value;
  }

  /** The programme knows more of the sessions. Nobody waits for it. */
  override open() {
    readProgramme().catch((error) => logFailure('Reading the programme', error));
    return super.open();
  }

  /**
   * Headings only divide the list and lead nowhere.
   */
  opens(session: Session) {
    return !isHeading(session);
  }
}
