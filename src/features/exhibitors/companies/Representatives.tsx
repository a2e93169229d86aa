/*
 * Lists a company's contacts in an accordion, each as a button that opens the contact's page. The
 * component's IncludePhoto decides on portraits both here and on the page that is opened, while
 * the height and the expand button are passed straight on to the accordion.
 */
import { getMessage } from '../../../core/app';
import type { Card } from '../../../navigation/cards/Card';
import type { Contact } from '../../../subjects/contacts/contacts';
import { PersonRow } from '../../../subjects/people/Person';
import type { PresenceKind } from '../../../subjects/presence/StayOnlineHelper';
import { Accordion } from '../../../ui/pieces/Accordion';
import './Representatives.css';

interface Props {
  people: readonly Contact[];
  card: Card;
  presence?: PresenceKind;
  /** How much of them is seen at first, in pixels. */
  initialHeight: number;
  /** Without a button to expand it, a single one is seen whole. */
  hideExpandButton?: boolean;
}

/** Who speaks for a company. */
export function Representatives({ people, card, presence, ...accordion }: Props) {
  // Without people there is no section at all, not even a title.
  if (people.length === 0) return null;
  const photo = card.component.IncludePhoto === true;
  // The number is named only from two people on: one gives "Representative", three give "3
  // Representatives".
  const title =
    people.length === 1
      ? getMessage('Representative', 'Representative')
      : `${people.length} ${getMessage('Representatives', 'Representatives')}`;
  return (
    <div id="representativesAccordion">
      <Accordion title={title} {...accordion}>
        <ul class="representatives">
          {people.map((contact) => (
            <li key={contact.Id}>
              <button
                type="button"
                onClick={() => card.push('meetingHubContact', { contactId: contact.Id, contact, photo })}
              >
                <PersonRow person={contact} photo={photo} presence={presence} arrow />
              </button>
            </li>
          ))}
        </ul>
      </Accordion>
    </div>
  );
}
