import { Icon } from '../Icon';
import './CloseButton.css';

interface Props {
  label: string;
  /** Pixels from the edges of what it closes. */
  top?: number;
  right?: number;
  onClick: () => void;
}

/** In the top right corner of something that lies over a video room or another tool. */
export function CloseButton({ label, top = 0, right = 0, onClick }: Props) {
  return (
    <button
      type="button"
      class="closeButton"
      style={{ top: `${top}px`, right: `${right}px` }}
      aria-label={label}
      onClick={onClick}
    >
      <span class="unstyledIcons">
        <Icon css="far fa-times-circle" />
      </span>
    </button>
  );
}
