import { RecordStore } from '../../../data/stores/RecordStore';
import { isHeading, type ListedSession } from './SessionFacts';

export class SessionStore<Session extends ListedSession> extends RecordStore<Session> {
  opens(session: Session) {
    return !isHeading(session);
  }
}
