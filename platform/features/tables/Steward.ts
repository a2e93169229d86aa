import { randomUUID } from 'node:crypto';
import type { Account } from '../../EventContent';
import { freeSeatsAt, type Hall, type HallTable, type Party } from './Hall';
import type { Invite } from './inviteByPhone';
import { answer, type InvitationAnswer, release, seat } from './seats';

/** Plays everybody who can't sign in here: they sit down, get up, invite and answer when the organiser says so. */
export class Steward {
  constructor(
    private readonly inviteParty: Invite,
    private readonly accounts: Account[],
  ) {}

  isPlayed({ contactId }: Party) {
    return !this.accounts.some(({ details }) => details.Id === contactId);
  }

  /** Takes every free seat, with people who come in from the street when all others sit. */
  fill(hall: Hall, table: HallTable) {
    while (freeSeatsAt(hall, table) > 0) {
      const waiting = hall.parties.find(
        (party) =>
          this.isPlayed(party) &&
          party.guests.length <= freeSeatsAt(hall, table) &&
          party.guests.every(({ tableId }) => tableId === null),
      );
      seat(hall, (waiting ?? this.addPasserBy(hall)).guests, table.id);
    }
  }

  /** Somebody gets up, with their guests. */
  free(hall: Hall, table: HallTable) {
    const party = this.hostAt(hall, table);
    if (party) release(hall, party);
  }

  /** Somebody at the table asks an attendee to join them. */
  invite(hall: Hall, table: HallTable, partyId: string | null) {
    const host = this.hostAt(hall, table);
    const attendee = hall.parties.find(({ id }) => id === partyId);
    if (host) this.inviteParty(hall, host, attendee, { tableId: table.id, notes: 'There is a chair beside us.' });
  }

  /** One of those at the table who are played. */
  hostAt({ parties }: Hall, { id }: HallTable) {
    return parties.findLast((party) => this.isPlayed(party) && party.guests.some(({ tableId }) => tableId === id));
  }

  answer(hall: Hall, invitationId: string | null, status: InvitationAnswer) {
    const invitation = hall.invitations.find(({ id }) => id === invitationId);
    const side = status === 'Canceled' ? invitation?.from : invitation?.to;
    const party = hall.parties.find(({ id }) => id === side);
    if (invitation && party && this.isPlayed(party)) answer(hall, party, invitation, status, '');
  }

  private addPasserBy(hall: Hall): Party {
    const id = randomUUID();
    const names = { Title: '', FirstName: 'Somebody', LastName: 'from the Street', Position: '', Organization: '' };
    const party = { id, contactId: '', guests: [{ id: `${id}-0`, contactId: null, names, order: 0, tableId: null }] };
    hall.parties.push(party);
    return party;
  }
}
