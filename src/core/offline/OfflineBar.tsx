import { Icon } from '../../ui/Icon';
import { getMessage } from '../app';
import { isOnline } from './connection';
import './OfflineBar.css';

/** Stands at the top of a screen while the app is offline. */
export function OfflineBar() {
  return (
    <div id="onlineStatus" class="offlineStatus" role="status" hidden={isOnline()}>
      {!isOnline() && (
        <>
          <Icon css="fas fa-wifi" /> {getMessage('Offline', 'Offline')}
        </>
      )}
    </div>
  );
}
