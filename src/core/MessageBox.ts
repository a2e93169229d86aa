import { type Box, type BoxField, showBox } from '../ui/layers/boxes';
import { activeComponentId, getAppConfiguration, getMessage } from './app';
import type { MobileAppComponent } from './records';
import * as IconHelper from './theme/IconHelper';

/**
 * The app's three message boxes, with the icon of the feature in use. Texts are organiser's markup;
 * anything that comes from elsewhere is escaped by the caller (`escapeHtml`).
 */

interface AlertOptions {
  /** No OK: the caller ends the box with `hide`. */
  hideOk?: boolean;
  /** Lends the heading its icon. */
  component?: MobileAppComponent;
  /** Style classes; a single blank shows no icon. */
  headingIcon?: string;
  /** It comes by itself: the next key of somebody who types doesn't press its OK. */
  isUnasked?: boolean;
  /** When this no longer holds, the box goes as by its OK. It follows signals. */
  while?: () => boolean;
}

/** `await alert(…).answered` waits for the OK. */
export function alert(title: string | null, message: string | null, options: AlertOptions = {}): Box {
  const ok = { id: 'ok', text: getMessage('Ok', 'OK'), bold: true };
  return showBox({
    title: title ?? '',
    message: message ?? '',
    icon: options.headingIcon || iconOf(options.component ?? activeComponent() ?? logInComponent()),
    buttons: options.hideOk ? [] : [ok],
    waitText: options.hideOk ? getMessage('PleaseWait', 'Please Wait ...') : undefined,
    escapeButton: options.hideOk ? undefined : 'ok',
    isUnasked: options.isUnasked,
    while: options.while,
  });
}

interface ConfirmOptions {
  headingIcon?: string;
  yesButtonText?: string;
  noButtonText?: string;
  /** Yes on the left and No, bold, on the right. */
  reversed?: boolean;
  /** When this no longer holds, there is nothing left to ask: the box goes, and the answer is No. It follows signals. */
  while?: () => boolean;
}

export async function confirm(title: string | null, message: string | null, options: ConfirmOptions = {}) {
  const noText = options.noButtonText ?? getMessage('No', 'No');
  const no = { id: 'no', text: noText, bold: options.reversed, hasFocus: true };
  const yes = { id: 'yes', text: options.yesButtonText ?? getMessage('Yes', 'Yes'), bold: !options.reversed };
  const box = showBox({
    title: title ?? '',
    message: message ?? '',
    icon: options.headingIcon || iconOf(activeComponent()),
    buttons: options.reversed ? [yes, no] : [no, yes],
    escapeButton: 'no',
    while: options.while,
  });
  return (await box.answered) === 'yes';
}

interface PromptSettings {
  title: string | null;
  message?: string | null;
  /** Cancel and Ok in place of Done. */
  actionPrompt?: boolean;
  field?: BoxField;
}

/** Answers the typed text, or null for none. Enter submits too, as a badge reader types it; Escape and Back give up. */
export async function prompt({ title, message, actionPrompt, field = {} }: PromptSettings) {
  const done = { id: 'done', text: getMessage('Done', 'Done'), bold: true };
  const cancel = { id: 'cancel', text: getMessage('Cancel', 'Cancel') };
  const ok = { id: 'ok', text: getMessage('Ok', 'OK'), bold: true };
  const box = showBox({
    title: title ?? '',
    message: message ?? '',
    icon: iconOf(activeComponent() ?? logInComponent()),
    buttons: actionPrompt ? [cancel, ok] : [done],
    textField: field,
    escapeButton: 'cancel',
  });
  const answer = await box.answered;
  return answer === 'cancel' ? null : box.text.trim() || null;
}

const components = () => getAppConfiguration()?.MobileAppComponents ?? [];
const activeComponent = () => components().find(({ Id }) => Id === activeComponentId.peek());
const logInComponent = () => components().find(({ Type }) => Type === 'LogIn');
const iconOf = (component?: MobileAppComponent) => IconHelper.getIconCss(component?.Icon) ?? undefined;
