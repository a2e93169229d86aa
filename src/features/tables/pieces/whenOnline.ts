import { getMessage } from '../../../core/app';
import { checkOnline } from '../../../core/offline/checkOnline';

/** For a tap that needs the network: says what can't be done without it. */
export const whenOnline = (refusal: string, act: () => unknown) =>
  checkOnline(refusal, getMessage('Error', 'Error')) && act();
