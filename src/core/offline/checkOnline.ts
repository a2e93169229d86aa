import { getMessage } from '../app';
import * as MessageBox from '../MessageBox';
import { isOnline } from './connection';

const moreText = () =>
  getMessage('YouNeedToBeOnlineToViewMoreInformation', 'You need to be online to view more information');

/** For a tap that needs the network: answers whether there is one. Without it the attendee reads what can't be done. */
export function checkOnline(refusal: string | null = moreText(), title = '') {
  if (isOnline()) return true;
  MessageBox.alert(title, refusal);
  return false;
}
