import { getMessage } from '../../core/app';
import type { Person } from '../../data/records/people';
import { Card } from '../../navigation/cards/Card';
import type { Place } from '../../navigation/Place';
import { Page } from '../../ui/pages/Pages';
import { MoreInformation } from '../documents/MoreInformation';
import { asShown } from '../people/appearance';
import { PersonHeader } from '../people/Person';
import { usePresence } from '../presence/usePresence';

interface Props {
  contactId: string;
  /** As much as the opener knows of them. */
  contact: Person;
  /** False where the opener's list shows no photos either. */
  photo?: boolean;
}

declare module '../../navigation/pages' {
  interface NamedPages {
    meetingHubContact: Props;
  }
}

/** A person, with all that they share with everybody. */
export function ContactPage({ contactId, contact, photo, place }: Props & { place: Place }) {
  usePresence(place);
  const person = { ...contact, Id: contactId };
  const { bio } = asShown(person);
  const component = place instanceof Card ? place.component : undefined;
  return (
    <Page title={getMessage('ContactDetails', 'Contact Details')}>
      <article class="personPage">
        <PersonHeader person={person} photo={photo} presence="contacts" />
        {bio && (
          <p class="personPage__text" dir="auto">
            {bio}
          </p>
        )}
        <MoreInformation
          dynamicDocumentId={component?.DynamicDocumentId}
          contactId={contactId}
          componentId={component?.Id}
        />
      </article>
    </Page>
  );
}
