import { useSignal } from '@preact/signals';
import type { ComponentChild } from 'preact';
import { getMessage } from '../../core/app';
import { ScrollableTabPanel } from '../../ui/tabs/ScrollableTabPanel';
import { ExportPanel } from '../lists/ExportPanel';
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
  const instructions = getMessage('GenericExportInsctructions', INSTRUCTIONS);
  const tabs = [
    { id: 'notes', title: getMessage('Notes', 'Notes'), draw: () => children },
    {
      id: 'export',
      title: getMessage('Export', 'Export'),
      badge: count,
      draw: () => <ExportPanel instructions={instructions} onSend={onExport} />,
    },
  ];
  return <ScrollableTabPanel tabs={tabs} active={active} />;
}

const INSTRUCTIONS = 'Select Send to export your notes. Your notes will be emailed to you in an Excel file.';
