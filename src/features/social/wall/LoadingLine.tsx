import type { ReadonlySignal } from '@preact/signals';
import { getMessage } from '../../../core/app';
import './LoadingLine.css';

/** Says that more is on its way, and keeps nobody from reading what is there. It takes no room. */
export function LoadingLine({ isLoading }: { isLoading: ReadonlySignal<boolean> }) {
  return isLoading.value ? <div class="loadingLine" role="status" aria-label={getMessage('Loading') ?? ''} /> : null;
}
