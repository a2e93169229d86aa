import { useState } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { scanCode } from '../../../core/device/capture';
import { getMyDisplayName, getUserDetails } from '../../../core/Helper';
import type { Card } from '../../../navigation/cards/Card';
import { Page } from '../../../ui/Pages';
import { ActionBar } from '../ActionBar';
import { getCheckInToolHeading } from '../CheckInHelper';
import { beaconOf, type CheckInItem, type CheckInMethod, hasMethod, isCheckInMode } from '../CheckInItem';
import { processScan } from '../scans/scans';
import { useBeacon } from '../useBeacon';
import './CheckInPage.css';

/** At the door of a session or a function. What it offers stays as it was when the page opened. */
export function CheckInPage({ item, card }: { item: CheckInItem; card: Card }) {
  const [isCheckIn] = useState(() => isCheckInMode(item));
  const [page] = useState(() => card.stack.top);
  const [beacon] = useState(() => beaconOf(item, isCheckIn));
  const isNear = useBeacon(card, beacon);

  async function process(text: string | null, method: CheckInMethod) {
    const isAccepted = text && (await processScan(text, method, item));
    if (isAccepted && card.stack.top === page) card.stack.back();
  }

  return (
    <Page title={getCheckInToolHeading(isCheckIn) ?? ''}>
      <div class="checkIn">
        <h2 class="checkIn__item">{item.Name}</h2>
        {hasMethod(item, isCheckIn, 'ScanViaApp') && <OwnCode />}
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

const CODE_PX = 250;

/** For a scanner at the door. */
function OwnCode() {
  const label = getMessage('QRCode', 'QR Code') ?? '';
  return (
    <figure class="ownCode">
      <figcaption>{getMessage('ScanMe', 'Scan Me')}</figcaption>
      <img src={getUserDetails()?.QrCode} alt={label} width={CODE_PX} height={CODE_PX} />
      <strong>{getMyDisplayName()}</strong>
    </figure>
  );
}
