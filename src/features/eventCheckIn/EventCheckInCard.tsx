/*
 * Draws the page on which an attendee checks in to the event, or a notice where that isn't
 * possible. Entrance offers a scan button, a beacon button or both, and either one hands a barcode
 * to processCheckIn. The signal processingCheckIn, shared with that helper, disables the buttons
 * while a request is under way. Once the attendee's details hold a CheckInDate, a confirmation
 * takes the place of the buttons.
 */
import { useEffect } from 'preact/hooks';
import { getMessage, getQueryString, isNative } from '../../core/app';
import { getUserDetails } from '../../core/attendee';
import { scanCode } from '../../core/device/capture';
import { getEventId } from '../../core/event';
import * as MessageBox from '../../core/MessageBox';
import type { MobileAppComponent } from '../../core/records';
import type { Card } from '../../navigation/cards/Card';
import type { Beacon } from '../../shell/Device';
import { ActionBar } from '../../subjects/checkIn/ActionBar';
import { BeaconHint } from '../../subjects/checkIn/BeaconHint';
import { useBeacon } from '../../subjects/checkIn/useBeacon';
import { Icon } from '../../ui/Icon';
import { Markup, plainText } from '../../ui/Markup';
import { Page } from '../../ui/pages/Pages';
import { processCheckIn, processingCheckIn } from './AutoEventCheckInHelper';
import './EventCheckInCard.css';

interface EventCheckInComponent extends MobileAppComponent {
  /** Markup. */
  Instructions?: string | null;
  /**
   * When this is null or absent, both switches read as undefined, so neither the scan button nor
   * the beacon hint is drawn.
   */
  AutoEventCheckInMethod?: {
    CheckInWithQrCode?: boolean;
    CheckInWithBeacon?: boolean;
    BeaconId?: string | null;
    BeaconMajorId?: string | number | null;
    BeaconMinorId?: string | number | null;
  } | null;
}

/** At the event's entrance: by the code that hangs there, or by its beacon. */
export function EventCheckInCard({ card }: { card: Card }) {
  const isOffered = isNative() || location.hostname === 'localhost';
  const isShown = card.shown.value;
  // It depends on isShown alone, so the message comes again whenever the card is shown anew, but
  // not on other redraws.
  useEffect(() => {
    if (isShown && !isOffered) MessageBox.alert(getMessage('Sorry', 'Sorry'), nativeOnlyText());
  }, [isShown]);

  return (
    <Page title={plainText(card.component.Heading)}>
      <div class="eventCheckIn">
        {isOffered ? <Entrance card={card} /> : <p class="eventCheckIn__notice">{nativeOnlyText()}</p>}
      </div>
    </Page>
  );
}

const nativeOnlyText = () => getMessage('NativeOnlyMessage', 'This works in the app on your phone only');

function Entrance({ card }: { card: Card }) {
  const component: EventCheckInComponent = card.component;
  // Hooks must run on each drawing in the same order, so this one is called even without a beacon
  // and gets null then.
  const isNear = useBeacon(card, beaconOf(component));
  const { CheckInWithQrCode, CheckInWithBeacon } = component.AutoEventCheckInMethod ?? {};
  // Reading the value here subscribes the component, so the buttons are redrawn when a check-in
  // starts and when it ends.
  const isBusy = processingCheckIn.value;

  async function onScanTap() {
    // The busy signal turns true only in processCheckIn, so it doesn't cover the scan itself. A
    // code that arrives while another check-in runs is dropped there.
    const code = await scanCode();
    if (code) await processCheckIn(code, card);
  }

  // The hint to look for the beacon appears only where the beacon is the sole way in. The beacon
  // button has no scanned code, so it builds one from the event and the slug: event "E1" with slug
  // "expo" gives "E1_expo".
  return (
    <>
      <Markup as="h2" class="sectionTitle" html={component.Heading} />
      <Markup class="infoContent" html={component.Instructions} />
      {getUserDetails()?.CheckInDate ? (
        <CheckedIn />
      ) : (
        <div class="eventCheckIn__actions" aria-live="polite">
          {CheckInWithBeacon && !CheckInWithQrCode && !isNear && <BeaconHint />}
          {CheckInWithQrCode && (
            <ActionBar
              label={getMessage('ScanNow', 'Scan Now')}
              iconCss="fal fa-qrcode"
              disabled={isBusy}
              onClick={onScanTap}
            />
          )}
          {isNear && (
            <ActionBar
              label={getMessage('CheckIn', 'Check In')}
              iconCss="fal fa-signal-stream"
              disabled={isBusy}
              onClick={() => processCheckIn(`${getEventId()}_${getQueryString('slug')}`, card)}
            />
          )}
        </div>
      )}
    </>
  );
}

/** After the check-in the navigation may hide this component, but a card that is open already stays. */
function CheckedIn() {
  return (
    <p class="eventCheckIn__notice" role="status">
      <span class="actionBar__icon greenBackground">
        <Icon css="fas fa-check" />
      </span>
      {getMessage('AlreadyCheckedIn', 'You have already checked in')}
    </p>
  );
}

/**
 * Gives a beacon only if that way in is switched on and all three of its ids are filled in. Major
 * and minor may arrive as text, so "12" becomes 12.
 */
function beaconOf({ Id, AutoEventCheckInMethod }: EventCheckInComponent): Beacon | null {
  const { CheckInWithBeacon, BeaconId, BeaconMajorId, BeaconMinorId } = AutoEventCheckInMethod ?? {};
  if (!CheckInWithBeacon || !BeaconId || !BeaconMajorId || !BeaconMinorId) return null;
  return { identifier: Id, uuid: BeaconId, major: Number(BeaconMajorId), minor: Number(BeaconMinorId) };
}
