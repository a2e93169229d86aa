import { useEffect } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { getUserDetails } from '../../../core/attendee';
import { reserveWindow } from '../../../core/device/documents';
import type { MobileAppComponent } from '../../../core/records';
import type { Card } from '../../../navigation/cards/Card';
import { Icon } from '../../../ui/Icon';
import { plainText } from '../../../ui/Markup';
import { Page } from '../../../ui/pages/Pages';
import { backToHomeSoon } from '../backToHome';
import './InteractiveSiteCard.css';

type SiteComponent = MobileAppComponent & { InteractiveSiteUrl?: string | null };

/**
 * Opens the event's own web site at every show. The button is for where the card stays on screen: under tabs, and when
 * the browser has refused a window that came too long after the tap.
 */
export function InteractiveSiteCard({ card }: { card: Card }) {
  const { InteractiveSiteUrl: site, Heading }: SiteComponent = card.component;
  const isShown = card.shown.value;

  useEffect(() => {
    if (isShown && site && openSite(site)) backToHomeSoon();
  }, [isShown, site]);

  return (
    <Page title={plainText(Heading)}>
      {site && (
        <div class="interactiveSite">
          <button type="button" class="nicButtonMinor" onClick={() => openSite(site)}>
            <Icon css="fas fa-external-link-alt" />
            {getMessage('Visit', 'Visit')}
          </button>
        </div>
      )}
    </Page>
  );
}

/** Answers whether there was a window for it. */
function openSite(site: string) {
  const token = getUserDetails()?.Token;
  const outside = reserveWindow();
  // The sites look for exactly this form: a question mark whatever stands before it, and the token not encoded.
  const isOpen = outside.show(token ? `${site}?Token=${token}` : site);
  outside.release();
  return isOpen;
}
