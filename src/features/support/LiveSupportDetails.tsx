/*
 * Draws a bar with the icon, the place in the queue and a button to cancel; it keeps no state, and
 * everything comes from its props.
 */
import { getMessage } from '../../core/app';
import type { ComponentIcon } from '../../core/records';
import * as IconHelper from '../../core/theme/IconHelper';
import { Icon } from '../../ui/Icon';
import './LiveSupportDetails.css';

interface Props {
  /** That of the help desk's component. */
  icon: ComponentIcon | null | undefined;
  /** 0 as long as it is unknown. */
  positionInQueue: number;
  /**
   * Gets the click event as its argument, since the button calls it directly; its result is
   * ignored.
   */
  onCancel(): unknown;
}

/** For `homeBar`, while the attendee waits for the help desk. */
export function LiveSupportDetails({ icon, positionInQueue, onCancel }: Props) {
  // A position of 0 leaves the number blank. The button holds only an icon, so the label gives it
  // its name for screen readers.
  return (
    <div id="liveSupportDetails" class="redBackground">
      <span id="liveSupportPositionWidgetIcon">
        <Icon css={IconHelper.getIconCss(icon)} />
      </span>
      <p role="status">
        <span id="liveSupportPositionWidgetLabel">{getMessage('PositionInQueue', 'Position In Queue')}: </span>
        <strong id="liveSupportPositionWidgetNumber">{positionInQueue || ''}</strong>
      </p>
      <label id="cancelLiveSupportWidgetLabel" for="cancelLiveSupportWidgetButton">
        {getMessage('CancelRequest', 'Cancel Request')}
      </label>
      <button type="button" id="cancelLiveSupportWidgetButton" onClick={onCancel}>
        <Icon css="fal fa-times" />
      </button>
    </div>
  );
}
