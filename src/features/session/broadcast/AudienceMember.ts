import { signal } from '@preact/signals';
import { getMyContactId, getUserDetails } from '../../../core/attendee';
import { send } from '../../../core/hub/VirtualAttendeeConnectionHelper';
import { logFailure } from '../../../core/log';
import { getServerInstant } from '../../../core/time/TimeProvider';
import { repeat } from '../../../core/waiting/repeat';
import { eventTable } from '../../../data/cloud/eventTable';
import { oneByOne } from '../../../data/cloud/oneByOne';
import { get } from '../../../data/rest';
import { nameOf } from '../../../subjects/people/appearance';
import { SessionToken, type TokenReply } from './SessionToken';

interface BroadcastAttendee {
  RaisedHand: boolean;
  Name: string;
  FromAttendeeApp: boolean;
  SeenInAppAt: Date;
}

const SEEN_EVERY_MS = 60_000;

/** Tells the presenter that the attendee is watching, and whether their hand is up. */
export class AudienceMember {
  /** Unlike a `RaisedHand`, this one stays up without a network, and is told later. */
  readonly handRaised = signal(false);
  private readonly token: SessionToken;
  private isHandTold = true;
  private readonly inTurn = oneByOne();

  constructor(
    private readonly agendaItemId: string,
    private readonly groupId: string,
  ) {
    this.token = new SessionToken(agendaItemId, async () => {
      const action = 'Component/FetchBroadcastAttendeeTokenInfo';
      return (await get<TokenReply<'BroadcastAttendeeTokenInfo'>>(action, { agendaItemId }))
        ?.BroadcastAttendeeTokenInfo;
    });
  }

  /** Until the returned function is called, which also lowers the hand on this device. */
  onSessionJoin() {
    const stop = repeat('Reporting presence', SEEN_EVERY_MS, () => this.updateBroadcastAttendee());
    return () => {
      stop();
      this.handRaised.value = false;
      this.isHandTold = true;
    };
  }

  toggleHandRaised() {
    this.handRaised.value = !this.handRaised.value;
    this.isHandTold = false;
    return this.tellHand();
  }

  /** The presenter lowers one hand, or without an id everybody's. */
  onLowerHand(contactId: unknown) {
    if (!contactId || contactId === getMyContactId()) this.handRaised.value = false;
  }

  /** Also for a hand that went up or down without a network. */
  async tellHand() {
    if (this.isHandTold) return;
    this.isHandTold = true;
    const message = { groupId: this.groupId, contactId: getMyContactId(), raisedHand: this.handRaised.value };
    try {
      await Promise.all([this.updateBroadcastAttendee(), send('raisedHand', message)]);
    } catch (error) {
      this.isHandTold = false;
      logFailure('Raising a hand', error);
    }
  }

  /** The row ends with the hand as it is. */
  private updateBroadcastAttendee() {
    return this.inTurn(() => this.write());
  }

  private async write() {
    const attendee = getUserDetails();
    const configuration = attendee?.BroadcastAttendeeConfiguration;
    if (!attendee || !configuration || !this.agendaItemId) return;
    await eventTable<BroadcastAttendee>('bca', await this.token.of(configuration), configuration).insertOrMerge({
      PartitionKey: this.agendaItemId,
      RowKey: attendee.Id,
      RaisedHand: this.handRaised.value,
      Name: nameOf(attendee),
      FromAttendeeApp: true,
      SeenInAppAt: new Date(getServerInstant()),
    });
  }
}
