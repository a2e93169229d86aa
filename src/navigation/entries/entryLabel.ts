import { getMessage } from '../../core/app';
import { loggedIn } from '../../core/attendee';
import { plainText } from '../../ui/Markup';
import { badgeOf } from '../MenuHelper';
import type { Entry } from './entries';

/** What a screen reader says of an entry: what it opens, what is new there and whether it is locked. */
export function entryLabel({ component, lock }: Entry) {
  const badge = badgeOf(component.Id).trim();
  return [plainText(component.Heading), badge, lock === 'locked' && lockedText()].filter(Boolean).join(', ');
}

const lockedText = () =>
  loggedIn() ? getMessage('NotForYou', 'not open to you') : getMessage('SignInRequired', 'sign in to open');
