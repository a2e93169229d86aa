/*
 * Draws the panel from which attendees have their contacts emailed to them, and starts the sending
 * with the Id of the card's component.
 */
import { getMessage } from '../../../core/app';
import type { Card } from '../../../navigation/cards/Card';
import { ExportPanel } from '../../../subjects/lists/ExportPanel';
import { sendExport } from './sendExport';

const INSTRUCTIONS = 'Select Send to export your contacts. Your contacts will be emailed to you in an Excel file.';

export const ContactExport = ({ card }: { card: Card }) => (
  <ExportPanel
    instructions={getMessage('ContactExportInsctructions', INSTRUCTIONS)}
    onSend={() => sendExport(card.component.Id)}
  />
);
