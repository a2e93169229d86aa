import { getEventId } from '../../../../core/event';
import { send } from '../../../../core/hub/VirtualAttendeeConnectionHelper';
import { logFailure } from '../../../../core/log';
import { guid } from '../../../../core/random';
import { delay } from '../../../../core/waiting/delay';
import { repeat } from '../../../../core/waiting/repeat';
import { isAnswer } from '../../../../data/cloud/untilAnswered';
import { enter, leave, type Participant, ping } from '../PresentationTables';

const PING_MS = 30_000;
const RETRY_MS = 5000;
/** Browsers let a hidden page's timers fire once a minute. */
const READ_EVERYWHERE_MS = 70_000;

let latest: Attendance | undefined;

/** Keeps the platform informed that the attendee is in a presentation, and that they have left. */
export class Attendance {
  private readonly visitId = guid();
  private stopPinging: (() => void) | undefined;
  private isOver = false;

  constructor(private readonly presentationId: string) {
    latest = this;
  }

  /** Throws when the platform can't be known to have it: nobody waits where nobody knows of them. */
  async enter() {
    await enter(this.presentationId, this.visitId);
    if (this.isOver) return;
    this.announce('online');
    this.stopPinging ??= repeat('Staying in a presentation', PING_MS, () => ping(this.presentationId));
  }

  /** Another device of the attendee has taken the seat. */
  isReplacedIn({ VisitId }: Participant) {
    return Boolean(VisitId) && VisitId !== this.visitId;
  }

  /** The attendee doesn't wait for it. The platform is told until it has heard, unless they come back meanwhile. */
  async end() {
    this.stop();
    const isBack = () => latest !== this && latest?.presentationId === this.presentationId;
    while (!isBack()) {
      try {
        await leave(this.presentationId);
        return this.announce('offline');
      } catch (error) {
        logFailure('Leaving a presentation', error);
        if (isAnswer(error)) return;
      }
      await delay(RETRY_MS);
    }
  }

  /**
   * The presenting side has sent the attendee out. Their other devices have to read that, too: "offline" would tell these
   * to take the seat again.
   */
  async endAsRemoved() {
    this.stop();
    this.announce('offline');
    await delay(READ_EVERYWHERE_MS);
    await this.end();
  }

  /** Without a word: another device of the attendee keeps the seat. */
  stop() {
    this.isOver = true;
    this.stopPinging?.();
  }

  /** Every attendee's app then counts the seats anew. */
  private announce(status: 'online' | 'offline') {
    const groupId = `exhibitionPresentationParticipantUpdated_${getEventId()}`;
    send('exhibitionPresentationParticipantUpdated', { groupId, rowKey: this.presentationId, status }).catch((error) =>
      logFailure('Announcing a participant', error),
    );
  }
}
