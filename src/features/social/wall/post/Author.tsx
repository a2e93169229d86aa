import type { ComponentChildren } from 'preact';
import { getMessage } from '../../../../core/app';
import { Portrait } from '../../../../subjects/people/Portrait';
import { Icon } from '../../../../ui/Icon';

interface Props {
  of: { ContactName: string; ContactPhoto: string; PostType?: string };
  class?: string;
  /** At the end of the line. */
  children?: ComponentChildren;
}

/** Who wrote it. */
export function Author({ of, class: css = '', children }: Props) {
  return (
    <header class="wallAuthor">
      <Avatar of={of} />
      <h2 class={css}>
        <bdi>{of.ContactName}</bdi>
      </h2>
      {children}
    </header>
  );
}

export function Avatar({ of: { ContactName, ContactPhoto, PostType } }: Pick<Props, 'of'>) {
  if (PostType === 'AutoPostInfo') return <Icon css="fas fa-info-circle wallAuthor__info" />;
  const initials = getContactInitials(ContactName);
  return (
    <Portrait class="avatarIcon" size={45} photo={ContactPhoto} initials={initials} asIs={PostType === 'SocialMedia'} />
  );
}

/** A name of one word gives its letter twice. */
function getContactInitials(name: string) {
  const letters = name.split(' ').flatMap((word) => [...word].slice(0, 1));
  return letters.length > 0 ? `${letters[0]}${letters.at(-1)}` : getMessage('Anonymous', 'Anonymous').charAt(0);
}

/** Leads to what can be done with one's own post or comment. */
export const OwnMenuButton = ({ onClick }: { onClick(): void }) => (
  <button type="button" class="wallButton" aria-label={getMessage('Options', 'Options')} onClick={onClick}>
    <Icon css="fas fa-chevron-down" />
  </button>
);
