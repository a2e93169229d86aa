import { getMessage } from '../../core/app';
import { tellFailure, underBriefMask } from '../../core/waiting/underMask';
import type { Guest, TableAllocation, TableAllocationAttendee, TableInvitation } from '../../data/records/tables';
import * as rest from '../../data/rest';
import { tellRefusal } from '../../data/tellRefusal';

/**
 * The ways to change who sits where. Each answers whether the platform has done it; when it hasn't, the attendee has
 * been told. `OpenAllocation.change` runs them, one at a time.
 */

interface TableActionReply {
  /** Missing or null when all went well. */
  ErrorMessage?: unknown;
}

/** For the attendee, when the platform says no, and when no usable answer came. */
interface Texts {
  refused: string;
  failed: string;
}

const TIMEOUT_MS = 60_000;

async function send(action: string, given: rest.Parameters, { refused, failed }: Texts) {
  const what = `Changing seats (${action})`;
  // The platform gets every parameter, also one that its own record lacked.
  const parameters = Object.fromEntries(Object.entries(given).map(([name, value]) => [name, value ?? null]));
  try {
    const reply = await underBriefMask(() =>
      rest.get<TableActionReply | null | undefined>(`Component/${action}`, parameters, { timeout: TIMEOUT_MS }),
    );
    if (!reply) throw new Error('A reply without data');
    if (reply.ErrorMessage === null || reply.ErrorMessage === undefined) return true;
    tellFailure({ what, text: refused }, new Error('The platform has refused'));
  } catch (error) {
    tellRefusal({ what, text: failed }, error);
  }
  return false;
}

const either = (text: string): Texts => ({ refused: text, failed: text });

interface Place {
  tableId: string;
  /** Ids, joined by commas. Empty for a registration's only guest. */
  guestIds: string;
  componentId: string;
}

/** `existingTableId`: the table from which the guests move, or null for guests without a seat. */
export function addToTable(
  { FunctionRegistrationId }: TableAllocation,
  { tableId, existingTableId, guestIds, componentId }: Place & { existingTableId: string | null },
) {
  const parameters = {
    functionRegistrationId: FunctionRegistrationId,
    tableId,
    existingTableId,
    guestIds,
    componentId,
  };
  const text = 'We could not seat you there. The seats may have been taken in the meantime.';
  return send('AllocateToTable', parameters, either(getMessage('UnableToAddToTable', text)));
}

export function removeFromTable({ FunctionRegistrationId }: TableAllocation, place: Place) {
  const { tableId, guestIds, componentId } = place;
  const parameters = { functionRegistrationId: FunctionRegistrationId, tableId, guestIds, componentId };
  const text = getMessage('UnableToRemoveFromTable', 'Unable to remove from table');
  return send('UnAllocateFromTable', parameters, either(text));
}

export function updateGuestDetails({ FunctionRegistrationId }: TableAllocation, guest: Guest) {
  const { Id: id, Title: title, FirstName: firstName, LastName: lastName } = guest;
  const { Position: position, Organization: organization, Order: order } = guest;
  const details = { id, title, firstName, lastName, position, organization, order };
  const text = getMessage('UnableToUpdateGuestName', 'Unable to update guest name');
  return send('UpdateGuestDetails', { functionRegistrationId: FunctionRegistrationId, ...details }, either(text));
}

export function inviteGuest(
  { FunctionRegistrationId }: TableAllocation,
  { Id, FunctionRegistrationId: invited }: TableAllocationAttendee,
  { componentId, tableId, notes }: { componentId: string; tableId: string; notes: string },
) {
  const sides = {
    functionRegistrationId: FunctionRegistrationId,
    invitedGuestId: Id,
    invitedFunctionRegistrationId: invited,
  };
  const text = getMessage('UnableToInviteGuest', 'Unable to invite guest');
  return send('InviteGuest', { componentId, tableId, ...sides, notes }, either(text));
}

/** The note that goes with an answer, and the card from which it comes. */
interface Answer {
  componentId: string;
  notes: string;
}

const answer = (action: string, { Id }: TableInvitation, { componentId, notes }: Answer, texts: Texts) =>
  send(action, { componentId, invitationId: Id, notes }, texts);

export const acceptInvitation = (invitation: TableInvitation, reply: Answer) =>
  answer('AcceptTableInvitation', invitation, reply, {
    refused: getMessage('ThisTableIsNoLongerAvailable', 'This table is no longer available'),
    failed: getMessage('UnableToAcceptInvitation', 'Unable to accept invitation'),
  });

export const declineInvitation = (invitation: TableInvitation, reply: Answer) =>
  answer(
    'DeclineTableInvitation',
    invitation,
    reply,
    either(getMessage('UnableToDeclineInvitation', 'Unable to decline invitation')),
  );

export const cancelInvitation = (invitation: TableInvitation, reply: Answer) =>
  answer(
    'CancelTableInvitation',
    invitation,
    reply,
    either(getMessage('UnableToCancelInvitation', 'Unable to cancel invitation')),
  );

/** Every seat of the registration. */
export const removeTableAllocation = ({ FunctionRegistrationId }: TableAllocation) =>
  send(
    'ReleaseSeats',
    { functionRegistrationId: FunctionRegistrationId },
    either(getMessage('UnableToReleaseSeats', 'Unable to release seats')),
  );
