import { getMessage } from '../../core/app';
import { shell } from '../../shell/shell';
import { Icon } from '../../ui/Icon';
import './BeaconHint.css';

/** Stands where a beacon is the only way in, until it is near. */
export function BeaconHint() {
  return (
    <p class="beaconHint">
      <Icon css="fal fa-signal-stream" />
      {shell.beacons
        ? getMessage('LookingForBeacon', 'Switch Bluetooth on and go close to the door. The button appears there.')
        : getMessage(
            'NoBeaconsOnDevice',
            'This device cannot pick up the signal at the door. Please use the app on your phone, or ask the staff there.',
          )}
    </p>
  );
}
