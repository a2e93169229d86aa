import { getMessage } from '../../core/app';
import * as MessageBox from '../../core/MessageBox';
import { isOnline } from '../../core/offline/connection';

/** For a tap that needs the network: answers whether there is one, and says so when there is none. */
export function checkOnline() {
  if (isOnline()) return true;
  const text = getMessage('YouNeedToBeOnlineToViewMoreInformation', 'You need to be online to view more information');
  MessageBox.alert('', text);
  return false;
}
