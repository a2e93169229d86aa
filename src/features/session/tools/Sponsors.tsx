import { useEffect, useState } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { getMyContactId } from '../../../core/attendee';
import { openWindow } from '../../../core/device/documents';
import { logFailure } from '../../../core/log';
import * as MessageBox from '../../../core/MessageBox';
import { isOnline } from '../../../core/offline/connection';
import type { Exhibitor } from '../../../data/records/exhibitors';
import { submitLeadResponse } from '../../../subjects/leads/LeadManagementHelper';
import { askedInSession, getLeadQuestions } from '../../../subjects/leads/leadQuestions';
import { websiteAddress } from '../../../subjects/people/WebsiteLink';
import { SurveyFields } from '../../../subjects/surveys/SurveyFields';
import { SurveyForm } from '../../../subjects/surveys/SurveyForm';
import { escapeHtml } from '../../../ui/Markup';
import { Page, usePageEntry } from '../../../ui/pages/Pages';
import type { ToolPageProps } from '../SessionContext';
import './toolPages.css';

/** A session's sponsors, whom the attendee can ask to get in touch. A single one needs no list. */
export function ContactSponsors(props: ToolPageProps) {
  const { item, place, title } = props;
  const sponsors = item.ExhibitorSponsors ?? [];
  const formOf = (sponsor: Exhibitor) => <ContactSponsor {...props} sponsor={sponsor} />;
  if (sponsors.length === 1) return sponsors.map(formOf);
  return (
    <Page title={title}>
      {sponsors.map((sponsor) => (
        <section key={sponsor.Id} class="sessionToolPage sessionSponsor">
          <SponsorHeader sponsor={sponsor} />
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

const openWebsite = ({ WebSite }: Exhibitor) => openWindow(websiteAddress(WebSite?.trim() ?? ''));

function SponsorHeader({ sponsor: { Photo, Organization } }: { sponsor: Exhibitor }) {
  return (
    <header class="sponsorHeader">
      {Photo && <img src={`${Photo}?width=300&height=300`} alt="" />}
      <h2 dir="auto">{Organization}</h2>
    </header>
  );
}

function ContactSponsor({ item, place, title, sponsor }: ToolPageProps & { sponsor: Exhibitor }) {
  const sessionId = item.Id;
  const form = useLeadForm(sponsor, sessionId);
  const page = usePageEntry();

  async function submit(answers: SurveyForm) {
    const lead = {
      exhibitionId: sponsor.Id,
      contactId: getMyContactId(),
      responseType: 'UnattendedSession',
      sessionId,
    };
    if (!(await submitLeadResponse(answers, lead))) return;
    const text = getMessage('YourDetailsHaveBeenSentTo', 'Your details have been sent to');
    MessageBox.alert(getMessage('RequestInfo', 'Request Info'), `${text} ${escapeHtml(sponsor.Organization ?? '')}`, {
      headingIcon: 'far fa-handshake',
    });
    if (place.stack.top === page) await place.stack.back();
  }

  return (
    <Page title={title}>
      {form === undefined && <div class="page__opening" />}
      <div class="sessionToolPage">
        <SponsorHeader sponsor={sponsor} />
        {form === null && (
          <p class="sessionToolPage__remark greyFont">{getMessage('UnableToLoadData', 'Unable to load data')}</p>
        )}
        {form && (
          <>
            <SurveyFields form={form} />
            <div class="surveyButtons">
              <button type="button" class="nicButtonMajor" onClick={() => submit(form)}>
                {getMessage('Submit', 'Submit')}
              </button>
            </div>
          </>
        )}
      </div>
    </Page>
  );
}

/** Undefined while the questions are on their way, null when they didn't come. Asks again when the network returns. */
function useLeadForm({ ContactId }: Exhibitor, sessionId: string) {
  const [form, setForm] = useState<SurveyForm | null>();
  const online = isOnline();
  useEffect(() => {
    if (form) return;
    getLeadQuestions(ContactId ?? '').then(
      (questions) => setForm((known) => known ?? new SurveyForm(askedInSession(questions, sessionId))),
      (error) => {
        logFailure('Loading a sponsor’s questions', error);
        setForm((known) => known ?? null);
      },
    );
  }, [online]);
  return form;
}
