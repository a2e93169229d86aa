/*
 * Lists the given locations as buttons and hands the whole tapped location to its caller. It keeps
 * no state and doesn't navigate: whether a tap counts and when the page closes is up to onChoose.
 * A Type of 'Session' gets the microphone, any other value the glasses.
 */
import { getMessage } from '../../../../core/app';
import { Icon } from '../../../../ui/Icon';
import { Page } from '../../../../ui/pages/Pages';
import type { CheckInLocation } from '../storage/WallStorage';
import './CheckInLocationsPage.css';

interface Props {
  /**
   * Each Id is its button's key, so it must occur only once in the list.
   */
  locations: CheckInLocation[];
  onChoose(location: CheckInLocation): void;
}

/** The places at which a post can check in. */
export function CheckInLocationsPage({ locations, onChoose }: Props) {
  return (
    <Page title={getMessage('CheckInDash') ?? ''}>
      <div class="checkInLocations">
        {locations.map((location) => (
          <button key={location.Id} type="button" onClick={() => onChoose(location)}>
            <span
              class={`avatarIcon ${location.Type === 'Session' ? 'sessionCheckInLocation' : 'functionCheckInLocation'}`}
            >
              <Icon css={location.Type === 'Session' ? 'fas fa-microphone' : 'fas fa-glass-cheers'} />
            </span>
            <span class="attendeeHeading defaultColor">{location.Name}</span>
            <span class="font14 greyFont">{location.Location}</span>
          </button>
        ))}
      </div>
    </Page>
  );
}
