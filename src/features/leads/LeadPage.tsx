/*
 * Shows a person with the questions of a stand and hands the answers to captureLead. One form
 * object lives as long as the page, and the draft follows it under a name made from the stand and
 * the lead. The same page serves a fresh scan and a lead that is opened again; only the latter has
 * a leadManagementResponseId, which decides whether the earlier answers travel along.
 */
import { useLayoutEffect, useState } from 'preact/hooks';
import { getMessage } from '../../core/app';
import { tellFailure } from '../../core/waiting/underMask';
import { mayDiscardDraft } from '../../data/drafts';
import type { Person } from '../../data/records/people';
import type { Place } from '../../navigation/Place';
import { MoreInformation } from '../../subjects/documents/MoreInformation';
import { checkAnswers } from '../../subjects/leads/LeadManagementHelper';
import type { LeadQuestion } from '../../subjects/leads/leadQuestions';
import { PersonHeader } from '../../subjects/people/Person';
import { SurveyFields } from '../../subjects/surveys/SurveyFields';
import { type Answer, SurveyForm } from '../../subjects/surveys/SurveyForm';
import { Page, usePageEntry } from '../../ui/pages/Pages';
import { type CapturedLead, captureLead } from './CapturedLeads';
import { followHalfLead } from './followHalfLead';
import './leads.css';

interface Props {
  person: Person;
  questions: readonly LeadQuestion[];
  /** In place of what the questions hold of earlier answers. */
  answers?: readonly Answer[];
  lead: Pick<CapturedLead, 'exhibitionId' | 'badge' | 'leadManagementResponseId'>;
  /** Of the component that shows it. */
  dynamicDocumentId?: string | null;
  place: Place;
}

/** At the same stand, a visitor's next scan finds what was being answered about them; so does opening a lead again. */
const draftOf = ({ exhibitionId, leadManagementResponseId, badge }: Props['lead']) =>
  `lead-${exhibitionId}-${leadManagementResponseId || badge.text}`;

/** Somebody at the stand, and what the staff note about them. */
export function LeadPage({ person, questions, answers, lead, dynamicDocumentId, place }: Props) {
  // Built on the first render only: other questions or answers in later props don't reach a page
  // that is already open.
  const [form] = useState(() => new SurveyForm([...questions], { answers }));
  const [isKeeping, setKeeping] = useState(false);
  const page = usePageEntry();
  const draft = draftOf(lead);
  // A layout effect runs before the browser paints. It depends on the form alone, which stays the
  // same, so it isn't started again at each render.
  useLayoutEffect(() => followHalfLead(form, draft), [form]);

  async function submit() {
    if (!checkAnswers(form)) return;
    setKeeping(true);
    try {
      // With these, delivery can join the answers to what colleagues have given since: opened at
      // 'a' and left at 'a', while the platform now has 'b', it sends 'b'. A new lead has nothing
      // to join, and its values go as they are.
      const before = lead.leadManagementResponseId ? form.before : undefined;
      await captureLead({ ...lead, person, responseValues: JSON.stringify(form.values()), before }, draft);
      // Keeping the lead takes time, and another page may be on top by now; going back would then
      // close the wrong one.
      if (place.stack.top === page) await place.stack.back();
    } catch (error) {
      const text = getMessage('UnableToSubmitAThisTime', 'Unable to submit at this time');
      tellFailure({ what: 'Keeping a lead', text }, error);
    }
    // Reached after a failure too, since the catch doesn't throw again: the fields and the button
    // work once more for another try.
    setKeeping(false);
  }

  // While a lead is being kept, mayLeave reports no changes even if the form has some, so the step
  // back in submit doesn't count as dropping a draft.
  return (
    <Page
      title={getMessage('Details', 'Details')}
      mayLeave={() => mayDiscardDraft(draft, !isKeeping && form.isChanged)}
    >
      <div class="surveyPage leadPage">
        <PersonHeader person={person}>{!person.Id && <UnknownYet />}</PersonHeader>
        <MoreInformation
          dynamicDocumentId={dynamicDocumentId}
          contactId={person.Id}
          componentId={lead.badge.componentId}
        />
        <SurveyFields form={form} readOnly={isKeeping} />
        <div class="surveyButtons">
          <button type="button" class="nicButtonMajor" disabled={isKeeping} onClick={submit}>
            {isKeeping ? getMessage('Processing', 'Processing') : getMessage('Submit', 'Submit')}
          </button>
        </div>
      </div>
    </Page>
  );
}

const UnknownYet = () => (
  <p class="greyFont">
    {getMessage(
      'LeadComesWhenOnline',
      'Whose badge this is will show when you are online. What you submit is kept until then.',
    )}
  </p>
);
