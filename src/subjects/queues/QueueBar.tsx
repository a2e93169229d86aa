import { Icon } from '../../ui/Icon';
import { blockTaps } from '../../ui/screen';
import './QueueBar.css';

interface Props {
  /** The id of its button, and the beginning of the others unless `name` is. */
  itemId: string;
  name?: string;
  text: string;
  icon: string;
  /** Asks for something, or ends it. */
  colour: 'green' | 'red';
  disabled?: boolean;
  onTap(): unknown;
}

/** A line with a round button, for asking for somebody's time and for giving it back. A tap on the text counts too. */
export const QueueBar = ({ itemId, name = itemId, text, icon, colour, disabled, onTap }: Props) => (
  <label id={`${name}Container`} class="queueBar">
    <span id={`${name}TextPanel`} class="queueBar__text">
      {text}
    </span>
    <button
      type="button"
      id={itemId}
      class={`queueBar__button ${colour}Background`}
      disabled={disabled}
      onClick={() => {
        blockTaps(); // the next bar may stand in this one's place and mean the opposite
        onTap();
      }}
    >
      <Icon css={icon} />
    </button>
  </label>
);

interface PositionProps {
  /** The beginning of its ids. */
  name: string;
  text: string;
  /** 0 as long as it is unknown. */
  position: number;
}

export const PositionBar = ({ name, text, position }: PositionProps) => (
  <p id={`${name}PositionLabel`} class="queueBar" role="status">
    <span id={`${name}PositionLabelText`} class="queueBar__text">
      {text}
    </span>
    <strong id={`${name}PositionNumber`} class="queueBar__number">
      {position || ''}
    </strong>
  </p>
);
