import { signal } from '@preact/signals';
import { getMessage } from '../../core/app';
import { getMyContactId, getUserDetails } from '../../core/attendee';
import { getComponentsOf, getEventId } from '../../core/event';
import { logFailure } from '../../core/log';
import * as MessageBox from '../../core/MessageBox';
import { isOnline } from '../../core/offline/connection';
import { Turns } from '../../core/waiting/Turns';
import { tellFailure, underBriefMask } from '../../core/waiting/underMask';
import { processTrackingPoint } from '../../data/collectors/TrackingPointsCollector';
import { Outbox } from '../../data/outbox/Outbox';
import { Chat } from '../../subjects/chat/Chat';
import type { ChatSettings } from '../../subjects/chat/ChatSettings';
import { blockTaps } from '../../ui/screen';
import * as table from './ticket/TicketTables';
import { NO_TICKET, startOf, type Ticket, type TicketRow, ticketAfter } from './ticket/ticket';

/**
 * The attendee's side of the help desk, for as long as the app runs: the one ticket, and what they can do about it. What
 * the app does meanwhile by itself follows from the ticket (`followTicket.tsx`).
 */

export const ticket = signal<Ticket>(NO_TICKET);
export const isActive = () => ticket.value.stage === 'active';
/** The desk has closed the ticket. What was said stays until the attendee has read it. */
export const isOver = signal(false);
export const hasConversation = () => isActive() || isOver.value;
export const putAway = () => {
  isOver.value = false;
};
/** 0 as long as it is unknown. */
export const positionInQueue = signal(0);
/** The platform hasn't answered yet to a request for support, or for a call. */
export const isAsking = signal(false);
/** How many screens show the attendee how their ticket stands. */
export const screens = signal(0);

/** Returns the function to call when it no longer does. */
export function onScreen() {
  screens.value += 1;
  return () => {
    screens.value -= 1;
  };
}

export const getComponent = () => getComponentsOf('LiveSupport').at(0);
export const getTitle = () => getMessage('LiveSupport', 'Live Support');

const newLiveSupportMessageId = signal<string | null>(null);

/** Made anew each time, since it holds the attendee's token. */
export const supportChat = (): ChatSettings => ({
  chatRoomName: 'LiveSupportChat',
  itemId: getMyContactId(),
  access: {
    tableStorageUri: getUserDetails()?.TableStorageUri,
    sasToken: getUserDetails()?.LiveSupportChatSasToken,
  },
  context: 'LiveSupport',
  conversation: String(ticket.peek().started),
  liveSupportMessageType: 'Attendee',
  newLiveSupportMessageId,
});

/** What the attendee has ended is over on screen at once, and the platform is told until it has heard. */
interface Ending {
  ContactId: string;
  EventId: string;
  /** Of the ticket. */
  started: number;
  /** Of the call that was ended, or the empty text for one that was only asked for. Left out when it was the ticket. */
  roomToken?: string;
}

export const Endings = new Outbox<Ending>({
  name: 'endedSupport',
  deliver: ({ started, roomToken }) =>
    roomToken === undefined ? table.closeTicket(started) : table.closeCall(started, roomToken),
});

const turns = new Turns();

function end(ending: Pick<Ending, 'started' | 'roomToken'>) {
  turns.outdate();
  Endings.send({ ContactId: getMyContactId(), EventId: getEventId(), ...ending }).catch((error) =>
    logFailure('Keeping what was ended', error),
  );
}

/** Answers whether the attendee waits now. If not, they have been told, and nobody waits for them either. */
export async function createSupportRequest(question: string) {
  processTrackingPoint('RequestLiveSupport', getMyContactId());
  let text = getMessage('UnableToCreateSupportRequest', 'Your request could not be sent. Please try again.');
  let started = 0;
  isAsking.value = true;
  try {
    if (!isOnline()) throw new Error('Offline');
    await underBriefMask(async () => {
      await Endings.sendWaiting();
      started = await table.getStart();
      await table.writeTicket(question, started);
      text = getMessage('UnableToCreateTicketQueueItem', text ?? '');
      await table.joinQueue();
    });
  } catch (error) {
    if (started) end({ started }); // part of it may have arrived
    tellFailure({ what: 'Requesting live support', text }, error);
    return false;
  } finally {
    isAsking.value = false;
  }
  turns.outdate();
  ticket.value = { ...NO_TICKET, stage: 'waiting', question, started };
  sendQuestion(question);
  return true;
}

/** It opens the conversation. The support team reads it in the ticket too, so a failure costs nothing. */
async function sendQuestion(question: string) {
  const chat = new Chat({ ...supportChat(), isMeetingHubPopup: true, isOptional: true });
  await chat.sendMessage(question, true);
  chat.dispose();
}

/** Leaves the queue, or ends the conversation. */
export function cancelRequest({ isCompleted = false } = {}) {
  const { stage, started } = ticket.peek();
  if (stage === 'none') return;
  blockTaps(); // a second tap would hit what comes in the button's place
  end({ started });
  processTrackingPoint(isCompleted ? 'CompletedLiveSupport' : 'CancelLiveSupportRequest', getMyContactId());
  resetConfig();
}

function resetConfig() {
  ticket.value = NO_TICKET;
  positionInQueue.value = 0;
  newLiveSupportMessageId.value = null;
}

/** A call that goes on without this device is joined again. */
export async function requestVideoCall() {
  if (ticket.peek().call === 'running') return setCall('inRoom');
  isAsking.value = true;
  try {
    if (!isOnline()) throw new Error('Offline');
    await Endings.sendWaiting();
    const unheard = await Endings.entries();
    if (unheard.some(isOfTicket)) throw new Error('The end of the last call would end this one');
    await table.requestCall();
    setCall('requested');
  } catch (error) {
    const text = getMessage('UnableToRequestVideoCall', 'The call could not be requested. Please try again.');
    tellFailure({ what: 'Requesting a video call', text }, error);
  } finally {
    isAsking.value = false;
  }
}

/** The conversation is on this device's screen. */
export function noteOpening() {
  ticket.value = { ...ticket.peek(), seen: 'here' };
  table.noteOpening().catch((error) => logFailure('Telling the other devices that support is there', error));
}

/** Hangs up the call that had this token, or takes back the request for one. */
export function endVideoCall(roomToken = '') {
  const { stage, started } = ticket.peek();
  if (stage !== 'active') return;
  end({ started, roomToken });
  setCall('none');
}

/** It goes on without this device. */
export function leaveCall() {
  if (ticket.peek().call === 'inRoom') setCall('running');
}

const isOfTicket = ({ started }: Ending) => started === ticket.peek().started;

function setCall(call: Ticket['call']) {
  turns.outdate();
  if (ticket.peek().stage === 'active') ticket.value = { ...ticket.peek(), call };
}

export async function pollTicket() {
  const isInTurn = turns.begin();
  const unheard = await Endings.entries();
  const row = await table.readTicket();
  const isOutdated = unheard.some(({ started }) => row && started === startOf(row));
  if (isInTurn() && !isOutdated && !isAsking.peek()) take(row);
}

export async function pollQueue() {
  const isInTurn = turns.begin();
  const position = await table.readPosition();
  if (isInTurn()) positionInQueue.value = position;
}

function take(row: Partial<TicketRow> | null) {
  const before = ticket.peek();
  const after = ticketAfter(before, row);
  if (JSON.stringify(after) === JSON.stringify(before)) return;
  isOver.value = before.seen === 'here' && after.stage === 'none';
  ticket.value = after;
  if (before.stage === 'none' && after.stage === 'waiting') keepPlace();
  if (before.call === 'inRoom' && after.call !== 'inRoom') {
    closeRequest();
    // Otherwise the attendee has hung up on another device, or hears that all of it is over.
    if (after.stage === 'active' && row?.VideoCallStatus === 'closed') tellCallEnded();
  }
  if (before.stage === 'none' || after.stage !== 'none') return;
  closeRequest();
  resetConfig();
  if (before.seen === 'here') tellClosed();
}

/** The app may have ended between its two writes. Whoever has a ticket and no place would wait for ever. */
const keepPlace = () => table.keepPlace().catch((error) => logFailure('Keeping the place in the queue', error));

const closeRequest = () => processTrackingPoint('CompletedLiveSupport', getMyContactId());

const tellCallEnded = () =>
  MessageBox.alert(getTitle(), getMessage('CallHasEnded', 'The call has ended'), { component: getComponent() });

const tellClosed = () =>
  MessageBox.alert(getTitle(), getMessage('TheSupportTicketWasClosed', 'The support ticket was closed'), {
    component: getComponent(),
  });
