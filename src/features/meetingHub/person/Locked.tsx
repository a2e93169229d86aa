import type { ComponentChildren } from 'preact';
import { getMessage } from '../../../core/app';
import { Icon } from '../../../ui/Icon';
import type { PersonModel } from './PersonModel';
import { nameOfTab } from './tabs';
import './Locked.css';

/** Says how to open what is closed as long as the two aren't connected. */
export const Locked = ({ children }: { children: ComponentChildren }) => (
  <p class="lockedPanel" dir="auto">
    <Icon css="fas fa-lock unstyledIcon" />
    <span>{children}</span>
  </p>
);

/** For a tab of which the event has calls, chats and messages for those who are connected only. */
export function LockedFeature({ person: { name, tab } }: { person: PersonModel }) {
  const beginning = getMessage('OnceYouConnectWith', 'Once you Connect with');
  const ability = getMessage('YouWillBeAbleToUseTheCall', 'you will be able to use the');
  return <Locked>{[beginning, name, ability, nameOfTab(tab), getMessage('Feature', 'feature')].join(' ')}</Locked>;
}

/** A function, because a name may hold what `replace` takes for a pattern. */
const withName = (text: string | null, name: string) => text?.replace('{0}', () => name);

export const lockedNotesText = (name: string) =>
  withName(
    getMessage('YouCanTakeNotesAbout', 'You can take notes about {0} once they have accepted your connection request'),
    name,
  );

export const lockedMeetingText = (name: string) =>
  withName(
    getMessage(
      'YouCanRequestAMeetingWith',
      'You can request a meeting with {0} once they have accepted your connection request',
    ),
    name,
  );
