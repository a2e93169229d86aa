import { getMessage } from '../../core/app';
import { logFailure } from '../../core/log';
import { getServerInstant } from '../../core/time/TimeProvider';
import { underBriefMask } from '../../core/waiting/underMask';
import type { Guest, TableAllocation, TableAllocationAttendee, TableInvitation } from '../../data/records/tables';
import * as rest from '../../data/rest';
import { tellRefusal } from '../../data/tellRefusal';
import { isChoiceOpen, latestOf } from './seats';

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

const TIMEOUT_MS = 60_000;

async function send(action: string, given: rest.Parameters, { refused, failed }: Texts): Promise<Outcome> {
  const what = `Changing seats (${action})`;
  // The platform gets every parameter, also one that its own record lacked.
  const parameters = Object.fromEntries(Object.entries(given).map(([name, value]) => [name, value ?? null]));
  try {
    const reply = await underBriefMask(() =>
      rest.get<TableActionReply | null | undefined>(`Component/${action}`, parameters, { timeout: TIMEOUT_MS }),
    );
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
  return send('AllocateToTable', parameters, choosing(getMessage('UnableToAddToTable', text)));
}

export function removeFromTable({ FunctionRegistrationId }: TableAllocation, place: Place) {
  const { tableId, guestIds, componentId } = place;
  const parameters = { functionRegistrationId: FunctionRegistrationId, tableId, guestIds, componentId };
  const text = getMessage('UnableToRemoveFromTable', 'Unable to remove from table');
  return send('UnAllocateFromTable', parameters, choosing(text));
}

export function updateGuestDetails({ FunctionRegistrationId }: TableAllocation, guest: Guest) {
  const { Id: id, Title: title, FirstName: firstName, LastName: lastName } = guest;
  const { Position: position, Organization: organization, Order: order } = guest;
  const details = { id, title, firstName, lastName, position, organization, order };
  const text = getMessage('UnableToUpdateGuestName', 'Unable to update guest name');
  const parameters = { functionRegistrationId: FunctionRegistrationId, ...details };
  return send('UpdateGuestDetails', parameters, { failed: text, refused: () => text });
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
  return send('InviteGuest', { componentId, tableId, ...sides, notes }, choosing(text));
}

/** The note that goes with an answer, and the card from which it comes. */
interface Answer {
  componentId: string;
  notes: string;
}

function answer(action: string, invitation: TableInvitation, { componentId, notes }: Answer, texts: Texts) {
  const refused: Refusal = (latest) => settledText(latest, invitation) ?? texts.refused(latest);
  return send(action, { componentId, invitationId: invitation.Id, notes }, { ...texts, refused });
}

/** The other side may have been faster, or the attendee on another device. Null while there is something to answer. */
function settledText(latest: TableAllocation, invitation: TableInvitation) {
  const { Status } = latestOf(latest, invitation);
  if (Status === 'Pending') return null;
  return Status === 'Canceled'
    ? getMessage('InvitationWasWithdrawn', 'This invitation has been withdrawn.')
    : getMessage('InvitationWasAnswered', 'This invitation has been answered already.');
}

export const acceptInvitation = (invitation: TableInvitation, reply: Answer) =>
  answer(
    'AcceptTableInvitation',
    invitation,
    reply,
    choosing(
      getMessage('UnableToAcceptInvitation', 'Unable to accept invitation'),
      getMessage('ThisTableIsNoLongerAvailable', 'This table is no longer available'),
    ),
  );

export const declineInvitation = (invitation: TableInvitation, reply: Answer) =>
  answer(
    'DeclineTableInvitation',
    invitation,
    reply,
    choosing(getMessage('UnableToDeclineInvitation', 'Unable to decline invitation')),
  );

export const cancelInvitation = (invitation: TableInvitation, reply: Answer) =>
  answer(
    'CancelTableInvitation',
    invitation,
    reply,
    choosing(getMessage('UnableToCancelInvitation', 'Unable to cancel invitation')),
  );

/** Every seat of the registration. */
export const removeTableAllocation = ({ FunctionRegistrationId }: TableAllocation) =>
  send(
    'ReleaseSeats',
    { functionRegistrationId: FunctionRegistrationId },
    choosing(getMessage('UnableToReleaseSeats', 'Unable to release seats')),
  );
