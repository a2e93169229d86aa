import { useReachable } from '../../core/offline/useReachable';
import { OnlineDot, type OnlineDotProps } from '../presence/OnlineDot';
import './styles/Portrait.css';

interface Props {
  photo: string | null | undefined;
  /** In pixels, wide and high. */
  size: number;
  class: 'avatarIcon' | 'avatar' | 'centeredAvatar' | 'gamificationInfoImage' | 'iconBadgeItem';
  /** They stand in for a photo that is missing, or out of reach without a network. Empty ones give a silhouette. */
  initials?: string | null;
  /** For a picture from elsewhere, whose address must stay as it is. */
  asIs?: boolean;
  /** The green dot, while this contact is online. */
  dot?: OnlineDotProps;
}

/** A person's or a company's picture. */
export function Portrait({ photo, size, class: css, initials, asIs, dot }: Props) {
  const reachable = useReachable(asIs ? photo : sized(photo, size));
  const style = { '--portrait-size': `${size}px` };
  const picture = reachable ? (
    <img {...reachable} class={css} style={style} alt="" />
  ) : (
    <span class={`${css} portrait__initials`} style={style} aria-hidden="true">
      {initials === undefined ? null : firstLetters(initials) || <i class="fas fa-user" />}
    </span>
  );
  if (!dot) return picture;
  return (
    <span class="portrait" style={style}>
      {picture}
      <OnlineDot {...dot} />
    </span>
  );
}

/** A picture's address in this size. Other attendees write some of these values, so they may be anything. */
export function sized(photo: unknown, size: number) {
  if (typeof photo !== 'string' || !photo) return null;
  if (/^(data|blob):/.test(photo)) return photo;
  return `${photo}${photo.includes('?') ? '&' : '?'}width=${size}&height=${size}`;
}

const firstLetters = (initials: unknown) =>
  typeof initials === 'string' ? [...initials.slice(0, 4)].slice(0, 2).join('') : '';
