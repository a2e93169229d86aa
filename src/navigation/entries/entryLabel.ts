import { getMessage } from '../../core/app';
import { plainText } from '../../ui/Markup';
import { badgeOf } from '../MenuHelper';
import type { Entry } from './entries';

/** What a screen reader says of an entry: what it opens, what is new there and whether it is locked. */
export function entryLabel({ component, lock }: Entry) {
  const badge = badgeOf(component.Id).trim();
  const locked = lock === 'locked' && getMessage('SignInRequired', 'sign in to open');
  return [plainText(component.Heading), badge, locked].filter(Boolean).join(', ');
}
