/*
 * Connects seating to the app's REST calls, to pages and to form buttons, all working on one
 * Seating object. Handlers made by `choice` and `answering` first find the caller's party or
 * invitation, then ask `isOpen`, and only then act; the refusal or null that comes back becomes
 * ErrorMessage. Form buttons take another path, through the steward or straight to the hall's
 * choice.
 */
import type { Feature } from '../../Feature';
import type { SignedInCall } from '../../rest/actions';
import { press } from '../host/Desk';
import type { GuestNames, Hall, Party } from './Hall';
import { HallPage, type HallView, TablesSection } from './HallPage';
import { inviteByPhone } from './inviteByPhone';
import { tablePlanOf } from './plan/tablePlan';
import type { Seating } from './Seating';
import { Steward } from './Steward';
import { seatingFeature } from './seatingFeature';
import { allocate, answer, type InvitationAnswer, isOpen, type Refused, release, rename, unallocate } from './seats';

type Text = (name: string) => string;

/** Seats at the event's functions: who sits where, and who invites whom to their table. */
export const tablesFeature: Feature<Seating> = (event) => {
  // This object comes from seatingFeature and is also returned as this feature's state, so no
  // second set of seats arises here.
  const seating = event.stateOf(seatingFeature);
  // Despite its name this isn't `invite` from seats.ts. Attendees' calls and the steward share it.
  const invite = inviteByPhone(event);
  const steward = new Steward(invite, event.content.accounts);

  const viewOf = (hall: Hall): HallView => ({
    hall,
    item: seating.itemOf(hall),
    // Wrapped so that the method is still called on `seating` when a page uses it on its own.
    nameOf: (party) => seating.nameOf(party),
    steward,
  });

  const list = (records: (call: SignedInCall) => unknown) => (call: SignedInCall) =>
    event.publication.replyFor(call.parameters.get('componentId') ?? '', records(call));

  /** Something that attendees do with their own registration while seats are chosen. */
  const choice =
    (act: (hall: Hall, party: Party, text: Text) => Refused) =>
    ({ account, parameters }: SignedInCall) => {
      // The hall is known only through the party, so this has to come before the check for open
      // seats.
      const { hall, party } = seating.ownParty(account, parameters.get('functionRegistrationId'));
      // A missing parameter reaches `act` as an empty string, never as null.
      return { ErrorMessage: isOpen(hall) ? act(hall, party, (name) => parameters.get(name) ?? '') : CLOSED };
    };

  // The routes differ only in status. `answer` uses it to tell whose word counts: the host's for
  // Canceled, the invited party's for the other two.
  const answering =
    (status: InvitationAnswer) =>
    ({ account, parameters }: SignedInCall) => {
      const { hall, party, invitation } = seating.ownInvitation(account, parameters.get('invitationId'));
      const notes = parameters.get('notes') ?? '';
      return { ErrorMessage: isOpen(hall) ? answer(hall, party, invitation, status, notes) : CLOSED };
    };

  return {
    state: seating,
    rest: {
      'GET Component/GetTableAllocations': list(({ account }) => seating.allocationsOf(account)),
      'GET Component/GetTables': list((call) => seating.tablesFor(call)),
      'GET Component/GetTableAllocationAttendees': list((call) => seating.registrantsFor(call)),
      'GET Component/GetTablePlanData': ({ parameters }) => tablePlanOf(seating.hall(parameters.get('functionId'))),
      'GET Component/AllocateToTable': choice((hall, party, text) =>
        allocate(hall, party, { existingTableId: text('existingTableId'), ...placeIn(text) }),
      ),
      'GET Component/UnAllocateFromTable': choice((hall, party, text) => unallocate(hall, party, placeIn(text))),
      'GET Component/ReleaseSeats': choice(release),
      'GET Component/UpdateGuestDetails'({ account, parameters }) {
        const { hall, guest } = seating.renamedGuest(account, parameters.get('id'));
        return {
          ErrorMessage: rename(
            hall,
            guest,
            namesIn((name) => parameters.get(name) ?? ''),
          ),
        };
      },
      'GET Component/InviteGuest': choice((hall, party, text) => {
        // The search stays within the caller's hall; an unknown id passes on undefined.
        const invited = hall.parties.find(({ id }) => id === text('invitedFunctionRegistrationId'));
        return invite(hall, party, invited, { tableId: text('tableId'), notes: text('notes') });
      }),
      'GET Component/AcceptTableInvitation': answering('Accepted'),
      'GET Component/DeclineTableInvitation': answering('Declined'),
      'GET Component/CancelTableInvitation': answering('Canceled'),
    },
    section: () => <TablesSection halls={seating.openHalls.map(viewOf)} />,
    pages: { hall: (id) => <HallPage {...viewOf(seating.hall(id))} /> },
    forms: { seats: (form) => press(form, buttonsOf(steward, seating.hall(form.get('hall')), form)) },
  };
};

/**
 * Returns the actions by button name without running them; `press` receives them together with the
 * form.
 */
function buttonsOf(steward: Steward, hall: Hall, form: URLSearchParams) {
  // An unknown table leaves undefined, and then fill, free and invite do nothing.
  const table = hall.tables.find(({ id }) => id === form.get('table'));
  const invitation = form.get('invitation');
  const letChoose = (isAllowed: boolean) => {
    // With both times at 0, `isOpen` has no start or end to wait for, so isAllowed alone decides.
    // Times set earlier are replaced.
    hall.choice = { isAllowed, from: 0, to: 0 };
  };
  return {
    open: () => letChoose(true),
    close: () => letChoose(false),
    Accepted: () => steward.answer(hall, invitation, 'Accepted'),
    Declined: () => steward.answer(hall, invitation, 'Declined'),
    Canceled: () => steward.answer(hall, invitation, 'Canceled'),
    fill: () => table && steward.fill(hall, table),
    free: () => table && steward.free(hall, table),
    invite: () => table && steward.invite(hall, table, form.get('attendee')),
  };
}

const CLOSED = 'Seats can’t be chosen at the moment.';

/**
 * 'a,,b' becomes a and b. An empty text becomes an empty list, which stands for a party's only
 * guest; without the filter it would be a list with one empty id and match nobody.
 */
const placeIn = (text: Text) => ({ tableId: text('tableId'), guestIds: text('guestIds').split(',').filter(Boolean) });

/**
 * `rename` replaces the guest's names as a whole, so a parameter left out ends up as an empty
 * string instead of keeping its old value.
 */
const namesIn = (text: Text): GuestNames => ({
  Title: text('title'),
  FirstName: text('firstName'),
  LastName: text('lastName'),
  Position: text('position'),
  Organization: text('organization'),
});
