/*
 * Draws the attendee's own badge twice, as a radio group for the consent choice. Both badges are
 * built from the same record and differ only in the ConsentGiven handed to the row. Nothing is
 * kept here: the checked radio follows from `choices`, and picking the other one sends the model
 * the result of `withConsent`, which comes back as new `choices`.
 */
import { getMessage } from '../../../../core/app';
import { PersonRow } from '../../../../subjects/people/Person';
import { withConsent } from '../consent';
import type { SectionProps } from './SectionProps';

const OPTIONS = [
  { id: 'consentGivenRadioOption', preview: 'attendeeInfoFullName', ConsentGiven: true },
  { id: 'consentWithdrawnRadioOption', preview: 'attendeeInfoShortName', ConsentGiven: false },
];

/** The two name badges. The full one shows all that the boxes below can let through. */
export function Appearance({ model, attendee, choices }: SectionProps) {
  // The record calls the picture PhotoUri, while the badge passes it on as Photo, hence the
  // renaming.
  const { FirstName, LastName, Position, Organization, RegistrationTypeGroups, PhotoUri: Photo } = attendee;
  const badge = { FirstName, LastName, Position, Organization, RegistrationTypeGroups, Photo };
  return (
    <section>
      <h2 id="howDoYouWantToAppearHeading" class="settings__question">
        {getMessage('HowDoYouWantToAppearHeading', 'How do you want to appear to other attendees')}
      </h2>
      <h3 id="virtualNameBadgeHeading" class="sectionTitle">
        {getMessage('VirtualNameBadge', 'Virtual Name Badge')}
      </h3>
      <div class="nameBadges" role="radiogroup" aria-labelledby="howDoYouWantToAppearHeading">
        {OPTIONS.map(({ id, preview, ConsentGiven }) => (
          <label key={id} id={preview} class="nameBadge">
            <PersonRow person={{ ...badge, ConsentGiven }} size={70} />
            <input
              id={id}
              type="radio"
              name="detailsPrivacy"
              checked={choices.consentGiven === ConsentGiven}
              onChange={() => model.change(withConsent(choices, ConsentGiven))}
            />
          </label>
        ))}
      </div>
    </section>
  );
}
