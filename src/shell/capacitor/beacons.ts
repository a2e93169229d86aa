import { BleClient } from '@capacitor-community/bluetooth-le';
import type { BeaconRanging } from '../Device';
import { isSameBeacon, readAdvertisement } from './advertisement';

/** Beacons speak under Apple's number among the makers of Bluetooth devices. */
const APPLE = 0x004c;

let isReady: Promise<void> | undefined;

/** Asks for leave to use Bluetooth when it is first needed. */
function start() {
  isReady ??= BleClient.initialize();
  return isReady;
}

export const beacons: BeaconRanging & { askPermission(): Promise<void> } = {
  askPermission: start,
  async range(wanted, onFound) {
    await start();
    await BleClient.stopLEScan();
    if (wanted.length === 0) return;
    const filter = { allowDuplicates: true, manufacturerData: [{ companyIdentifier: APPLE }] };
    await BleClient.requestLEScan(filter, ({ manufacturerData }) => {
      const heard = readAdvertisement(manufacturerData?.[APPLE]);
      const found = heard && wanted.find((beacon) => isSameBeacon(beacon, heard));
      if (found) onFound(found.identifier);
    });
  },
};
