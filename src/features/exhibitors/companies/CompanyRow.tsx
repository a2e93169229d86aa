/*
 * Draws one company as a line of a list, with an optional logo and a second text below the name.
 */
import { useReachable } from '../../../core/offline/useReachable';
import type { Exhibitor, Sponsor } from '../../../data/records/exhibitors';
import { sized } from '../../../subjects/people/Portrait';
import { Icon } from '../../../ui/Icon';
import './CompanyRow.css';

interface Props {
  company: Exhibitor | Sponsor;
  /** False leaves out the logo. */
  photo: boolean;
  /** Below the name. */
  text?: string | null;
}

export function CompanyRow({ company: { Photo, Organization }, photo, text }: Props) {
  // The hook runs even without a logo, as hooks must, and gets false then. With logos on, the box
  // is drawn even if no picture can be had.
  const logo = useReachable(photo && sized(Photo, 45));
  return (
    <span class="companyRow">
      {photo && <span class="companyRow__logo">{logo && <img {...logo} alt="" />}</span>}
      <span class="companyRow__text">
        <bdi class="attendeeHeading defaultColor">{Organization}</bdi>
        {text && <bdi class="font14 greyFont">{text}</bdi>}
      </span>
      <Icon css="fas fa-angle-right rightArrow" />
    </span>
  );
}
