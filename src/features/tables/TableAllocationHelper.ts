import { getMessage } from '../../core/app';
import { logFailure } from '../../core/log';
import { getServerInstant } from '../../core/time/TimeProvider';
import { underBriefMask } from '../../core/waiting/underMask';
import { askOrFind } from '../../data/askOrFind';
import { untilAnswered } from '../../data/cloud/untilAnswered';
import type { Guest, TableAllocation, TableAllocationAttendee, TableInvitation } from '../../data/records/tables';
import * as rest from '../../data/rest';
import { tellRefusal } from '../../data/tellRefusal';
import type { OpenAllocation } from './OpenAllocation';
import { guestsAt, hasSeats, isChoiceOpen, latestOf } from './seats';

/** The ways to change who sits where. `OpenAllocation.change` runs them, one at a time. */

/** Why the platform said no. It doesn't tell, but the latest seats do. */
type Refusal = (latest: TableAllocation) => string;

/** Of a failure the attendee has been told. */
export type Outcome = 'done' | 'failed' | Refusal;

interface TableActionReply {
  /** Missing or null when all went well. */
  ErrorMessage?: unknown;
}

/** For the attendee, when the platform says no, and when no usable answer came. */
interface Texts {
  refused: Refusal;
  failed: string;
}

/** What a lost reply would have said: the latest seats show whether it is done. */
const findIn = (opened: OpenAllocation, isDone: (latest: TableAllocation) => boolean) => async () => {
  await untilAnswered(() => opened.readLatest());
  return isDone(opened.allocation.peek()) ? { ErrorMessage: null } : undefined;
};

const TIMEOUT_MS = 60_000;

async function send(
  action: string,
  given: rest.Parameters,
  find: ReturnType<typeof findIn>,
  { refused, failed }: Texts,
): Promise<Outcome> {
  const what = `Changing seats (${action})`;
  // The platform gets every parameter, also one that its own record lacked.
  const parameters = Object.fromEntries(Object.entries(given).map(([name, value]) => [name, value ?? null]));
  const ask = () =>
    rest.get<TableActionReply | null | undefined>(`Component/${action}`, parameters, { timeout: TIMEOUT_MS });
  try {
    const reply = await underBriefMask(() => askOrFind(ask, find));
    if (!reply) throw new Error('A reply without data');
    if (reply.ErrorMessage === null || reply.ErrorMessage === undefined) return 'done';
    logFailure(what, new Error('The platform has refused'));
    return refused;
  } catch (error) {
    tellRefusal({ what, text: failed }, error);
    return 'failed';
  }
}

export const closedText = () => getMessage('SeatsAreNotChosenNow', 'Seats can’t be chosen at the moment.');

/** For what attendees do only while seats are chosen. */
const choosing = (failed: string, refused = failed): Texts => ({
  failed,
  refused: (latest) => (isChoiceOpen(latest, getServerInstant()) ? refused : closedText()),
});

interface Place {
  tableId: string;
  /** Ids, joined by commas. Empty for a registration's only guest. */
  guestIds: string;
  componentId: string;
}

/** Those of the guests who sit there. */
const seatedAt = (latest: TableAllocation, { tableId, guestIds }: Place) =>
  guestsAt(latest, tableId).filter(({ Id }) => !guestIds || guestIds.split(',').includes(String(Id)));

/** `existingTableId`: the table from which the guests move, or null for guests without a seat. */
export function addToTable(opened: OpenAllocation, place: Place & { existingTableId: string | null }) {
  const { tableId, existingTableId, guestIds, componentId } = place;
  const parameters = {
    functionRegistrationId: opened.allocation.peek().FunctionRegistrationId,
    tableId,
    existingTableId,
    guestIds,
    componentId,
  };
  const text = 'We could not seat you there. The seats may have been taken in the meantime.';
  const find = findIn(opened, (latest) => seatedAt(latest, place).length === guestIds.split(',').length);
  return send('AllocateToTable', parameters, find, choosing(getMessage('UnableToAddToTable', text)));
}

export function removeFromTable(opened: OpenAllocation, place: Place) {
  const { tableId, guestIds, componentId } = place;
  const { FunctionRegistrationId } = opened.allocation.peek();
  const parameters = { functionRegistrationId: FunctionRegistrationId, tableId, guestIds, componentId };
  const text = getMessage('UnableToRemoveFromTable', 'Unable to remove from table');
  const find = findIn(opened, (latest) => seatedAt(latest, place).length === 0);
  return send('UnAllocateFromTable', parameters, find, choosing(text));
}

export function updateGuestDetails(opened: OpenAllocation, guest: Guest) {
  const { FunctionRegistrationId } = opened.allocation.peek();
  const { Id: id, Title: title, FirstName: firstName, LastName: lastName } = guest;
  const { Position: position, Organization: organization, Order: order } = guest;
  const details = { id, title, firstName, lastName, position, organization, order };
  const text = getMessage('UnableToUpdateGuestName', 'Unable to update guest name');
  const parameters = { functionRegistrationId: FunctionRegistrationId, ...details };
  const find = findIn(opened, ({ Guests }) => Boolean(Guests?.some((known) => isSameGuest(known, guest))));
  return send('UpdateGuestDetails', parameters, find, { failed: text, refused: () => text });
}

const isSameGuest = (one: Guest, other: Guest) =>
  (['Id', 'Title', 'FirstName', 'LastName', 'Position', 'Organization'] as const).every(
    (name) => (one[name] || '') === (other[name] || ''),
  );

export function inviteGuest(
  opened: OpenAllocation,
  { Id, FunctionRegistrationId: invited }: TableAllocationAttendee,
  { componentId, tableId, notes }: { componentId: string; tableId: string; notes: string },
) {
  const sides = {
    functionRegistrationId: opened.allocation.peek().FunctionRegistrationId,
    invitedGuestId: Id,
    invitedFunctionRegistrationId: invited,
  };
  const text = getMessage('UnableToInviteGuest', 'Unable to invite guest');
  const timesInvited = ({ TableInvitations }: TableAllocation) =>
    (TableInvitations ?? []).filter(({ FunctionRegistrationInvitedId: id }) => String(id) === String(invited)).length;
  const before = timesInvited(opened.allocation.peek());
  const find = findIn(opened, (latest) => timesInvited(latest) > before);
  return send('InviteGuest', { componentId, tableId, ...sides, notes }, find, choosing(text));
}

/** The note that goes with an answer, and the card from which it comes. */
interface Answer {
  opened: OpenAllocation;
  invitation: TableInvitation;
  componentId: string;
  notes: string;
}

/** `status`: that of the invitation, once it is answered. */
function answer(action: string, status: string, { opened, invitation, componentId, notes }: Answer, texts: Texts) {
  const refused: Refusal = (latest) => settledText(latest, invitation) ?? texts.refused(latest);
  const find = findIn(opened, (latest) => latestOf(latest, invitation).Status === status);
  return send(action, { componentId, invitationId: invitation.Id, notes }, find, { ...texts, refused });
}

/** The other side may have been faster, or the attendee on another device. Null while there is something to answer. */
function settledText(latest: TableAllocation, invitation: TableInvitation) {
  const { Status } = latestOf(latest, invitation);
  if (Status === 'Pending') return null;
  return Status === 'Canceled'
    ? getMessage('InvitationWasWithdrawn', 'This invitation has been withdrawn.')
    : getMessage('InvitationWasAnswered', 'This invitation has been answered already.');
}

export const acceptInvitation = (reply: Answer) =>
  answer(
    'AcceptTableInvitation',
    'Accepted',
    reply,
    choosing(
      getMessage('UnableToAcceptInvitation', 'Unable to accept invitation'),
      getMessage('ThisTableIsNoLongerAvailable', 'This table is no longer available'),
    ),
  );

export const declineInvitation = (reply: Answer) =>
  answer(
    'DeclineTableInvitation',
    'Declined',
    reply,
    choosing(getMessage('UnableToDeclineInvitation', 'Unable to decline invitation')),
  );

export const cancelInvitation = (reply: Answer) =>
  answer(
    'CancelTableInvitation',
    'Canceled',
    reply,
    choosing(getMessage('UnableToCancelInvitation', 'Unable to cancel invitation')),
  );

/** Every seat of the registration. */
export const removeTableAllocation = (opened: OpenAllocation) =>
  send(
    'ReleaseSeats',
    { functionRegistrationId: opened.allocation.peek().FunctionRegistrationId },
    findIn(opened, (latest) => !hasSeats(latest)),
    choosing(getMessage('UnableToReleaseSeats', 'Unable to release seats')),
  );
