/*
 * Presents what is known of a person in three inner tabs: the answers to the profile survey, a
 * biography with the organiser's page, and the contact details. The first tab is chosen from the
 * data once, and the choice then lives in a signal that the tab panel shares. Each tab hands over
 * a function that draws its content.
 */
import { useSignal } from '@preact/signals';
import { useMemo } from 'preact/hooks';
import { getMessage } from '../../../../core/app';
import { getMeetingHub } from '../../../../core/event';
import { MoreInformation } from '../../../../subjects/documents/MoreInformation';
import { SurveyFields } from '../../../../subjects/surveys/SurveyFields';
import { SurveyForm } from '../../../../subjects/surveys/SurveyForm';
import { getFormattedContent, Markup } from '../../../../ui/Markup';
import { ScrollableTabPanel } from '../../../../ui/tabs/ScrollableTabPanel';
import type { PersonModel } from '../PersonModel';
import { ContactDetails } from './ContactDetails';
import './InfoTab.css';

/**
 * Merges one more field into an interface that is declared elsewhere. It concerns the type checker
 * only and adds nothing at runtime.
 */
declare module '../../../../core/records' {
  interface MobileAppComponent {
    /** A page of the organiser's about each person in the meeting hub. */
    MoreInfoMergeDocId?: string | null;
  }
}

/** What somebody tells of themselves. */
export function InfoTab({ person }: { person: PersonModel }) {
  // An empty list of answers is truthy and counts as a profile, so the tab opens there and says
  // that nothing has been provided yet.
  const hasProfile = Boolean(getMeetingHub()?.ProfileSurvey && person.contact.ProfileAnswers);
  // The initial value matters on the first render only. Answers that arrive later don't move the
  // attendee to another tab.
  const active = useSignal(hasProfile ? 'profile' : 'about');
  const tabs = [
    { id: 'profile', title: getMessage('Profile', 'Profile'), draw: () => <Profile person={person} /> },
    { id: 'about', title: getMessage('About', 'About'), draw: () => <About person={person} /> },
    {
      id: 'contactDetails',
      title: getMessage('ContactDetails', 'Contact Details'),
      draw: () => <ContactDetails person={person} />,
    },
  ];
  return (
    <div class="infoTab">
      <ScrollableTabPanel tabs={tabs} active={active} label={getMessage('Info', 'Info')} />
    </div>
  );
}

function Profile({ person: { contact, name } }: { person: PersonModel }) {
  const survey = getMeetingHub()?.ProfileSurvey;
  const given = contact.ProfileAnswers;
  // The form is built again only when the survey or the list of answers is another object, not on
  // each render. No answers, or an empty list, gives null.
  const form = useMemo(() => {
    const answers = given?.map(({ QuestionId, Value }) => ({ questionId: QuestionId, value: Value as string }));
    return survey && answers?.length ? new SurveyForm(survey, { answers, datesStartEmpty: true }) : null;
  }, [survey, given]);
  if (form) return <SurveyFields form={form} readOnly />;
  // Tells two cases without a form apart: with no survey or no list nothing is drawn, while an
  // empty list goes on to the sentence below.
  if (!survey || !given) return null;
  const text = getMessage('HasNotYetProvidedAnyProfileInformation', 'has not yet provided any Profile information');
  return (
    <p class="infoTab__none" dir="auto">
      <bdi>{name}</bdi> {text}
    </p>
  );
}

function About({ person: { contact, contactId } }: { person: PersonModel }) {
  const hub = getMeetingHub();
  return (
    <>
      <Markup class="infoContent infoTab__bio" html={getFormattedContent(contact.Bio ?? '')} fromAttendee />
      <MoreInformation dynamicDocumentId={hub?.MoreInfoMergeDocId} contactId={contactId} componentId={hub?.Id} />
    </>
  );
}
