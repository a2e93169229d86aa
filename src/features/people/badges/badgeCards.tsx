/*
 * Shows the attendee's QR code or barcode as a page. Both cards differ only in the image they pass
 * to `Badge`, which wraps it in a page titled with the card's heading.
 */
import { useState } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { getUserDetails } from '../../../core/attendee';
import { isOnline } from '../../../core/offline/connection';
import type { Card } from '../../../navigation/cards/Card';
import { plainText } from '../../../ui/Markup';
import { Page } from '../../../ui/pages/Pages';
import './badgeCards.css';

/** The phone as the attendee's badge. The platform draws both codes. */

export const QrCodeCard = ({ card }: { card: Card }) => (
  <Badge card={card} id="qrCodeImage" src={getUserDetails()?.QrCode} alt={getMessage('QRCode', 'QR Code')} />
);

export const BarcodeCard = ({ card }: { card: Card }) => (
  <Badge card={card} id="barcodeImage" src={getUserDetails()?.Barcode} alt={getMessage('Barcode', 'Barcode')} />
);

interface CodeProps {
  id: string;
  src: string | undefined;
  alt: string;
}

/**
 * Everything but the card is passed on to `Code`.
 */
function Badge({ card, ...code }: CodeProps & { card: Card }) {
  return (
    <Page title={plainText(card.component.Heading)}>
      <div class="badgeCard">
        {/* A code that didn't come is asked for again when the network is back. */}
        <Code key={isOnline()} {...code} />
      </div>
    </Page>
  );
}

function Code({ id, src, alt }: CodeProps) {
  // A failure is remembered for as long as this component stays mounted. `Badge` changes its key
  // with the connection, which mounts it anew and so forgets the failure.
  const [isMissing, setMissing] = useState(false);
  // Without a source, or after a failure, nothing is drawn, rather than the browser's mark for a
  // broken image.
  return src && !isMissing ? <img id={id} src={src} alt={alt} onError={() => setMissing(true)} /> : null;
}
