import { signal } from '@preact/signals';
import { getMessage } from '../../core/app';
import { getUserDetails } from '../../core/attendee';
import { getMobileAppPreferences } from '../../core/event';
import { logFailure } from '../../core/log';
import * as MessageBox from '../../core/MessageBox';
import { underMask } from '../../core/waiting/underMask';
import { changeUserDetails } from '../../data/configuration';
import { get } from '../../data/rest';
import type { Card } from '../../navigation/cards/Card';
import { hasHomeCard } from '../../navigation/entries/entries';
import { tabpanel } from '../../navigation/Main';
import type { Box } from '../../ui/layers/boxes';

/**
 * The attendee's check-in to the event itself. The platform takes it and confirms it later by a push; until then, and
 * for a moment afterwards, it is asked for nothing more. Pushes get lost: after a minute it may be asked again.
 */

interface Reply {
  Success: boolean;
  ErrorCode?: 'AlreadyCheckedIn' | 'NoQueue' | 'AmountOutstanding' | (string & {}) | null;
}

const REPLY_TIMEOUT_MS = 500_000;
const CONFIRMATION_TIMEOUT_MS = 60_000;
const SETTLING_MS = 3000;

export const processingCheckIn = signal(false);

/** The card of the last request, and the box that waits for its confirmation. */
let container: Card | undefined;
let popUp: Box | undefined;
let giveUp: ReturnType<typeof setTimeout> | undefined;

export async function processCheckIn(barcode: string, card: Card) {
  if (processingCheckIn.peek()) return;
  processingCheckIn.value = true;
  container = card;
  if (isBeingProcessed()) {
    return tellAndGoBack(getMessage('Processing', 'Processing'), processingText(), card);
  }
  const reply = await underMask(() => requestCheckIn(barcode, card.component.Id));
  if (reply?.ErrorCode === 'AlreadyCheckedIn') {
    await changeUserDetails({ CheckInDate: new Date().toISOString(), ProccessingCheckIn: null });
    return tellAndGoBack(card.component.Heading, getMessage('AlreadyCheckedIn', 'You have already checked in'), card);
  }
  if (!reply?.Success) return tellAndGoBack(getMessage('Error', 'Error'), reasonOf(reply, card), card);
  await changeUserDetails({ ProccessingCheckIn: new Date().toISOString() });
  // On a weak network the confirmation can be faster than the reply.
  if (!getUserDetails()?.CheckInDate) waitForConfirmation();
}

function isBeingProcessed() {
  const since = getUserDetails()?.ProccessingCheckIn;
  return since ? Math.abs(Date.now() - new Date(since).getTime()) < CONFIRMATION_TIMEOUT_MS : false;
}

async function requestCheckIn(barcode: string, componentId: string) {
  try {
    return await get<Reply>('Component/AutoEventCheckIn', { barcode, componentId }, { timeout: REPLY_TIMEOUT_MS });
  } catch (error) {
    logFailure('Checking in to the event', error);
    return null;
  }
}

function reasonOf(reply: Reply | null, { component }: Card) {
  if (!reply) return getMessage('UnabletoCheckIn', 'Unable to check in');
  switch (reply.ErrorCode) {
    case 'NoQueue':
      return `${component.Heading} ${getMessage('AutoCheckInNotAvailable', 'is not available')}`;
    case 'AmountOutstanding':
      return getMessage('CheckInFailureAmountOutstanding', 'Your registration has not been paid yet');
    default:
      return getMessage('InvalidBarcode', 'Invalid barcode');
  }
}

const processingText = () => getMessage('CheckInProcessing', 'Your check-in is being processed');

function waitForConfirmation() {
  const box = MessageBox.alert(getMessage('Processing', 'Processing'), processingText(), { hideOk: true });
  popUp = box;
  giveUp = setTimeout(() => {
    box.hide();
    processingCheckIn.value = false;
    const text = getMessage('CheckInNotConfirmed', 'Your check-in has not been confirmed yet. Please try again.');
    if (!getUserDetails()?.CheckInDate) MessageBox.alert(getMessage('Processing', 'Processing'), text);
  }, CONFIRMATION_TIMEOUT_MS);
}

/** The platform has confirmed that the attendee is at the event. */
export function onConfirmed() {
  clearTimeout(giveUp);
  popUp?.hide();
  if (container) goBack(container);
}

async function tellAndGoBack(title: string | null, text: string | null, card: Card) {
  await MessageBox.alert(title, text).answered;
  goBack(card);
}

/** To the home screen, where there is one and the attendee hasn't gone elsewhere meanwhile. */
function goBack(card: Card) {
  const preferences = getMobileAppPreferences();
  if (card.shown.peek() && preferences && hasHomeCard(preferences)) tabpanel.peek()?.showFirst();
  setTimeout(() => {
    processingCheckIn.value = false;
  }, SETTLING_MS);
}
