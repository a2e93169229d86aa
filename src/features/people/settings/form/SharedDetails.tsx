/*
 * Lists the contact details that the attendee can share, each with a box to share or withhold it.
 * `boxesOf` picks the rows from the attendee's record, and the component ties each row to a flag
 * in `choices.shares` by name: the detail 'WorkPhone' reads and writes `ShareWorkPhone`. Changes
 * go to the model, and nothing is kept here.
 */
import { getMessage } from '../../../../core/app';
import type { UserDetails } from '../../../../core/records';
import type { SharedDetail } from '../../../../data/records/people';
import { nameOf } from '../../../../subjects/people/appearance';
import { Icon } from '../../../../ui/Icon';
import { isFullNameLocked } from '../consent';
import type { SectionProps } from './SectionProps';

const EXPLANATION =
  'When you connect with other attendees your contact details will be shared. You can decide what information you want to share.';

/**
 * The name of the detail is the list key, a part of the checkbox's id and, with "Share" before it,
 * the key of the flag. Changing a name therefore changes which flag the box works on.
 */
type Box = [detail: SharedDetail, icon: string, label: string | null | undefined];

/** A box for each detail that the attendee has. */
function boxesOf(attendee: UserDetails) {
  const { AddressLine1, AddressLine2, AddressLine3, City, State, Country, PostCode } = attendee;
  // Missing parts are dropped before joining, so that no stray commas appear: a City of "Oslo" and
  // a Country of "Norway" alone give "Oslo, Norway". With no part at all the label is empty, and
  // the filter at the end drops the row.
  const address = [AddressLine1, AddressLine2, AddressLine3, City, State, Country, PostCode].filter(Boolean).join(', ');
  const boxes: Box[] = [
    ['FullName', 'user', nameOf(attendee)],
    ['Position', 'briefcase', attendee.Position],
    ['Organization', 'building', attendee.Organization],
    ['PrimaryAddress', 'map-marker-alt', address],
    ['PrimaryEmail', 'envelope', attendee.Email],
    ['WorkPhone', 'phone', attendee.WorkPhone],
    ['MobilePhone', 'mobile-alt', attendee.Mobile],
    ['Photo', 'portrait', attendee.PhotoUri && getMessage('MyPhoto', 'My Photo')],
    ['SocialMedia', 'share-alt', getMessage('SocialMediaProfiles', 'Social Media Profiles')],
  ];
  // The name keeps its row even without a label. The label for social media doesn't come from the
  // record, so that row doesn't depend on whether the attendee has any links.
  return boxes.filter(([detail, , label]) => label || detail === 'FullName');
}

/**
 * Each change sends all the flags with one replaced. The box of the name can't be changed while
 * `isFullNameLocked` holds for the current choices. Below the rows, networks without a link are
 * skipped.
 */
export function SharedDetails({ model, attendee, choices }: SectionProps) {
  return (
    <section aria-labelledby="shareDetailsTitle">
      <h3 id="shareDetailsTitle" class="sectionTitle">
        {getMessage('YourSharedContactDetails', 'Your Shared Contact Details')}
      </h3>
      <p id="shareDetailsHeading" class="settings__note">
        {getMessage('WhenYouConnectMeetingHub', EXPLANATION)}
      </p>
      {boxesOf(attendee).map(([detail, icon, label]) => (
        <label key={detail} class="settings__row">
          <Icon css={`fas fa-${icon} bodyIcon`} />
          <bdi>{label}</bdi>
          <input
            id={`share${detail}CheckBox`}
            type="checkbox"
            checked={choices.shares[`Share${detail}`]}
            disabled={detail === 'FullName' && isFullNameLocked(choices)}
            onChange={({ currentTarget: { checked } }) =>
              model.change({ shares: { ...choices.shares, [`Share${detail}`]: checked } })
            }
          />
        </label>
      ))}
      <div id="socialMediaPanel" class="settings__networks">
        {attendee.SocialMedia?.map(({ Font, Color, Link }) => Link && <Icon key={Link} css={Font} color={Color} />)}
      </div>
    </section>
  );
}
