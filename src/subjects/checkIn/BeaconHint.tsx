/*
 * Tells the attendee why no beacon button is there yet and what to do about it. The text comes
 * from hint(), which goes from the hardest obstacle to the mildest: no beacon support, refused
 * permission, still looking. While permission is refused, a button starts another look.
 */
import { getMessage } from '../../core/app';
import { areBeaconsRefused, lookAgain } from '../../core/device/BeaconHelper';
import { shell } from '../../shell/shell';
import { Icon } from '../../ui/Icon';
import './BeaconHint.css';

/** Stands where a beacon is the only way in, until it is near. */
export function BeaconHint() {
  return (
    <div class="beaconHint">
      <Icon css="fal fa-signal-stream" />
      <p>{hint()}</p>
      {areBeaconsRefused.value && (
        <button type="button" class="nicButtonMinor" onClick={lookAgain}>
          {getMessage('TryAgain', 'Try again')}
        </button>
      )}
    </div>
  );
}

function hint() {
  // Has to come first: where the device has no beacon support, no permission would help.
  if (!shell.beacons) {
    return getMessage(
      'NoBeaconsOnDevice',
      'This device cannot pick up the signal at the door. Please use the app on your phone, or ask the staff there.',
    );
  }
  if (areBeaconsRefused.value) {
    return getMessage(
      'BeaconsRefused',
      'To notice the door, the app needs Bluetooth and your location. Please allow both in your phone’s settings.',
    );
  }
  return getMessage(
    'LookingForBeacon',
    'Switch Bluetooth and location on and go close to the door. The button appears there.',
  );
}
