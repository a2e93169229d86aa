import { useEffect, useState } from 'preact/hooks';
import { rangeBeacons } from '../../core/device/BeaconHelper';
import type { Card } from '../../navigation/cards/Card';
import type { Beacon } from '../../shell/Device';

/** Whether the beacon has been near. Looks for it until then, while the card is on screen. */
export function useBeacon(card: Card, beacon: Beacon | null) {
  const [isFound, setFound] = useState(false);
  const isLooking = card.shown.value && !isFound;
  useEffect(() => {
    if (isLooking && beacon) return rangeBeacons([beacon], () => setFound(true));
  }, [isLooking, beacon?.identifier]);
  return isFound;
}
