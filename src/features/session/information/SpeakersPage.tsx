/*
 * Lists the speakers of one session, which is looked up with `currentItem` and has its slots moved
 * by `speakersOf`, and registers the page's name with the navigation.
 */
import { getMessage } from '../../../core/app';
import { currentItem, type ProgrammeItem } from '../../../data/programme/programme';
import { SessionSpeakers } from '../../../subjects/people/SessionSpeakers';
import { Page } from '../../../ui/pages/Pages';
import type { SessionProps } from '../SessionContext';
import { speakersOf } from './papers';
import './SessionInformation.css';

/**
 * Merged into the navigation's own interface, this ties the name `speakersContainer` to a
 * `ProgrammeItem`.
 */
declare module '../../../navigation/pages' {
  interface NamedPages {
    speakersContainer: ProgrammeItem;
  }
}

/** Only a session's speakers, each with a page of their own. */
export function SpeakersPage({ item, componentId, place }: SessionProps) {
  return (
    <Page title={getMessage('Speakers', 'Speakers')}>
      <div class="sessionInformation">
        <SessionSpeakers speakers={speakersOf(currentItem(item, componentId))} place={place} />
      </div>
    </Page>
  );
}
