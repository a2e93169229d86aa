import type { ComponentChildren } from 'preact';
import { Icon } from '../../../../ui/Icon';
import { blockTaps } from '../../../../ui/screen';
import './CallBar.css';

/** At the foot of a tab: what can be done about a call or a live chat. */
export const CallBar = ({ text, children }: { text: string; children: ComponentChildren }) => (
  <div class="callBar">
    <span dir="auto">{text}</span>
    {children}
  </div>
);

interface ButtonProps {
  icon: string;
  label: string;
  /** Ends what the others begin. */
  isEnd?: boolean;
  onClick(): unknown;
}

export const BarButton = ({ icon, label, isEnd, onClick }: ButtonProps) => (
  <button
    type="button"
    class={isEnd ? 'callBar__button callBar__button--end' : 'callBar__button'}
    aria-label={label}
    onClick={() => {
      blockTaps(); // The button for the opposite takes its place.
      onClick();
    }}
  >
    <Icon css={`${icon} unstyledIcon`} />
  </button>
);
