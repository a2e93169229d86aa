import { getMessage } from './app';
import * as MessageBox from './MessageBox';

/** For the `mayLeave` of a page where people write: one press of Back must not throw away what isn't sent. */
export async function mayDiscard(isUnsent: boolean) {
  if (!isUnsent) return true;
  const text = getMessage('DiscardTextConfirmation', 'What you have entered here will be lost.');
  return MessageBox.confirm(getMessage('DiscardText', 'Leave this page?'), text, {
    noButtonText: getMessage('Stay', 'Stay'),
    yesButtonText: getMessage('Leave', 'Leave'),
    reversed: true,
  });
}
