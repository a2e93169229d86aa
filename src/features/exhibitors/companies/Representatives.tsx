import { getMessage } from '../../../core/app';
import type { Card } from '../../../navigation/cards/Card';
import type { Contact } from '../../../subjects/contacts/contacts';
import { nameOf } from '../../../subjects/people/appearance';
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

/** Who speaks for a company. Those who have withdrawn their names aren't listed. */
export function Representatives({ people, card, presence, ...accordion }: Props) {
  const named = people.filter((person) => nameOf(person));
  if (named.length === 0) return null;
  const photo = card.component.IncludePhoto === true;
  const title =
    named.length === 1
      ? getMessage('Representative', 'Representative')
      : `${named.length} ${getMessage('Representatives', 'Representatives')}`;
  return (
    <div id="representativesAccordion">
      <Accordion title={title} {...accordion}>
        <ul class="representatives">
          {named.map((contact) => (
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
