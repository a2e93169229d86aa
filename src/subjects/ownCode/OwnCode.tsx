import { getMessage } from '../../core/app';
import { getUserDetails } from '../../core/attendee';
import { getMyDisplayName } from '../people/appearance';
import './OwnCode.css';

const CODE_PX = 250;

/** What others scan to know the attendee: at a door, at a stand. */
export function OwnCode() {
  const label = getMessage('QRCode', 'QR Code');
  return (
    <figure class="ownCode">
      <figcaption>{getMessage('ScanMe', 'Scan Me')}</figcaption>
      <img src={getUserDetails()?.QrCode} alt={label} width={CODE_PX} height={CODE_PX} />
      <strong>{getMyDisplayName()}</strong>
    </figure>
  );
}

/** It has to be on the device before the attendee shows it at a door without a network. */
export function fetchOwnCode() {
  const { QrCode, Barcode } = getUserDetails() ?? {};
  for (const address of [QrCode, Barcode]) if (address) new Image().src = address;
}
