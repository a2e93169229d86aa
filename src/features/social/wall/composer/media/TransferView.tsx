/*
 * Shows how far a transfer is and offers to give it up. It reads the step and part signals, so
 * every change redraws it; what cancelling does is left to the caller.
 */
import { getMessage } from '../../../../../core/app';
import type { Step, Transfer } from './Transfer';
import './TransferView.css';

const TEXTS: Record<Step, [key: string, text: string]> = {
  preparing: ['Processing', 'Processing'],
  uploading: ['Sending', 'Sending…'],
  stalled: ['WaitingForConnection', 'Waiting for a connection…'],
  saving: ['Sending', 'Sending…'],
};

export function TransferView({ transfer, onCancel }: { transfer: Transfer; onCancel(): void }) {
  const step = transfer.step.value;
  // Undefined gives a bar without a value, while 0 is a real part and shows an empty bar.
  const part = transfer.part.value;
  const text = getMessage(...TEXTS[step]);
  return (
    <div class="transfer">
      <p role="status">{text}</p>
      {part === undefined ? <progress key="unknown" aria-label={text} /> : <progress aria-label={text} value={part} />}
      {/* A row that is on its way can't be called back. */}
      <button type="button" class="nicButtonMinor" disabled={step === 'saving'} onClick={onCancel}>
        {getMessage('Cancel', 'Cancel')}
      </button>
    </div>
  );
}
