import { Icon } from '../../ui/Icon';
import './ActionBar.css';

interface Props {
  id?: string;
  labelId?: string;
  label: string;
  iconCss: string;
  disabled?: boolean;
  onClick: () => void;
}

/** The one thing to do at a door, as large as can be: people use it walking. */
export function ActionBar({ id, labelId, label, iconCss, disabled, onClick }: Props) {
  return (
    <button type="button" id={id} class="actionBar" disabled={disabled} onClick={onClick}>
      <span id={labelId} class="actionBar__label">
        {label}
      </span>
      <span class="actionBar__icon greenBackground">
        <Icon css={iconCss} />
      </span>
    </button>
  );
}
