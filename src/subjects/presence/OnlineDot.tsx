import { getMessage } from '../../core/app';
import { getOnlineIds, type PresenceKind } from './StayOnlineHelper';
import './OnlineDot.css';

export interface OnlineDotProps {
  contactId: string;
  kind?: PresenceKind;
  class?: string;
}

/** A component of its own, so that a new answer draws nothing but dots. */
export function OnlineDot({ contactId, kind, class: css = '' }: OnlineDotProps) {
  if (!getOnlineIds(kind).has(contactId)) return null;
  return <span class={`liveDot ${css}`} role="img" aria-label={getMessage('Online', 'Online')} />;
}
