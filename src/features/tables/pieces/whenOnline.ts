import { getMessage } from '../../../core/app';
import * as MessageBox from '../../../core/MessageBox';
import { isOnline } from '../../../core/offline/connection';

/** For a tap that needs the network: says what can't be done without it. */
export const whenOnline = (refusal: string, act: () => unknown) =>
  isOnline() ? act() : MessageBox.alert(getMessage('Error', 'Error'), refusal);
