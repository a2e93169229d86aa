/*
 * Draws the head of a company's page: logo, name, whatever the caller adds, website and social
 * media, then the profile in an accordion. The component's switches decide on logo and social
 * media, while website and profile appear when the company has them.
 */
import type { ComponentChildren } from 'preact';
import { getMessage } from '../../../core/app';
import type { MobileAppComponent } from '../../../core/records';
import type { Exhibitor, Sponsor } from '../../../data/records/exhibitors';
import { CompanyHeader } from '../../../subjects/leads/CompanyHeader';
import { SocialMedia } from '../../../subjects/people/SocialMedia';
import { WebsiteLink } from '../../../subjects/people/WebsiteLink';
import { Markup } from '../../../ui/Markup';
import { Accordion } from '../../../ui/pieces/Accordion';

/**
 * Merged into the shared record type, these switches can be read from any component without a
 * cast.
 */
declare module '../../../core/records' {
  interface MobileAppComponent {
    IncludePhoto?: boolean;
    IncludeSocialMedia?: boolean;
  }
}

interface Props {
  company: Exhibitor | Sponsor;
  /** Says what is shown of companies. */
  component: MobileAppComponent;
  logoSize?: number;
  /** Follows the name. */
  children?: ComponentChildren;
}

/**
 * The profile starts folded to this height, so a long text doesn't push down what follows.
 */
const PROFILE_HEIGHT = 64;

/** What every company's page begins with. */
export function CompanyAbout({ company, component, logoSize, children }: Props) {
  const { WebSite, Profile } = company;
  // A website of blanks alone trims to an empty string and gets no link.
  return (
    <>
      <CompanyHeader company={company} photo={component.IncludePhoto === true} size={logoSize}>
        {children}
        {WebSite?.trim() && <WebsiteLink address={WebSite.trim()} />}
        {component.IncludeSocialMedia && <SocialMedia entries={company.SocialMedia} />}
      </CompanyHeader>
      {Profile && (
        <div id="profileAccordion">
          <Accordion title={getMessage('Profile', 'Profile')} initialHeight={PROFILE_HEIGHT}>
            <Markup class="font14 infoContent infoContent--ofGuests" html={Profile} />
          </Accordion>
        </div>
      )}
    </>
  );
}
