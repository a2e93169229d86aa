/*
 * Draws the tab on which two attendees connect by a code: a button that starts the scan, the
 * attendee's own code for the other one to scan, and the details that the attendee shares. It
 * keeps no state, and what a scan does is up to the caller's `onScan`.
 */
import { getMessage } from '../../../../core/app';
import { getUserDetails } from '../../../../core/attendee';
import type { Card } from '../../../../navigation/cards/Card';
import { OwnContactCard } from '../../../../subjects/ownCode/OwnContactCard';
import { Icon } from '../../../../ui/Icon';
import { Markup } from '../../../../ui/Markup';
import './ScanTab.css';

declare module '../../../../core/records' {
  // Merged into the component's type wherever that is used, with no effect at run time. Null or
  // empty text leaves the instructions out.
  interface MobileAppComponent {
    ScanInstructions?: string | null;
  }
}

interface Props {
  card: Card;
  /**
   * The result is dropped, so a promise returned here is not awaited and has to deal with its own
   * failures.
   */
  onScan(): unknown;
}

/** One of the two scans here, and the other holds out the code. */
export function ScanTab({ card, onScan }: Props) {
  // May be missing. The picture then has no source, and the card with the own details is left out.
  const me = getUserDetails();
  const { ScanInstructions } = card.component;
  return (
    <div class="scanContact">
      <h2 class="scanContactHeading">{getMessage('ScanAndConnectWithAttendees', 'Scan & Connect with Attendees')}</h2>
      {ScanInstructions && <Markup class="infoContent" html={ScanInstructions} />}
      <div class="scanContact__ways">
        <section>
          <h3>{getMessage('AddConnection', 'Add Connection')}</h3>
          <button type="button" class="nicButtonMajor scanContactButton" onClick={() => onScan()}>
            {getMessage('ScanAndConnect', 'Scan & Connect')}
          </button>
        </section>
        <section>
          <h3>{getMessage('ScanMe', 'Scan Me')}</h3>
          <img class="scanContact__code" src={me?.QrCode} alt={getMessage('QRCode', 'QR Code')} />
        </section>
      </div>
      <h3 class="sectionTitle">
        <Icon css="fas fa-user bodyIcon" /> {getMessage('MySharedContactDetails', 'My Shared Contact Details')}
      </h3>
      {me && <OwnContactCard attendee={me} />}
    </div>
  );
}
