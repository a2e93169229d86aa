import { useRef } from 'preact/hooks';
import { Icon } from '../../ui/Icon';
import './RoomButton.css';

interface Props {
  /** Its caption. */
  name: string;
  itemId: string;
  /** Style classes of the icon. */
  icon: string;
  class?: string;
  /** White, with a dark icon. */
  isOff?: boolean;
  /** For screen readers, of a button that switches something on and off. */
  isPressed?: boolean;
  isBusy?: boolean;
  disabled?: boolean;
  onTap(): unknown;
}

/** A finger that bounces would switch back what it has just switched. */
const TAP_GUARD_MS = 200;

/** A round button with its caption under it: the room's own, and those of its owner. */
export function RoomButton({ name, itemId, icon, class: css, isOff, isPressed, isBusy, disabled, onTap }: Props) {
  const tappedAt = useRef(Number.NEGATIVE_INFINITY);

  function onClick() {
    if (performance.now() - tappedAt.current < TAP_GUARD_MS) return;
    tappedAt.current = performance.now();
    onTap();
  }

  return (
    <label id={`${itemId}Wrapper`} class="roomButtonWrapper">
      <button
        type="button"
        id={itemId}
        class={['roomButton', css, isOff && 'roomButtonOff', disabled && 'disabled'].filter(Boolean).join(' ')}
        aria-pressed={isPressed}
        aria-busy={isBusy}
        disabled={disabled}
        onClick={onClick}
      >
        <Icon css={`${icon} unstyledIcon${isOff ? ' roomButtonIconOff' : ''}`} />
      </button>
      {name}
    </label>
  );
}
