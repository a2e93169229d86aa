import { signal } from '@preact/signals';
import { getMyContactId } from '../../../../core/attendee';
import { send } from '../../../../core/hub/VirtualAttendeeConnectionHelper';
import { logFailure } from '../../../../core/log';
import { type Participant, raiseHand } from '../PresentationTables';

/** The attendee's hand in a presentation. It isn't up when nobody can know of it. */
export class RaisedHand {
  readonly isUp = signal(false);
  /** What is read or answered late holds only if the hand hasn't moved since. */
  private moves = 0;

  constructor(private readonly presentationId: string) {}

  async toggle() {
    const isHandRaised = !this.isUp.peek();
    this.move(isHandRaised);
    const { moves, presentationId: groupId } = this;
    const told = await Promise.all([
      succeeds(send('presentationParticipantHandRaised', { contactId: getMyContactId(), groupId, isHandRaised })),
      succeeds(raiseHand(groupId, isHandRaised)),
    ]);
    if (moves === this.moves) this.move(told.includes(true) ? isHandRaised : !isHandRaised);
  }

  lower = () => this.move(false);

  /** The presenting side may have lowered it unheard. That the row has it up says little: not everybody writes there. */
  async compare(reading: Promise<Participant | null>) {
    const { moves } = this;
    const row = await reading;
    if (row && !row.IsHandRaised && moves === this.moves) this.lower();
    return row;
  }

  private move(isUp: boolean) {
    this.isUp.value = isUp;
    this.moves += 1;
  }
}

async function succeeds(telling: Promise<unknown>) {
  try {
    await telling;
    return true;
  } catch (error) {
    logFailure('Raising a hand in a presentation', error);
    return false;
  }
}
