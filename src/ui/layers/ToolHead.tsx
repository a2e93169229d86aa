import { CloseButton } from '../pieces/CloseButton';
import './Sheet.css';

interface Props {
  title: string;
  /** Of the close button, for screen readers. */
  closeLabel: string;
  onClose: () => void;
}

/** Heads a tall `toast-window` that holds a whole tool, such as a poll or a chat. */
export const ToolHead = ({ title, closeLabel, onClose }: Props) => (
  <>
    <h2 class="toolHead">{title}</h2>
    <CloseButton label={closeLabel} top={4} right={4} onClick={onClose} />
  </>
);
