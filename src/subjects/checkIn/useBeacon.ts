import { useEffect, useState } from 'preact/hooks';
import { rangeBeacons } from '../../core/device/BeaconHelper';
import type { Place } from '../../navigation/Place';
import type { Beacon } from '../../shell/Device';

/** Whether the beacon has been near. Looks for it until then, while the place is on screen. */
export function useBeacon(place: Place, beacon: Beacon | null) {
  const [isFound, setFound] = useState(false);
  const isLooking = place.shown.value && !isFound;
  useEffect(() => {
    if (isLooking && beacon) return rangeBeacons([beacon], () => setFound(true));
  }, [isLooking, beacon?.identifier]);
  return isFound;
}
