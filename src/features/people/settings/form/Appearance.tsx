import { getMessage } from '../../../../core/app';
import { PersonRow } from '../../../../subjects/people/Person';
import { withConsent } from '../consent';
import type { SectionProps } from './SectionProps';

const OPTIONS = [
  { id: 'consentGivenRadioOption', ConsentGiven: true },
  { id: 'consentWithdrawnRadioOption', ConsentGiven: false },
];

/** The two name badges, drawn by the rules by which the others see them. */
export function Appearance({ model, attendee, choices }: SectionProps) {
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
        {OPTIONS.map(({ id, ConsentGiven }) => (
          <label key={id} class="nameBadge">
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
