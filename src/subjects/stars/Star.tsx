import { getMessage } from '../../core/app';
import { loggedIn } from '../../core/attendee';
import { Icon } from '../../ui/Icon';
import { isStarred, type Starrable, toggle } from './FavoriteItemsHelper';
import './Star.css';

interface Props {
  item: Starrable;
  small?: boolean;
  /** By default only a star that is set has a colour of its own. */
  colour?: string;
}

/** A sign, no button: in a row a tap on it opens the item like a tap anywhere else. */
export function Star({ item, small, colour }: Props) {
  const isSet = isStarred(item);
  const css = small ? 'star star--small' : 'star';
  const icon = <StarIcon isSet={isSet} colour={colour} />;
  if (!isSet) return <span class={css}>{icon}</span>;
  return (
    <span class={css} role="img" aria-label={getMessage('Starred', 'Starred')}>
      {icon}
    </span>
  );
}

/** On the item's own page: stars it, or takes the star away. */
export function StarButton({ item }: { item: Starrable }) {
  if (!loggedIn()) return null;
  const isSet = isStarred(item);
  return (
    <button type="button" class="starButton" onClick={() => toggle(item)}>
      <span class="star">
        <StarIcon isSet={isSet} />
      </span>
      <span class="font17">
        {isSet
          ? getMessage('RemoveFromStarredItems', 'Remove from starred items')
          : getMessage('AddToStarredItems', 'Add to starred items')}
      </span>
    </button>
  );
}

function StarIcon({ isSet, colour = isSet ? 'var(--accent)' : undefined }: { isSet: boolean; colour?: string }) {
  return <Icon css={`${isSet ? 'fa' : 'far'} fa-star unstyledIcon`} color={colour} />;
}
