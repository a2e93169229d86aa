import {
  audienceChanged,
  backPressed,
  componentDataStored,
  pushReceived,
  sessionEnding,
  signedIn,
  signInCompleted,
} from '../core/moments';
import { createConnection } from '../core/VirtualAttendeeConnectionHelper';
import { deleteDeviceRegistration, registerDevice } from '../login/phone/push';
import { returnAfterSignIn } from '../navigation/Main';
import { addBadges } from '../navigation/MenuHelper';
import { onBackKeyDown } from '../navigation/phone/backKey';
import { processNotification } from '../navigation/phone/notifications';

/** What happens at each moment of the app's life, in this order. */
export function fillMoments() {
  signedIn.fill([createConnection]);
  signInCompleted.fill([returnAfterSignIn]);
  componentDataStored.fill([(type) => (type === 'News' || type === 'Alerts') && addBadges()]);

  audienceChanged.fill([registerDevice]);
  sessionEnding.fill([deleteDeviceRegistration]);
  pushReceived.fill([processNotification]);
  backPressed.fill([onBackKeyDown]);
}
