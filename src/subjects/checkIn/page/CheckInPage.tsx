/*
 * Shows the ways in or out that an item offers: the attendee's own code, a scan button, and a
 * beacon button while the beacon is near. Both buttons end in process(), which lets processScan
 * judge the text and closes the page once it is accepted. Direction, beacon and stack entry are
 * taken once, at the first drawing.
 */
import { useState } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { scanCode } from '../../../core/device/capture';
import type { Place } from '../../../navigation/Place';
import { Page } from '../../../ui/pages/Pages';
import { OwnCode } from '../../ownCode/OwnCode';
import { ActionBar } from '../ActionBar';
import { BeaconHint } from '../BeaconHint';
import { getCheckInToolHeading } from '../CheckInHelper';
import { beaconOf, type CheckInItem, type CheckInMethod, hasMethod, isCheckInMode } from '../CheckInItem';
import { processScan } from '../scans/scans';
import { useBeacon } from '../useBeacon';
import './CheckInPage.css';

/** At the door of a session or a function. What it offers stays as it was when the page opened. */
export function CheckInPage({ item, place }: { item: CheckInItem; place: Place }) {
  // An accepted scan is marked before the page closes, and that mark turns isCheckInMode round.
  // Worked out anew at each drawing, a check-in page would change into a check-out page under the
  // attendee's eyes.
  const [isCheckIn] = useState(() => isCheckInMode(item));
  const [page] = useState(() => place.stack.top);
  const [beacon] = useState(() => beaconOf(item, isCheckIn));
  const isNear = useBeacon(place, beacon);
  // The hint is for items without a code to scan or show; with one of these, the attendee need not
  // wait for the beacon.
  const hasOtherWay = hasMethod(item, isCheckIn, 'QRCode') || hasMethod(item, isCheckIn, 'ScanViaApp');

  async function process(text: string | null, method: CheckInMethod) {
    // Without a text, as when scanCode answers null, nothing is judged and the page stays open.
    const isAccepted = text && (await processScan(text, method, item));
    // Scanning and sending take time, and the attendee may have moved on meanwhile. Without the
    // comparison, back() would close whichever page is on top by then.
    if (isAccepted && place.stack.top === page) place.stack.back();
  }

  return (
    <Page title={getCheckInToolHeading(isCheckIn) ?? ''}>
      <div class="checkIn">
        <h2 class="checkIn__item">{item.Name}</h2>
        {hasMethod(item, isCheckIn, 'ScanViaApp') && <OwnCode />}
        {!hasOtherWay && !isNear && <BeaconHint />}
        <div class="checkIn__actions" aria-live="polite">
          {hasMethod(item, isCheckIn, 'QRCode') && (
            <ActionBar
              label={
                isCheckIn
                  ? getMessage('QrCodeCheckIn', 'QR Code Check-In')
                  : getMessage('QrCodeCheckOut', 'QR Code Check-Out')
              }
              iconCss="fal fa-qrcode"
              onClick={async () => process(await scanCode(), 'QRCode')}
            />
          )}
          {beacon && isNear && (
            <ActionBar
              label={
                isCheckIn
                  ? getMessage('BeaconCheckIn', 'Beacon Check-In')
                  : getMessage('BeaconCheckOut', 'Beacon Check-Out')
              }
              iconCss="fal fa-signal-stream"
              onClick={() => process(beacon.identifier, 'Beacon')}
            />
          )}
        </div>
      </div>
    </Page>
  );
}
