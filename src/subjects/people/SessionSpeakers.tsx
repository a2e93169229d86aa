import type { ComponentChildren } from 'preact';
import { getMessage } from '../../core/app';
import { getContactDisplayName } from '../../core/Helper';
import { getFormattedTime } from '../../core/time/EventDates';
import type { SessionSpeaker } from '../../data/records/agenda';
import type { SocialMediaLink } from '../../data/records/people';
import type { Place } from '../../navigation/Place';
import { Icon } from '../../ui/Icon';
import { Markup } from '../../ui/Markup';
import { Page } from '../../ui/pages/Pages';
import { initialsOf } from './appearance';
import { Portrait } from './Portrait';
import { SocialMedia } from './SocialMedia';
import './SessionSpeakers.css';

interface Props {
  speakers: readonly SessionSpeaker[];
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
            <Portrait class="avatarIcon" photo={speaker.Photo} initials={initialsOf(speaker)} size={45} />
            <span class="sessionSpeaker__text">
              <span class="attendeeHeading">{getContactDisplayName(speaker)}</span>
              <span class="greyFont">{[speaker.Position, speaker.Organization].filter(Boolean).join(', ')}</span>
              <span>{speaker.PaperTitle}</span>
              {speaker.StartTime && <span class="font14">{slotOf(speaker)}</span>}
            </span>
            <Icon css="fas fa-angle-right rightArrow" />
          </button>
        </li>
      ))}
    </ul>
  );
}

/** Some events tell more of their speakers. */
type ShownSpeaker = SessionSpeaker & { State?: string | null; SocialMedia?: SocialMediaLink[] | null };

interface SpeakerPageProps {
  speaker: ShownSpeaker;
  title?: string | null;
  /** What follows the biography. */
  children?: ComponentChildren;
}

export function SessionSpeakerPage({ speaker, title = getMessage('Details'), children }: SpeakerPageProps) {
  const { Photo, Position, Organization, State, Country, Biography } = speaker;
  return (
    <Page title={title ?? ''}>
      <article class="sessionSpeakerPage">
        <header>
          {Photo && <Portrait class="centeredAvatar" photo={Photo} size={100} />}
          <h2 class="attendeeHeading">{getContactDisplayName(speaker)}</h2>
          <p>{Position}</p>
          <p>{Organization}</p>
          <p>{[State, Country].filter(Boolean).join(', ')}</p>
          <SocialMedia entries={speaker.SocialMedia} />
          {speaker.StartTime && (
            <p>
              <Icon css="far fa-clock bodyIcon" /> {slotOf(speaker)}
            </p>
          )}
        </header>
        {Biography && (
          <>
            <h3 class="sectionTitle">{getMessage('Biography')}</h3>
            <Markup class="font14 infoContent" html={Biography} />
          </>
        )}
        {children}
      </article>
    </Page>
  );
}

const slotOf = ({ StartTime, EndTime }: SessionSpeaker) =>
  [StartTime, EndTime]
    .filter(Boolean)
    .map((time) => getFormattedTime(time))
    .join(' - ');
