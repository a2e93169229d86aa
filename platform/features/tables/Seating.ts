import type { Account } from '../../EventContent';
import type { RunningEvent } from '../../RunningEvent';
import type { SignedInCall } from '../../rest/actions';
import { Refusal } from '../../webServer';
import { programmeOf } from '../programme/programmeOf';
import { demoHalls } from './demoHalls';
import { freeSeatsAt, type Hall, type HallGuest, type Party, tablesOf } from './Hall';
import { HallRecords } from './HallRecords';

/** Who sits where at the event's functions, and what each attendee gets to see of it. */
export class Seating {
  readonly halls: Hall[];

  constructor(private readonly event: RunningEvent) {
    this.halls = event.memory.keep('seating', { halls: demoHalls(event.content) }).halls;
  }

  /** By the function's agenda item. */
  hall(functionId: string | null) {
    return found(this.halls.find(({ id }) => id === functionId));
  }

  /** The attendee's own registration: nobody acts for another's. */
  ownParty({ details }: Account, registrationId: string | null) {
    const hall = found(this.halls.find(({ parties }) => parties.some(({ id }) => id === registrationId)));
    const party = hall.parties.find(({ id, contactId }) => id === registrationId && contactId === details.Id);
    return { hall, party: found(party) };
  }

  /** A guest whom the attendee may rename: one of their own, or themselves in the registration of somebody else. */
  renamedGuest({ details }: Account, guestId: string | null) {
    const isMeant = (party: Party, { id, contactId }: HallGuest) =>
      id === guestId && [party.contactId, contactId].includes(details.Id);
    const places = this.halls.flatMap((hall) =>
      hall.parties.flatMap((party) =>
        party.guests.filter((guest) => isMeant(party, guest)).map((guest) => ({ hall, guest })),
      ),
    );
    return found(places[0]);
  }

  /** An invitation that the attendee has sent or received. */
  ownInvitation({ details }: Account, invitationId: string | null) {
    const hall = found(this.halls.find(({ invitations }) => invitations.some(({ id }) => id === invitationId)));
    const invitation = found(hall.invitations.find(({ id }) => id === invitationId));
    const sides = [invitation.from, invitation.to];
    const party = found(hall.parties.find(({ id, contactId }) => sides.includes(id) && contactId === details.Id));
    return { hall, party, invitation };
  }

  allocationsOf({ details: { Id } }: Account) {
    return this.openHalls.flatMap((hall) => {
      const records = this.recordsOf(hall);
      const parties = hall.parties.filter(({ guests }) => guests.some(({ contactId }) => contactId === Id));
      return parties.map((party) => records.allocation(party, Id));
    });
  }

  /** The same in short, for the attendee's own programme: who of their registration has which table. */
  seatsOf(account: Account, functionId: string) {
    const allocations = this.allocationsOf(account).filter(({ AgendaItemId }) => AgendaItemId === functionId);
    return allocations.flatMap(({ ChairAllocations, Guests }) =>
      (ChairAllocations ?? []).map(({ GuestId, TableNumber }) => {
        const { FirstName, LastName } = Guests?.find(({ Id }) => Id === GuestId) ?? {};
        return { FirstName, LastName, TableNumber };
      }),
    );
  }

  /** Where the party could sit. The table that it is about to leave is none of them. */
  tablesFor({ account, parameters }: SignedInCall) {
    const { hall } = this.ownParty(account, parameters.get('functionRegistrationId'));
    const records = this.recordsOf(hall);
    const tables = hall.tables.filter(
      (table) => freeSeatsAt(hall, table) > 0 && table.id !== parameters.get('existingTableId'),
    );
    return pageOf(tables, parameters).map((table) => records.table(table));
  }

  /** The other parties, by name: those without a seat can be invited, and everybody can be found. */
  registrantsFor({ account, parameters }: SignedInCall) {
    const { hall, party } = this.ownParty(account, parameters.get('functionRegistrationId'));
    const records = this.recordsOf(hall);
    const isInvitation = parameters.get('type') === 'invite';
    const words = (parameters.get('filter') ?? '').toLowerCase().split(/\s+/);
    const others = hall.parties
      .filter((other) => other !== party && !(isInvitation && tablesOf(hall, other.guests).length > 0))
      .map((other) => ({ other, text: records.textOf(other) }))
      .filter(({ text }) => words.every((word) => text.toLowerCase().includes(word)))
      .sort((one, next) => (one.text < next.text ? -1 : 1));
    return pageOf(others, parameters).map(({ other }) => records.registrant(other));
  }

  /** Halls of functions that the organiser has taken off the programme are closed. */
  get openHalls() {
    const items = new Set(programmeOf(this.event.content).map(({ AgendaItemId }) => AgendaItemId));
    return this.halls.filter(({ id }) => items.has(id));
  }

  itemOf(hall: Hall) {
    return found(programmeOf(this.event.content).find(({ AgendaItemId }) => AgendaItemId === hall.id));
  }

  /** Of the attendee who made the registration. */
  nameOf({ contactId, guests }: Party) {
    const known = this.event.content.attendees.find(({ ContactId }) => ContactId === contactId);
    const { FirstName, LastName } = known ?? guests[0]?.names ?? {};
    return [FirstName, LastName].filter(Boolean).join(' ');
  }

  private recordsOf(hall: Hall) {
    return new HallRecords({ hall, item: this.itemOf(hall), people: this.people });
  }

  private get people() {
    const { content, publication } = this.event;
    const [known, shown] = [content.attendees, publication.attendees].map(
      (entries) => new Map(entries.map((entry) => [entry.ContactId, entry])),
    );
    return { known: known ?? new Map(), shown: shown ?? new Map() };
  }
}

function found<Item>(item: Item | undefined): Item {
  if (!item) throw new Refusal(404, 'There is no such seat of yours.');
  return item;
}

function pageOf<Item>(items: Item[], parameters: URLSearchParams) {
  const start = Number(parameters.get('start'));
  return items.slice(start, start + (Number(parameters.get('limit')) || items.length));
}
