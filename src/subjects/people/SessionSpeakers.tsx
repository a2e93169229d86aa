/*
 * Lists the speakers of an agenda item as buttons and opens a page for the one that is tapped. The
 * list puts a function that draws the page on the stack of the place it was given, so the
 * speaker's record goes to the page as it is and nothing is looked up again by id. Row and page
 * take the speaker's time from the same helper, and both leave it out without a start time.
 */
import type { ComponentChildren } from 'preact';
import { getMessage } from '../../core/app';
import { getFormattedTime } from '../../core/time/EventDates';
import type { SessionSpeaker } from '../../data/records/agenda';
import type { SocialMediaLink } from '../../data/records/people';
import type { Place } from '../../navigation/Place';
import { Icon } from '../../ui/Icon';
import { getFormattedContent, Markup } from '../../ui/Markup';
import { Page } from '../../ui/pages/Pages';
import { PersonHeader, PersonRow } from './Person';
import './styles/SessionSpeakers.css';

interface Props {
  speakers: readonly SessionSpeaker[];
  /**
   * Its stack receives the page of the speaker who is tapped.
   */
  place: Place;
}

/** Who speaks when in an agenda item, each with a page of their own. */
export function SessionSpeakers({ speakers, place }: Props) {
  return (
    <ul class="sessionSpeakers">
      {speakers.map((speaker) => (
        <li key={speaker.Id}>
          <button
            type="button"
            class="sessionSpeaker"
            onClick={() => place.stack.push(() => <SessionSpeakerPage speaker={speaker} />)}
          >
            <PersonRow person={speaker} chips={false} arrow>
              <span>{speaker.PaperTitle}</span>
              {speaker.StartTime && <span class="font14">{slotOf(speaker)}</span>}
            </PersonRow>
          </button>
        </li>
      ))}
    </ul>
  );
}

/** Some events tell more of their speakers. */
type ShownSpeaker = SessionSpeaker & { State?: string | null; SocialMedia?: SocialMediaLink[] | null };

interface SpeakerPageProps {
  /**
   * What this type adds to a SessionSpeaker is optional, so the plain records of the list fit as
   * well.
   */
  speaker: ShownSpeaker;
  /** What follows the biography. */
  children?: ComponentChildren;
}

export function SessionSpeakerPage({ speaker, children }: SpeakerPageProps) {
  // Without a biography its heading goes too, and the children follow the header directly.
  const { Biography } = speaker;
  return (
    <Page title={getMessage('Details') ?? ''}>
      <article class="personPage">
        <PersonHeader person={speaker}>
          {speaker.StartTime && (
            <p>
              <Icon css="far fa-clock bodyIcon" /> {slotOf(speaker)}
            </p>
          )}
        </PersonHeader>
        {Biography && (
          <>
            <h3 class="sectionTitle">{getMessage('Biography')}</h3>
            <Markup class="font14 infoContent infoContent--ofGuests" html={getFormattedContent(Biography)} />
          </>
        )}
        {children}
      </article>
    </Page>
  );
}

/**
 * Start and end joined by " - ". A missing end is filtered out before the join, so a start alone
 * stands without a dash.
 */
const slotOf = ({ StartTime, EndTime }: SessionSpeaker) =>
  [StartTime, EndTime]
    .filter(Boolean)
    .map((time) => getFormattedTime(time))
    .join(' - ');
