import '../../resources/styles.css';
import { render } from 'preact';
import { getQueryString, setAppConfiguration } from '../core/app';
import { openLinksBeside } from '../core/device/documents';
import type { MobileAppConfiguration } from '../core/records';
import * as Theme from '../core/theme/Theme';
import { getBlob, getManifestBlob } from '../data/blobs';
import { followBackButton } from '../ui/layers/browserBack';
import { LayersView } from '../ui/layers/LayersView';
import { KitPage } from './KitPage';

/**
 * A page for developers: every piece that screens are made of, in the event's look. Look here before
 * writing another one.
 */
async function open() {
  const { ConfigurationStorageId } = await getManifestBlob();
  const configuration = await getBlob<MobileAppConfiguration>(ConfigurationStorageId);
  setAppConfiguration(configuration);
  render(
    <>
      <KitPage configuration={configuration} />
      <LayersView />
    </>,
    document.getElementById('app') as HTMLElement,
  );
  followBackButton();
  await Theme.overrideCss(configuration);
}

openLinksBeside(document);
// The local platform sends `/kit` back here with what is needed to find its event.
if (getQueryString('id')) open();
else location.replace('/kit');
