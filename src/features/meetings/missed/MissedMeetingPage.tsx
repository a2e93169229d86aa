/*
 * Shows the details of one missed meeting: the party with its logo and stand, the kind of request,
 * and what more there is to read about the party.
 */
import { getMessage } from '../../../core/app';
import { useReachable } from '../../../core/offline/useReachable';
import type { MobileAppComponent } from '../../../core/records';
import type { MissedMeeting } from '../../../data/records/meetings';
import { MeetingParty } from '../../../subjects/meetings/MeetingParty';
import { sized } from '../../../subjects/people/Portrait';
import { Page } from '../../../ui/pages/Pages';
import { MoreAboutParty } from '../detail/MoreAboutParty';
import { missedTypeText } from '../labels';
import '../detail/MeetingPage.css';
import './missed.css';

interface Props {
  meeting: MissedMeeting;
  component: MobileAppComponent;
}

export function MissedMeetingPage({ meeting, component }: Props) {
  // Position and country need `Exhibitor` to be exactly false, so a record that lacks the field
  // shows neither. The logo goes by `Stand` instead, and its place is kept only for a party that
  // has one.
  const { Stand, Exhibitor, Position, Country, Type } = meeting;
  return (
    <Page title={getMessage('Details', 'Details')}>
      <article class="meetingPage">
        <MeetingParty party={meeting} logo={Stand ? <Logo company={meeting} /> : undefined}>
          {Exhibitor === false && Position && <p>{Position}</p>}
          {Exhibitor === false && Country && <p>{Country}</p>}
          {Stand && <span class="standBadge">{Stand}</span>}
        </MeetingParty>
        <p class="meetingType">{missedTypeText(Type)}</p>
        <MoreAboutParty party={meeting} component={component} />
      </article>
    </Page>
  );
}

/** Whole, however wide it is. The place stays empty where there is none. */
function Logo({ company: { CompanyLogo } }: { company: MissedMeeting }) {
  // The hook is in a component of its own so that it runs only for records with a stand; hooks may
  // not be called conditionally within the page.
  const logo = useReachable(sized(CompanyLogo, 100));
  return <span class="missedMeeting__logo">{logo && <img {...logo} alt="" />}</span>;
}
