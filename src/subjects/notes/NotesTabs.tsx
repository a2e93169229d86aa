import { useSignal } from '@preact/signals';
import type { ComponentChild } from 'preact';
import { getMessage } from '../../core/app';
import { Icon } from '../../ui/Icon';
import { Markup } from '../../ui/Markup';
import { ScrollableTabPanel } from '../../ui/tabs/ScrollableTabPanel';
import './NotesTabs.css';

interface Props {
  /** The first tab. */
  children: ComponentChild;
  /** On the second tab: how many notes there are to export. */
  count?: number;
  onExport(): unknown;
}

/** Notes of any kind, beside the tab that has them mailed. */
export function NotesTabs({ children, count, onExport }: Props) {
  const active = useSignal('notes');
  const tabs = [
    { id: 'notes', title: getMessage('Notes', 'Notes'), draw: () => children },
    { id: 'export', title: getMessage('Export', 'Export'), badge: count, draw: () => <Export onExport={onExport} /> },
  ];
  return <ScrollableTabPanel tabs={tabs} active={active} />;
}

const INSTRUCTIONS = 'Select Send to export your notes. Your notes will be emailed to you in an Excel file.';

function Export({ onExport }: Pick<Props, 'onExport'>) {
  return (
    <div class="notesExport">
      <Icon css="fas fa-envelope-open-text notesExport__icon" />
      <Markup html={getMessage('GenericExportInsctructions', INSTRUCTIONS)} />
      <button type="button" class="nicButtonMajor sendExportButton" onClick={() => onExport()}>
        {getMessage('Send', 'Send')}
      </button>
    </div>
  );
}
