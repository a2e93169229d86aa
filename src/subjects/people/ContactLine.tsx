import { settings } from '../../core/settings';
import { Icon } from '../../ui/Icon';
import './styles/ContactLine.css';

interface Props {
  icon: 'envelope' | 'phone' | 'mobile-alt' | 'building' | 'globe' | 'comment';
  text: string | null | undefined;
  /** Such as "mailto:ida@example.com". */
  href: string;
}

/** One way to reach somebody. Nothing where they have told of none. */
export function ContactLine({ icon, text, href }: Props) {
  if (!text) return null;
  return (
    <a class="contactLine horizontalGrid font14" href={href}>
      <Icon css={`fas fa-${icon} bodyIcon`} />
      <span dir="auto">{text}</span>
    </a>
  );
}

/** Leads to a map. */
export function AddressLine({ address }: { address: string }) {
  const query = encodeURIComponent(`"${address.replaceAll('\n', ', ')}"`);
  return <ContactLine icon="building" text={address} href={`${settings.MapSearchUri}?api=1&query=${query}`} />;
}
