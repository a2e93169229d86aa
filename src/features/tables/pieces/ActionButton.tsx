import { Icon } from '../../../ui/Icon';
import type { OpenAllocation } from '../OpenAllocation';

interface ButtonProps {
  opened: OpenAllocation;
  isMinor?: boolean;
  /** Without it the button submits its form. */
  onTap?: () => unknown;
  children: string;
}

/** Changes the seats. While a change is on its way there is no other. */
export const ActionButton = ({ opened, isMinor, onTap, children }: ButtonProps) => (
  <button
    type={onTap ? 'button' : 'submit'}
    class={isMinor ? 'nicButtonMinor' : 'nicButtonMajor'}
    aria-busy={opened.isChanging.value}
    onClick={() => !opened.isChanging.peek() && onTap?.()}
  >
    {opened.isChanging.value && <Icon css="fas fa-circle-notch fa-spin" />}
    {children}
  </button>
);
