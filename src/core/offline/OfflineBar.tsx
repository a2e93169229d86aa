import { Icon } from '../../ui/Icon';
import { getMessage } from '../app';
import { offline } from './connection';
import './OfflineBar.css';

/** Stands at the top of a screen while there is no network. */
export function OfflineBar() {
  return (
    <div id="onlineStatus" class="offlineStatus" role="status" hidden={!offline.value}>
      {offline.value && (
        <>
          <Icon css="fas fa-wifi" /> {getMessage('Offline', 'Offline')}
        </>
      )}
    </div>
  );
}
