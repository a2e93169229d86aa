import { Icon } from '../../ui/Icon';
import './styles/ContactLine.css';

interface Props {
  icon: 'envelope' | 'phone' | 'building' | 'globe' | 'comment';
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
      {text}
    </a>
  );
}
