import { randomUUID } from 'node:crypto';
import { freeSeatsAt, type GuestNames, type Hall, type HallGuest, type Invitation, type Party } from './Hall';

/**
 * Every way to change who sits where. Each is carried out whole or not at all, and answers why it was refused, or
 * null when it is done.
 */
export type Refused = string | null;

/** The attendees may choose. */
export const isOpen = ({ choice: { isAllowed, from, to } }: Hall, now = Date.now()) =>
  isAllowed && now >= from && (to === 0 || now <= to);

interface Move {
  tableId: string;
  /** Where the guests sit now; empty for those who have no seat yet. */
  existingTableId: string;
  /** None stands for a party's only guest. */
  guestIds: string[];
}

export function allocate(hall: Hall, party: Party, { tableId, existingTableId, guestIds }: Move): Refused {
  const guests = guestsNamed(party, guestIds);
  const isCurrent = guests.every((guest) => (guest.tableId ?? '') === existingTableId);
  if (guests.length === 0 || !isCurrent) return 'These guests sit elsewhere by now.';
  return seat(hall, guests, tableId);
}

export function unallocate(hall: Hall, party: Party, { tableId, guestIds }: Omit<Move, 'existingTableId'>): Refused {
  const guests = guestsNamed(party, guestIds);
  if (guests.length === 0 || guests.some((guest) => guest.tableId !== tableId)) return 'Nobody of these sits there.';
  return stand(hall, guests);
}

export const release = (hall: Hall, { guests }: Party): Refused => stand(hall, guests);

export function rename({ hasNamesOfContacts }: Hall, guest: HallGuest, names: GuestNames): Refused {
  if (hasNamesOfContacts) return 'These names belong to contacts of the event.';
  guest.names = names;
  return null;
}

/** An invitation keeps no seat free. */
export function invite(
  hall: Hall,
  from: Party,
  to: Party | undefined,
  { tableId, notes }: { tableId: string; notes: string },
): Refused {
  if (!sitsAt(from, tableId)) return 'Only those who sit at a table invite others to it.';
  if (!to || from === to || to.guests.some((guest) => guest.tableId)) return 'They can’t be invited.';
  const isPending = ({ status, ...other }: Invitation) =>
    status === 'Pending' && other.from === from.id && other.to === to.id && other.tableId === tableId;
  if (hall.invitations.some(isPending)) return 'They have been invited.';
  const sides = { from: from.id, to: to.id };
  hall.invitations.push({ id: randomUUID(), tableId, ...sides, notes, answer: '', status: 'Pending' });
  return null;
}

export type InvitationAnswer = Exclude<Invitation['status'], 'Pending'>;

/** Accepting brings the whole party to the table, wherever some of them may sit by now. */
export function answer(
  hall: Hall,
  party: Party,
  invitation: Invitation,
  status: InvitationAnswer,
  notes: string,
): Refused {
  const side = status === 'Canceled' ? invitation.from : invitation.to;
  if (party.id !== side) return 'This is for the other side to say.';
  if (invitation.status !== 'Pending') return 'This invitation has been answered.';
  const refused = status === 'Accepted' ? seat(hall, party.guests, invitation.tableId) : null;
  if (refused === null) Object.assign(invitation, { status, answer: notes });
  return refused;
}

/** All of them, or nobody. */
export function seat(hall: Hall, guests: readonly HallGuest[], tableId: string): Refused {
  const table = hall.tables.find(({ id }) => id === tableId);
  if (!table) return 'No such table.';
  const newcomers = guests.filter((guest) => guest.tableId !== tableId);
  if (newcomers.length > freeSeatsAt(hall, table)) return 'There are not enough seats left.';
  for (const guest of newcomers) guest.tableId = tableId;
  callOffInvitations(hall);
  return null;
}

function stand(hall: Hall, guests: readonly HallGuest[]): Refused {
  for (const guest of guests) guest.tableId = null;
  callOffInvitations(hall);
  return null;
}

/** Nobody is invited to a table that their host has left. */
function callOffInvitations({ parties, invitations }: Hall) {
  for (const invitation of invitations) {
    const host = parties.find(({ id }) => id === invitation.from);
    if (invitation.status === 'Pending' && !(host && sitsAt(host, invitation.tableId))) invitation.status = 'Canceled';
  }
}

const sitsAt = ({ guests }: Party, tableId: string) => guests.some((guest) => guest.tableId === tableId);

function guestsNamed({ guests }: Party, ids: string[]) {
  if (ids.length === 0) return guests.length === 1 ? guests : [];
  const named = guests.filter(({ id }) => ids.includes(id));
  return named.length === ids.length ? named : [];
}
