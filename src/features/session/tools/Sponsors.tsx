/*
 * Lets an attendee ask a session's sponsors for information. With one sponsor the request form is
 * the page itself; otherwise a page lists the sponsors, and a button pushes the chosen one's form
 * onto the place's stack. Both ways build the form with the same helper, so it carries the same
 * session id, title and place.
 */
import { getMessage } from '../../../core/app';
import { openWindow } from '../../../core/device/documents';
import type { Exhibitor } from '../../../data/records/exhibitors';
import { CompanyHeader } from '../../../subjects/leads/CompanyHeader';
import { InformationRequest } from '../../../subjects/leads/InformationRequest';
import { websiteAddress } from '../../../subjects/people/WebsiteLink';
import { Page } from '../../../ui/pages/Pages';
import type { ToolPageProps } from '../SessionContext';
import './toolPages.css';

/** A session's sponsors, whom the attendee can ask to get in touch. A single one needs no list. */
export function ContactSponsors({ item, place, title }: ToolPageProps) {
  // A session without sponsors gives a page with a title and no sections.
  const sponsors = item.ExhibitorSponsors ?? [];
  const formOf = (sponsor: Exhibitor) => (
    <InformationRequest company={sponsor} sessionId={item.Id} title={title} place={place} />
  );
  // The form is returned without a Page around it, just as it is when pushed from the list.
  if (sponsors.length === 1) return sponsors.map(formOf);
  return (
    <Page title={title}>
      {sponsors.map((sponsor) => (
        <section key={sponsor.Id} class="sessionToolPage sessionSponsor">
          <CompanyHeader company={sponsor} />
          {sponsor.BoothNumber && <p class="sessionToolPage__remark greyFont">{sponsor.BoothNumber}</p>}
          <div class="sessionSponsor__buttons">
            {sponsor.WebSite && (
              <button type="button" class="nicButtonMinor" onClick={() => openWebsite(sponsor)}>
                {getMessage('Website', 'Website')}
              </button>
            )}
            <button type="button" class="nicButtonMajor" onClick={() => place.stack.push(() => formOf(sponsor))}>
              {getMessage('RequestInfo', 'Request Info')}
            </button>
          </div>
        </section>
      ))}
    </Page>
  );
}

/**
 * Takes the spaces off both ends before websiteAddress makes the address to open. It runs on a
 * click, so it may be defined below the component.
 */
const openWebsite = ({ WebSite }: Exhibitor) => openWindow(websiteAddress(WebSite?.trim() ?? ''));
