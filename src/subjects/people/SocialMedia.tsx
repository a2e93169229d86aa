/*
 * Draws a button with an icon for each link that has an address, and opens that address in a
 * window when tapped.
 */
import { openWindow } from '../../core/device/documents';
import type { SocialMediaLink } from '../../data/records/people';
import { Icon } from '../../ui/Icon';
import { addressOf } from './socialLinks';
import { getWebsiteDisplay } from './WebsiteLink';
import './styles/SocialMedia.css';

/** The ways to follow a person or a company elsewhere. */
export function SocialMedia({ entries }: { entries: SocialMediaLink[] | null | undefined }) {
  // Link becomes the whole address before the filter, so an entry whose Link is blank or missing
  // drops out here.
  const links = entries?.map((entry) => ({ ...entry, Link: addressOf(entry) })).filter(({ Link }) => Link);
  if (!links?.length) return null;
  return (
    <div class="socialMedia">
      {links.map(({ Link, Font, Color }) => (
        <button key={Link} type="button" aria-label={getWebsiteDisplay(Link)} onClick={() => openWindow(Link)}>
          <Icon css={Font} color={Color} />
        </button>
      ))}
    </div>
  );
}
