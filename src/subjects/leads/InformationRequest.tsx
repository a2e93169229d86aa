/*
 * Shows a company's questions as a form, keeps the answers in a draft and sends them. The draft's
 * name ties the steps together: the form follows it, the sending is tracked under it, and leaving
 * the page asks about it. While a request is on its way the form is locked.
 */
import { useLayoutEffect, useState } from 'preact/hooks';
import { getMessage } from '../../core/app';
import { getMyContactId } from '../../core/attendee';
import * as MessageBox from '../../core/MessageBox';
import { followSending, mayDiscardDraft, sendingOf } from '../../data/drafts';
import type { Exhibitor } from '../../data/records/exhibitors';
import type { Place } from '../../navigation/Place';
import { escapeHtml } from '../../ui/Markup';
import { Page, usePageEntry } from '../../ui/pages/Pages';
import { NoAnswer, useAnswer } from '../lists/useAnswer';
import { SurveyFields } from '../surveys/SurveyFields';
import { SurveyForm } from '../surveys/SurveyForm';
import { CompanyHeader } from './CompanyHeader';
import { askedAtStand, askedInSession, getLeadQuestions } from './leadQuestions';
import { requestAt, requestInformation } from './requestInformation';
import './InformationRequest.css';

interface Props {
  company: Pick<Exhibitor, 'Id' | 'ContactId' | 'Organization' | 'Photo'>;
  /** The session that the company sponsors. Left out on the page of its stand. */
  sessionId?: string;
  title: string;
  place: Place;
}

/** The attendee answers a company's questions, and it gets in touch. */
export function InformationRequest({ company, sessionId, title, place }: Props) {
  // The form is undefined while the questions load and null when no answer came; the page shows a
  // different thing for each.
  const { answer: form, askAgain } = useAnswer('Loading a company’s questions', async () => {
    const questions = await getLeadQuestions(company.ContactId ?? '');
    return new SurveyForm(sessionId ? askedInSession(questions, sessionId) : askedAtStand(questions));
  });
  const page = usePageEntry();
  // Company 12 gives "information-12-" at its stand and "information-12-s" in session s, so the
  // two drafts stay apart. The lead below must carry the same two ids, because requestInformation
  // builds the name again from them to end the draft.
  const draft = requestAt({ exhibitionId: company.Id, sessionId });
  const [isSending, setSending] = useState(() => sendingOf(draft) !== undefined);
  // What is on its way may have been sent from here before: if it fails, it is back.
  useLayoutEffect(() => void sendingOf(draft)?.finally(() => setSending(false)), []);
  // The form lets go of the draft during sending and follows it again after a failure. What follow
  // returns becomes the effect's cleanup.
  useLayoutEffect(() => (isSending ? undefined : form?.follow(draft)), [form, isSending]);

  async function submit(answers: SurveyForm) {
    const occasion = sessionId
      ? { responseType: 'UnattendedSession', sessionId }
      : { responseType: 'UnattendedExhibitor' };
    const lead = { exhibitionId: company.Id, contactId: getMyContactId(), ...occasion };
    // Locks before the answers are checked, so a second press can't start another request while
    // the first waits for a confirmation.
    setSending(true);
    const isSent = await followSending(draft, requestInformation(answers, lead));
    // False also stands for missing answers or a declined repeat. The attendee has been told by
    // then, so unlocking is all that is left.
    if (!isSent) return setSending(false);
    const text = getMessage('YourDetailsHaveBeenSentTo', 'Your details have been sent to');
    // The message is markup, so a name such as "A & B" has to be escaped.
    MessageBox.alert(getMessage('RequestInfo', 'Request Info'), `${text} ${escapeHtml(company.Organization ?? '')}`, {
      headingIcon: 'far fa-handshake',
    });
    // The attendee may have moved on in the meantime, and going back would then close some other
    // page.
    if (place.stack.top === page) await place.stack.back();
  }

  return (
    <Page title={title} mayLeave={() => mayDiscardDraft(draft, !isSending && form?.isChanged === true)}>
      {form === undefined && <div class="page__opening" />}
      <div class="informationRequest">
        <CompanyHeader company={company} />
        {form === null && <NoAnswer askAgain={askAgain} />}
        {form && (
          <>
            <SurveyFields form={form} readOnly={isSending} />
            <div class="surveyButtons">
              <button type="button" class="nicButtonMajor" disabled={isSending} onClick={() => submit(form)}>
                {isSending ? getMessage('Processing', 'Processing') : getMessage('Submit', 'Submit')}
              </button>
            </div>
          </>
        )}
      </div>
    </Page>
  );
}
