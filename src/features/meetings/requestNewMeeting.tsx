import { useState } from 'preact/hooks';
import { getMessage } from '../../core/app';
import { getUserDetails } from '../../core/attendee';
import { readAddress } from '../../core/device/documents';
import { membersOf } from '../../core/outsideData';
import type { MobileAppComponent } from '../../core/records';
import * as IconHelper from '../../core/theme/IconHelper';
import { Icon } from '../../ui/Icon';
import { type Box, showBox } from '../../ui/layers/boxes';
import { plainText } from '../../ui/Markup';
import './requestNewMeeting.css';

declare module '../../core/records' {
  interface UserDetails {
    ExhibitorGroupCoordintatorToken?: string | null;
  }
  interface MobileAppComponent {
    /** Where meetings are asked for. It ends where the attendee's token begins. */
    PortalSiteUrl?: string | null;
  }
}

interface Request {
  component: MobileAppComponent;
  slotId: string | null | undefined;
  /** The site has a new meeting. */
  onRequested(): unknown;
}

let listening = new AbortController();

/** Shows the organiser's own site, on which a meeting for a free slot of the diary is asked for. */
export function requestNewMeeting({ component, slotId, onRequested }: Request) {
  const { Heading, Icon: icon, IconColor, IconBackgroundColor, PortalSiteUrl } = component;
  const { ExhibitorGroupCoordintatorToken, Token } = getUserDetails() ?? {};
  const address = readAddress(`${PortalSiteUrl}${ExhibitorGroupCoordintatorToken || Token}&mid=${slotId ?? ''}`);
  if (!address) return;
  const box = showBox({
    title: Heading,
    icon: (
      <span class="portalPopup__icon" style={{ background: IconBackgroundColor }}>
        <Icon css={IconHelper.getIconCss(icon)} color={IconColor} />
      </span>
    ),
    css: 'notificationPopup portalPopup',
    closeLabel: getMessage('Close', 'Close'),
    escapeButton: 'close',
    buttons: [],
    content: () => <Portal address={address} title={plainText(Heading)} />,
  });
  followSite(address, box, onRequested);
}

/** Until the next request: the site may close its popup first, and then speak of the new meeting. */
function followSite(address: string, box: Box, onRequested: () => unknown) {
  listening.abort();
  listening = new AbortController();
  const { origin } = new URL(address);
  const onMessage = (event: MessageEvent) => {
    if (event.origin !== origin) return;
    const { func } = membersOf(event.data);
    if (func === 'closeRequestNewMeeting') box.hide();
    if (func === 'refreshRequestNewMeeting') onRequested();
  };
  window.addEventListener('message', onMessage, listening);
}

function Portal({ address, title }: { address: string; title: string }) {
  const [isLoading, setLoading] = useState(true);
  return (
    <>
      {isLoading && <Icon css="fas fa-circle-notch fa-spin portalPopup__loading" />}
      <iframe src={address} title={title} onLoad={() => setLoading(false)} />
    </>
  );
}
