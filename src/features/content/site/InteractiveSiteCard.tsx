import { useEffect } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { openWindow } from '../../../core/device/documents';
import { getUserDetails } from '../../../core/Helper';
import type { MobileAppComponent } from '../../../core/records';
import type { Card } from '../../../navigation/cards/Card';
import { Icon } from '../../../ui/Icon';
import { plainText } from '../../../ui/Markup';
import { Page } from '../../../ui/pages/Pages';
import { backToHomeSoon } from '../backToHome';
import './InteractiveSiteCard.css';

type SiteComponent = MobileAppComponent & { InteractiveSiteUrl?: string | null };

/** Opens the event's own web site at every show. The button is for where the card stays on screen, as under tabs. */
export function InteractiveSiteCard({ card }: { card: Card }) {
  const { InteractiveSiteUrl: site, Heading }: SiteComponent = card.component;
  const isShown = card.shown.value;

  useEffect(() => {
    if (!isShown || !site) return;
    openSite(site);
    backToHomeSoon();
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

/** The sites look for exactly this form: a question mark whatever stands before it, and the token not encoded. */
function openSite(site: string) {
  const token = getUserDetails()?.Token;
  return openWindow(token ? `${site}?Token=${token}` : site);
}
