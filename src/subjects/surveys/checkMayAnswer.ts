import { getMessage } from '../../core/app';
import { loggedIn } from '../../core/attendee';
import * as MessageBox from '../../core/MessageBox';
import { tabpanel } from '../../navigation/Main';

/** Before a survey opens: whoever isn't signed in would write for nobody, and for the next one on the device to read. */
export async function checkMayAnswer() {
  if (loggedIn()) return true;
  const text = getMessage('LogInToAnswerSurvey', 'Please log in to send your answers.');
  const buttons = { yesButtonText: getMessage('LogIn', 'Login'), noButtonText: getMessage('Cancel', 'Cancel') };
  if (await MessageBox.confirm(getMessage('Survey', 'Survey'), text, buttons)) tabpanel.peek()?.signInFirst();
  return false;
}
