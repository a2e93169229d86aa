/*
 * Shows one speaker in full: the header, the biography if there is one, the presentations and
 * further information. The settings come from the card's component, and the choice about photos is
 * handed on to the header and to the contact page alike. The header holds a button to that contact
 * page, which appears only once a lookup has found the speaker among the contacts.
 */
import { useEffect, useState } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { getMyContactId } from '../../../core/attendee';
import { logFailure } from '../../../core/log';
import type { Speaker } from '../../../data/records/people';
import type { Card } from '../../../navigation/cards/Card';
import { getOtherContact } from '../../../subjects/contacts/contacts';
import { MoreInformation } from '../../../subjects/documents/MoreInformation';
import { PersonHeader } from '../../../subjects/people/Person';
import { Icon } from '../../../ui/Icon';
import { getFormattedContent, Markup } from '../../../ui/Markup';
import { Page } from '../../../ui/pages/Pages';
import { Presentation } from './Presentation';
import './SpeakerPage.css';

/** A speaker, and what they present. */
export function SpeakerPage({ speaker, card }: { speaker: Speaker; card: Card }) {
  // Only an explicit `true` brings photos; a component that lacks the setting has none. Further
  // down, the card itself is the `place` of the presentations, so their handouts open on this
  // card's stack.
  const { Id, IncludePhoto, DynamicDocumentId } = card.component;
  const photo = IncludePhoto === true;
  return (
    <Page title={getMessage('Details') ?? ''}>
      <article id="speaker" class="personPage">
        <PersonHeader person={speaker} photo={photo}>
          <ContactButton speaker={speaker} card={card} photo={photo} />
        </PersonHeader>
        {speaker.Biography && (
          <section>
            <h3 class="sectionTitle defaultColor">{getMessage('Biography')}</h3>
            <Markup
              class="personPage__text infoContent infoContent--ofGuests"
              html={getFormattedContent(speaker.Biography)}
            />
          </section>
        )}
        <ul class="presentations" aria-label={getMessage('Presentations', 'Presentations')}>
          {speaker.Presentations?.map((presentation) => (
            <Presentation key={presentation.Id} presentation={presentation} place={card} />
          ))}
        </ul>
        <MoreInformation dynamicDocumentId={DynamicDocumentId} contactId={speaker.Id} componentId={Id} />
      </article>
    </Page>
  );
}

/** Leads to what the attendee can do with the speaker. Of somebody who isn't in the meeting hub, this page tells all. */
function ContactButton({ speaker, card, photo }: { speaker: Speaker; card: Card; photo: boolean }) {
  // Starts as false, so the button is missing until the lookup has ended. It stays missing if the
  // lookup fails, which is only logged: the rest of the page doesn't depend on it.
  const [isInHub, setInHub] = useState(false);
  // Looks again when the page gets another speaker. An attendee can be a speaker too, and gets no
  // button to their own contact page.
  useEffect(() => {
    getOtherContact(speaker.Id)
      .then((contact) => setInHub(contact !== undefined && speaker.Id !== getMyContactId()))
      .catch((error) => logFailure('Reading the meeting hub', error));
  }, [speaker.Id]);
  if (!isInHub) return null;
  // The record already at hand goes along as `contact`, next to the id.
  return (
    <button
      type="button"
      class="speakerPage__contact"
      aria-label={getMessage('ContactDetails', 'Contact Details')}
      onClick={() => card.push('meetingHubContact', { contactId: speaker.Id, contact: speaker, photo })}
    >
      <Icon css="fas fa-angle-right rightArrow" />
    </button>
  );
}
