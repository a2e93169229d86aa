/*
 * Builds the page with a session's full description from its current item: sponsors, texts, papers
 * and the people in each role. `Paper` works out who belongs to one talk and hands them to
 * `People`, which also draws the role lists, so a person is laid out the same way in both. The
 * papers come through `speakersOf`, so the times that `Paper` formats are already by the
 * attendee's clock.
 */
import { getMessage } from '../../../core/app';
import type { MobileAppComponent } from '../../../core/records';
import { getFormattedTime } from '../../../core/time/EventDates';
import type { SessionSpeaker } from '../../../data/records/agenda';
import { Text } from '../../../subjects/items/detailPieces';
import { initialsOf, nameOf } from '../../../subjects/people/appearance';
import { Portrait } from '../../../subjects/people/Portrait';
import { plainText } from '../../../ui/Markup';
import { Page } from '../../../ui/pages/Pages';
import { contextOf, type ToolPageProps } from '../SessionContext';
import { authorsOf, logosOf, speakersOf } from './papers';
import { SponsoredBy } from './SponsoredBy';
import './SessionInformation.css';

/** All that the programme says of a session: its texts, its papers and everybody on stage. */
export function SessionInformation({ title, ...props }: ToolPageProps) {
  const session = contextOf(props);
  const item = session.item.value;
  // A speaker counts as a paper when `CoAuthors` is there at all: an empty list passes, null or
  // undefined doesn't. The other speakers get no part of their own here, though a role below may
  // still name them.
  const papers = speakersOf(item).filter(({ CoAuthors }) => CoAuthors);
  return (
    <Page title={title}>
      <article class="sessionInformation">
        <h2 dir="auto">{item.Name}</h2>
        <SponsoredBy logos={logosOf(item.SponsorLogoUris)} />
        <Text title={getMessage('Overview', 'Overview')} html={item.Overview} />
        <Text title={getMessage('Details', 'Details')} html={item.Details} />
        {papers.map((paper) => (
          <Paper key={paper} paper={paper} component={session.component} />
        ))}
        {item.SessionRoles?.map((role) => (
          <section key={role} class="sessionInformation__part">
            <People title={role.Role} people={role.SessionSpeakers ?? []} />
          </section>
        ))}
      </article>
    </Page>
  );
}

function Paper({ paper, component }: { paper: SessionSpeaker; component: MobileAppComponent | undefined }) {
  // Without a component `authorsOf` falls back to no flags, and then only the paper's own speaker
  // is named, with no affiliations underneath.
  const { presenting, others, affiliations } = authorsOf(paper, component);
  // A missing end is filtered out before the join, so the line reads as the start alone, without a
  // loose dash. An end without a start isn't shown, as the line hangs on `StartTime`.
  const times = [paper.StartTime, paper.EndTime].filter(Boolean).map((time) => getFormattedTime(time));
  return (
    <section class="sessionInformation__part">
      <h3 dir="auto">{paper.PaperTitle}</h3>
      {paper.StartTime && <p class="greyFont font14">{times.join(' - ')}</p>}
      <People people={[paper, ...presenting]} />
      {others.length > 0 && <People title={getMessage('Authors', 'Authors')} people={others} />}
      {affiliations.length > 0 && <h4 class="sectionTitle">{getMessage('Affiliations', 'Affiliations')}</h4>}
      {affiliations.map((entry) => (
        <p key={entry.Number} class="font14">
          {entry.Number}. {entry.Affiliation}
        </p>
      ))}
    </section>
  );
}

function People({ title, people }: { title?: string | null; people: SessionSpeaker[] }) {
  return (
    <>
      {title && <h4 class="sectionTitle">{title}</h4>}
      {people.map((person) => (
        <div key={person} class="sessionPerson">
          <Portrait class="avatarIcon" photo={person.Photo} initials={initialsOf(person)} size={45} />
          <div>
            <p class="attendeeHeading">
              {nameOf(person)} <sup>{person.Affiliations}</sup>
            </p>
            <p class="greyFont font14">{person.Organization}</p>
          </div>
          {person.Biography && (
            <p class="sessionPerson__biography font14" dir="auto">
              {plainText(person.Biography)}
            </p>
          )}
        </div>
      ))}
    </>
  );
}
