/*
 * Opens the page of a person, having first looked up whether they are in the meeting hub. If they
 * are, a `PersonModel` is made for the page, and header, tabs and content all draw from it.
 * Anybody else, the attendee included, gets the plain contact page. The model follows its page
 * from the first drawing until the page goes away.
 */
import { useEffect, useMemo, useState } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { getMyContactId } from '../../../core/attendee';
import { logFailure } from '../../../core/log';
import type { MeetingHubContact } from '../../../data/records/meetings';
import type { Person } from '../../../data/records/people';
import type { Place } from '../../../navigation/Place';
import { ContactPage, type ContactPageProps } from '../../../subjects/contacts/ContactPage';
import { getOtherContact } from '../../../subjects/contacts/contacts';
import { PersonRow } from '../../../subjects/people/Person';
import { usePresence } from '../../../subjects/presence/usePresence';
import { OpeningPage, Page, usePageEntry } from '../../../ui/pages/Pages';
import { ConnectButtons } from './connection/ConnectButtons';
import { PersonModel } from './PersonModel';
import { PersonTabs } from './PersonTabs';
import { TabContent } from './TabContent';
import './PersonPage.css';

type Props = ContactPageProps & { place: Place };

/** Another attendee, with all that the two can do with each other if they are in the meeting hub. */
export function PersonPage(props: Props) {
  const { contactId, contact: opened } = props;
  // Undefined while the lookup runs, null for somebody who isn't in the hub. The two must stay
  // apart, or the plain page would flash up before every hub page.
  const [contact, setContact] = useState<MeetingHubContact | null | undefined>(undefined);
  useEffect(() => {
    // The own id is never looked up: it ends as null and so leads to the plain page.
    const found = contactId === getMyContactId() ? Promise.resolve(undefined) : getOtherContact(contactId);
    // A failed lookup is logged and then counts as not found, so the page opens with what the
    // caller knew.
    found
      .catch((error) => void logFailure('Reading the meeting hub', error))
      .then((known) => setContact(known ?? null));
  }, [contactId]);
  if (contact === undefined) return <OpeningPage />;
  return contact ? <HubContactPage {...props} contact={withNewsOf(opened, contact)} /> : <ContactPage {...props} />;
}

/** The list from which they were opened is often newer than the meeting hub's: what they keep back is missing there. */
function withNewsOf(opened: Person, contact: MeetingHubContact): MeetingHubContact {
  // The opened record writes `bio` small and the hub writes it large, so it is taken out and put
  // back under the hub's name. The default steps in for undefined only.
  const { bio = contact.Bio, ...news } = opened;
  const known = Object.entries(news).filter(([, value]) => value !== undefined);
  // Later entries win: a city of 'Bonn' in the hub survives an undefined one in the opened record,
  // but not a null. The id comes last, so it is the hub's in any case.
  return { ...contact, ...Object.fromEntries(known), Bio: bio, Id: contact.Id };
}

function HubContactPage({ contact, photo, tab, inRoom = false, place }: Props & { contact: MeetingHubContact }) {
  const entry = usePageEntry();
  // Hangs on the id alone, because `withNewsOf` builds a new contact object at each drawing. A new
  // model each time would forget the chosen tab and start following again. For the same reason a
  // `tab` that changes later has no effect here.
  const person = useMemo(() => new PersonModel({ contact, place, entry, tab, inRoom }), [contact.Id]);
  // `follow` returns its own cleanup, which gives up a ringing call or ends a chat once no page of
  // this person is shown.
  useEffect(() => person.follow(), [person]);
  usePresence(place);
  return (
    <Page title={getMessage('ContactDetails', 'Contact Details')}>
      <div class="meetingHubCallContainer">
        <header class="selectedContact">
          <PersonRow person={contact} photo={photo} size={70} presence="contacts" />
          <ConnectButtons person={person} />
        </header>
        <PersonTabs person={person} />
        <TabContent key={person.tab} person={person} />
      </div>
    </Page>
  );
}
