import '../resources/styles.css';
import { render } from 'preact';
import { launch, offerRestart } from './app/launch';
import { fillMoments } from './app/moments';
import { followUpdates } from './app/updates';
import { views } from './app/views';
import { openLinksBeside } from './core/device/documents';
import { chooseShell } from './shell/chooseShell';
import { Viewport } from './ui/Viewport';

render(<Viewport views={views} />, document.getElementById('app') as HTMLElement);
followUpdates();
fillMoments();
openLinksBeside(document);
chooseShell().then(launch).catch(offerRestart);
