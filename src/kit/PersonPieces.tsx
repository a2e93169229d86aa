/*
 * Shows the pieces that present a person, from the bare portrait to the contact card, with one
 * invented person in them. The constants hold what the pieces share: registration categories,
 * networks and the person's details. The photo's address depends on the configuration, so it is
 * worked out in the component and added to copies of the person there.
 */
import type { MobileAppConfiguration } from '../core/records';
import { OwnContactCard } from '../subjects/ownCode/OwnContactCard';
import { PersonHeader, PersonRow } from '../subjects/people/Person';
import { Portrait } from '../subjects/people/Portrait';
import { RegistrationCategoryChip } from '../subjects/people/RegistrationCategory';
import { SocialMedia } from '../subjects/people/SocialMedia';
import { WebsiteLink } from '../subjects/people/WebsiteLink';
import { Piece, State } from './Piece';

/**
 * The name serves as the id too, so names must differ within a list.
 */
const category = (Name: string, BackgroundColor: string, TextColor: string) => ({
  RegistrationTypeGroupId: Name,
  Name,
  BackgroundColor,
  TextColor,
});

/**
 * Three pairs of background and text colour, dark on light and light on dark, so that the chips
 * can be compared side by side.
 */
const CATEGORIES = [
  category('Delegate', '#D9EBD3', '#17443A'),
  category('Speaker', '#A63F22', '#FFFFFF'),
  category('Exhibitor', '#F2C76E', '#3A2700'),
];

/**
 * Used twice: as the person's own networks and alone in the SocialMedia piece. Each entry brings
 * its icon, its colour and its target.
 */
const NETWORKS = [
  { Font: 'fab fa-linkedin', Color: '#0A66C2', Link: 'https://linkedin.example.org/in/maren-holt' },
  { Font: 'fab fa-instagram', Color: '#C13584', Link: 'https://instagram.example.org/marenholt' },
  { Font: 'fab fa-youtube', Color: '#C4291C', Link: 'https://video.example.org/understory' },
];

/**
 * What the rows, the page header and the contact card have in common. The slice from 1 to 2 takes
 * one category, Speaker, and keeps it in an array, as the field is a list. Photo is absent,
 * because its field has another name on the card (PhotoUri) than in the rows (Photo).
 */
const MAREN = {
  FirstName: 'Maren',
  LastName: 'Holt',
  Position: 'City Gardener',
  Organization: 'Harbour Parks',
  Country: 'Denmark',
  SocialMedia: NETWORKS,
  RegistrationTypeGroups: CATEGORIES.slice(1, 2),
};

/**
 * Only the contact card gets these. Each `Share` flag stands for a detail that may be shown; there
 * is none for the photo, which makes the state "Sharing all but the photo" although a PhotoUri is
 * passed.
 */
const REACHED_AT = {
  Email: 'maren@example.com',
  Mobile: '+45 70 00 02 00',
  AddressLine1: 'Kornvej 4',
  City: 'Copenhagen',
  SharePosition: true,
  ShareOrganization: true,
  SharePrimaryEmail: true,
  ShareMobilePhone: true,
  SharePrimaryAddress: true,
  ShareSocialMedia: true,
};

/**
 * The person is spread into a new object for each piece, so an extra such as `ConsentGiven: false`
 * in the second row stays in that row and the constant is left as it is. The portraits without a
 * photo come with initials and with empty ones, to show both fallbacks.
 */
export function PersonPieces({ configuration }: { configuration: MobileAppConfiguration }) {
  // A path that starts with a slash replaces the whole path of the base: if WebApiUri ends in
  // /api/v1, the photo is still looked up at /pictures on the same host. WebApiUri must be
  // absolute, or the URL constructor throws.
  const photo = new URL('/pictures/people/maren-holt', configuration.WebApiUri).href;
  return (
    <>
      <Piece name="Portrait" from="subjects/people/Portrait" purpose="A picture, in the size in which it is shown.">
        <State name="In a row, on a page, and without a picture">
          <Portrait class="avatarIcon" photo={photo} size={45} />
          <Portrait class="avatar" photo={photo} size={100} />
          <Portrait class="avatarIcon" photo={null} initials="MH" size={45} />
          <Portrait class="avatarIcon" photo={null} initials="" size={45} />
        </State>
      </Piece>
      <Piece name="PersonRow, PersonHeader" from="subjects/people/Person" purpose="A person, as far as they share it.">
        <State name="With full details, and with a short name">
          <div class="kitText">
            <PersonRow person={{ ...MAREN, Photo: photo }} order="LastName" arrow />
            <PersonRow person={{ ...MAREN, Photo: photo, ConsentGiven: false }} arrow />
          </div>
        </State>
        <State name="At the head of a page">
          <div class="kitText">
            <PersonHeader person={{ ...MAREN, Photo: photo }} />
          </div>
        </State>
      </Piece>
      <Piece
        name="OwnContactCard"
        from="subjects/ownCode/OwnContactCard"
        purpose="What those get who scan the attendee."
      >
        <State name="Sharing all but the photo">
          <div class="kitText">
            <OwnContactCard attendee={{ ...MAREN, ...REACHED_AT, PhotoUri: photo }} />
          </div>
        </State>
      </Piece>
      <Piece
        name="RegistrationCategoryChip"
        from="subjects/people/RegistrationCategory"
        purpose="What somebody is registered as, unless the event hides it."
      >
        <State name="As a list's row shows them">
          <div class="kitText">
            {CATEGORIES.map((one) => (
              <RegistrationCategoryChip key={one.Name} category={one} keepLine />
            ))}
          </div>
        </State>
      </Piece>
      <Piece name="SocialMedia" from="subjects/people/SocialMedia" purpose="Ways to follow a person or a company.">
        <State name="Three networks">
          <SocialMedia entries={NETWORKS} />
        </State>
      </Piece>
      <Piece name="WebsiteLink" from="subjects/people/WebsiteLink" purpose="An address as people write it.">
        <State name="Without http">
          <p class="kitText">
            <WebsiteLink address="understory.example.org/" />
          </p>
        </State>
      </Piece>
    </>
  );
}
