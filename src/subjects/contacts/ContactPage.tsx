import { getMessage } from '../../core/app';
import type { Person } from '../../data/records/people';
import { Card } from '../../navigation/cards/Card';
import type { Place } from '../../navigation/Place';
import { getFormattedContent, Markup } from '../../ui/Markup';
import { Page } from '../../ui/pages/Pages';
import { MoreInformation } from '../documents/MoreInformation';
import { asShown } from '../people/appearance';
import { PersonHeader } from '../people/Person';
import { usePresence } from '../presence/usePresence';

/** What two attendees of the meeting hub can do with each other. */
export type PersonTab = 'call' | 'chat' | 'messages' | 'details' | 'requestMeeting' | 'notes';

export interface ContactPageProps {
  contactId: string;
  /** As much as the opener knows of them. */
  contact: Person;
  /** False where the opener's list shows no photos either. */
  photo?: boolean;
  /** For somebody of the meeting hub: what the attendee has come for. */
  tab?: PersonTab;
  /** Opened from a video room, in which one neither calls nor chats with somebody who is there. */
  inRoom?: boolean;
}

declare module '../../navigation/pages' {
  interface NamedPages {
    meetingHubContact: ContactPageProps;
  }
}

/** A person who isn't in the meeting hub, with all that they share with everybody. */
export function ContactPage({ contactId, contact, photo, place }: ContactPageProps & { place: Place }) {
  usePresence(place);
  const person = { ...contact, Id: contactId };
  const { bio } = asShown(person);
  const component = place instanceof Card ? place.component : undefined;
  return (
    <Page title={getMessage('ContactDetails', 'Contact Details')}>
      <article class="personPage">
        <PersonHeader person={person} photo={photo} presence="contacts" />
        {bio && <Markup class="personPage__text infoContent" html={getFormattedContent(bio)} fromAttendee />}
        <MoreInformation
          dynamicDocumentId={component?.DynamicDocumentId}
          contactId={contactId}
          componentId={component?.Id}
        />
      </article>
    </Page>
  );
}
