import { BleClient, type ScanResult } from '@capacitor-community/bluetooth-le';
import type { BeaconRanging } from '../Device';
import { BEACON, isSameBeacon, readAdvertisement } from './advertisement';

/** Beacons speak under Apple's number among the makers of Bluetooth devices. */
const APPLE = 0x004c;

/** Android looks for no maker's devices without the beginning of what they send. */
const FILTER = {
  allowDuplicates: true,
  manufacturerData: [{ companyIdentifier: APPLE, dataPrefix: BEACON }],
};

let isReady: Promise<void> | undefined;

/** Asks for leave to use Bluetooth when it is first needed, and again after a refusal. */
function start() {
  isReady ??= BleClient.initialize().catch((error) => {
    isReady = undefined;
    throw error;
  });
  return isReady;
}

export const beacons: BeaconRanging & { askPermission(): Promise<void> } = {
  askPermission: start,
  async range(wanted, onFound) {
    const isIdle = wanted.length === 0;
    if (isIdle && !isReady) return;
    await start();
    await BleClient.stopEnabledNotifications();
    await BleClient.stopLEScan();
    if (isIdle) return;

    const scan = () =>
      BleClient.requestLEScan(FILTER, ({ manufacturerData }: ScanResult) => {
        const heard = readAdvertisement(manufacturerData?.[APPLE]);
        const found = heard && wanted.find((beacon) => isSameBeacon(beacon, heard));
        if (found) onFound(found.identifier);
      });
    // A phone that has switched Bluetooth off forgets what it was looking for.
    await BleClient.startEnabledNotifications((isOn) => isOn && scan());
    if (await BleClient.isEnabled()) await scan();
  },
};
