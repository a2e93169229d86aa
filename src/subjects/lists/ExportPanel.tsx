import { getMessage } from '../../core/app';
import { Icon } from '../../ui/Icon';
import { Markup } from '../../ui/Markup';
import './ExportPanel.css';

interface Props {
  instructions: string;
  onSend(): unknown;
}

/** The tab beside a list of the attendee's own, from which they have it mailed. */
export const ExportPanel = ({ instructions, onSend }: Props) => (
  <div class="exportPanel">
    <Icon css="fas fa-envelope-open-text exportPanel__icon" />
    <Markup html={instructions} />
    <button type="button" class="nicButtonMajor sendExportButton" onClick={() => onSend()}>
      {getMessage('Send', 'Send')}
    </button>
  </div>
);
