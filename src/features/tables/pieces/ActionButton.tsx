import { Icon } from '../../../ui/Icon';
import type { OpenAllocation } from '../OpenAllocation';

interface BusyProps {
  isBusy: boolean;
  isMinor?: boolean;
  /** Without it the button submits its form. */
  onTap?: () => unknown;
  children: string;
}

/** Takes no second tap while the work of the first goes on. */
export const BusyButton = ({ isBusy, isMinor, onTap, children }: BusyProps) => (
  <button
    type={onTap ? 'button' : 'submit'}
    class={isMinor ? 'nicButtonMinor' : 'nicButtonMajor'}
    aria-busy={isBusy}
    onClick={() => !isBusy && onTap?.()}
  >
    {isBusy && <Icon css="fas fa-circle-notch fa-spin" />}
    {children}
  </button>
);

/** Changes the seats. While a change is on its way there is no other. */
export const ActionButton = ({ opened, ...button }: Omit<BusyProps, 'isBusy'> & { opened: OpenAllocation }) => (
  <BusyButton {...button} isBusy={opened.isChanging.value} />
);
