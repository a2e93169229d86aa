import '../resources/styles.css';
import { render } from 'preact';
import { launch, offerRestart } from './app/launch';
import { fillMoments } from './app/moments';
import { pages } from './app/pages';
import { followUpdates } from './app/updates';
import { views } from './app/views';
import { openLinksBeside } from './core/device/documents';
import { fillPages } from './navigation/Place';
import { chooseShell } from './shell/chooseShell';
import { Viewport } from './ui/Viewport';

render(<Viewport views={views} />, document.getElementById('app') as HTMLElement);
followUpdates();
fillMoments();
fillPages(pages);
openLinksBeside(document);
chooseShell().then(launch).catch(offerRestart);
if (import.meta.env.DEV) import('./app/comeBack').then(({ comeBack }) => comeBack());
