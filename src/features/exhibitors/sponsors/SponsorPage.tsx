/*
 * Shows one sponsor: what the company says of itself, its people, its brochures and a way to write
 * to it. All but the people comes straight from the sponsor's record. They are looked up in the
 * attendee list after the page is first drawn, so the page never waits for them. Brochures open as
 * a further page on the card's stack.
 */
import { useEffect, useState } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { logFailure } from '../../../core/log';
import { getAttendeeList } from '../../../data/attendeeList';
import type { Sponsor } from '../../../data/records/exhibitors';
import type { Card } from '../../../navigation/cards/Card';
import { type Contact, toContact } from '../../../subjects/contacts/contacts';
import { MoreInformation } from '../../../subjects/documents/MoreInformation';
import { SendMessageButton } from '../../../subjects/messages/SendMessageButton';
import { ToolsList } from '../../../subjects/tools/ToolsList';
import { Page } from '../../../ui/pages/Pages';
import { BrochuresPage } from '../companies/BrochuresPage';
import { CompanyAbout } from '../companies/CompanyAbout';
import { Representatives } from '../companies/Representatives';
import './SponsorPage.css';

const LOGO_SIZE = 450;
const REPRESENTATIVES_HEIGHT = 90;

export function SponsorPage({ sponsor, card }: { sponsor: Sponsor; card: Card }) {
  const { component } = card;
  const people = useRepresentatives(sponsor);
  // A record without brochures counts as one with an empty list, and the entry is left out.
  const brochures = sponsor.Brochures ?? [];
  const title = getMessage('Brochures', 'Brochures');
  // The only entry of a `ToolsList`, used here so that the brochures look like a tool.
  const entry = { type: 'Brochures', name: title, iconCssClass: 'far fa-sticky-note', container: 'brochuresContainer' };
  return (
    <Page title={getMessage('Details') ?? ''}>
      <article id="sponsor" class="personPage">
        <CompanyAbout company={sponsor} component={component} logoSize={LOGO_SIZE} />
        <Representatives people={people} card={card} initialHeight={REPRESENTATIVES_HEIGHT} />
        {brochures.length > 0 && (
          <div id="sponsorBrochures">
            <ToolsList
              tools={[entry]}
              onOpen={() => card.stack.push(() => <BrochuresPage title={title} brochures={brochures} place={card} />)}
            />
          </div>
        )}
        {/* Without a recipient a message would go to the organiser. */}
        {sponsor.ContactId && (
          <div class="sponsorPage__buttons">
            <SendMessageButton place={card} component={component} contactId={sponsor.ContactId} contact={sponsor} />
          </div>
        )}
        <MoreInformation
          dynamicDocumentId={component.DynamicDocumentId}
          contactId={sponsor.ContactId}
          componentId={component.Id}
        />
      </article>
    </Page>
  );
}

/** Those of the event's attendee list who belong to the sponsor, in its order. */
function useRepresentatives({ ContactId, GroupMemberContactIds }: Sponsor) {
  // Empty until the list has been read, and for good if that fails.
  const [people, setPeople] = useState<readonly Contact[]>([]);
  // Runs once for the page: a later change to the sponsor's members does not show until it is
  // opened again.
  useEffect(() => {
    // A set, so a contact who is named as a member as well is no special case, and each attendee
    // is looked up directly.
    const ids = new Set([ContactId, ...(GroupMemberContactIds ?? [])]);
    // A failure is only logged, since the rest of the page is of use without the people.
    getAttendeeList().then(
      (attendees) =>
        setPeople([...attendees.values()].filter((attendee) => ids.has(attendee.ContactId)).map(toContact)),
      (error) => logFailure('Reading the attendee list', error),
    );
  }, []);
  return people;
}
