import { getMessage } from '../../../core/app';
import { getUserDetails } from '../../../core/attendee';
import { openWindow, type ReservedWindow, reserveWindow } from '../../../core/device/documents';
import * as MessageBox from '../../../core/MessageBox';
import { isOnline } from '../../../core/offline/connection';
import type { MobileAppComponent } from '../../../core/records';
import { endsInTime } from '../../../core/waiting/patience';
import { underMask } from '../../../core/waiting/underMask';
import { unlessCancelled } from '../../../core/waiting/unlessCancelled';
import { isAnswer } from '../../../data/cloud/untilAnswered';
import { get, RestFailure } from '../../../data/rest';
import { sendWithoutKey, tellFailedTry } from '../../../data/unanswered';
import { backToHome, backToHomeSoon } from '../backToHome';
import type { InAppPurchaseSelection } from './TicketChoice';

type PurchasesComponent = MobileAppComponent & { InteractivePaymentSiteUrl?: string | null };

interface InAppPurchaseResult {
  /** Only null means that all went well. */
  ErrorMessage?: string | null;
  OnlinePaymentDetailId?: string | null;
}

/** "unknown": no answer came, so the platform may have the order or not. */
export type Outcome = 'ordered' | 'refused' | 'unknown';

const TIMEOUT_MS = 60_000;
/** On a phone the window for the payment covers the app, which offers to give up. */
const COVERED_MS = 10_000;

/** For `isUnanswered`. */
export const orderAt = ({ Id }: MobileAppComponent) => `order-${Id}`;

/** Sends the order and hands the attendee on to the payment site. To be called in the tap itself. */
export async function checkOutToPayment(
  component: PurchasesComponent,
  selections: InAppPurchaseSelection[],
  { expectsPayment }: { expectsPayment: boolean },
): Promise<Outcome> {
  if (!isOnline()) return failed('No connection');
  const site = component.InteractivePaymentSiteUrl;
  const paymentWindow = site && expectsPayment ? reserveWindow() : null;
  try {
    const ordering = sendWithoutKey(orderAt(component), () => order(component, selections));
    endsInTime(ordering, COVERED_MS).then((hasEnded) => hasEnded || paymentWindow?.release());
    const paymentId = await underMask(() => ordering);
    if (!paymentId) backToHome();
    else if (site) handOff(paymentAddress(site, getUserDetails()?.Token, paymentId), paymentWindow);
    else tellUnableToAdd('The event has no payment site');
    return 'ordered';
  } catch (failure) {
    return failed(failure);
  } finally {
    paymentWindow?.release();
  }
}

/** Answers the payment's id, if there is anything to pay. */
async function order({ Id: componentId }: PurchasesComponent, selections: InAppPurchaseSelection[]) {
  const parameters = { componentId, inAppPurchases: JSON.stringify(selections) };
  const result = await unlessCancelled(getMessage('OrderingTickets', 'Ordering your tickets'), async (signal) => {
    const options = { timeout: TIMEOUT_MS, signal };
    return (await get<InAppPurchaseResult | null>('Component/InAppPurchase', parameters, options)) ?? {};
  });
  if (!result) throw new RestFailure('Nobody waits for the answer', null, false);
  if (result.ErrorMessage !== null) throw new Error('The platform has refused');
  return result.OnlinePaymentDetailId;
}

const paymentAddress = (site: string, token: string | undefined, paymentId: string) =>
  `${site}?${token ? `Token=${token}&` : ''}opdid=${paymentId}`;

/** Where the browser gave no window, or the attendee has closed it, another tap has to open one. */
async function handOff(address: string, paymentWindow: ReservedWindow | null) {
  if (!(paymentWindow ?? reserveWindow()).show(address)) {
    const text = getMessage('ContinueToPayment', 'We have your order. Continue to the payment page?');
    if (!(await MessageBox.confirm(getMessage('Success', 'Success'), text))) return;
    openWindow(address);
  }
  backToHomeSoon();
}

function tellUnableToAdd(reason: unknown) {
  tellFailedTry({ what: 'Ordering tickets', text: getMessage('UnableToAddItems', 'Unable to add items') }, reason);
}

function failed(failure: unknown): Outcome {
  tellUnableToAdd(failure);
  return isAnswer(failure) ? 'refused' : 'unknown';
}
