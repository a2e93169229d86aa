/*
 * Opens what a contact row points to: a picture, a document or a map. The openers take the contact
 * and push a page on the card's stack, except that a picture in the native app goes to openWindow
 * instead. The pages get plain strings, not the contact itself. For a map the order matters: the
 * service has to be loaded before MapPage is pushed, because drawMap uses its global object
 * straight away.
 */
import { useEffect, useRef, useState } from 'preact/hooks';
import { isNative } from '../../../core/app';
import { openWindow, readAddress, viewerAddress } from '../../../core/device/documents';
import { logFailure } from '../../../core/log';
import { underBriefMask } from '../../../core/waiting/underMask';
import type { Contact } from '../../../data/records/content';
import type { Card } from '../../../navigation/cards/Card';
import { ImagePage } from '../../../subjects/documents/ImagePage';
import { Icon } from '../../../ui/Icon';
import { plainText } from '../../../ui/Markup';
import { Page } from '../../../ui/pages/Pages';
import { drawMap, loadMapService } from './mapService';
import './openedPages.css';

/** What a row opens inside the card. */

export function openPicture({ DisplayLabel, CdnUri }: Contact, card: Card) {
  if (isNative()) openWindow(CdnUri ?? '');
  else card.stack.push(() => <ImagePage title={DisplayLabel ?? ''} imageSrc={CdnUri ?? ''} />);
}

export function showDocument({ Name, Text, Url }: Contact, card: Card) {
  // When readAddress yields nothing, no page is pushed and the tap has no visible effect.
  const address = readAddress(Url ?? '');
  if (address) card.stack.push(() => <DocumentPage title={plainText(Name || Text || '')} address={address} />);
}

export async function showMap({ Name, Text, Url, GoogleApiKey }: Contact, card: Card) {
  const tappedOn = card.stack.top;
  try {
    await underBriefMask(() => loadMapService(GoogleApiKey));
  } catch (error) {
    // The error ends here, so callers needn't catch it, and no page opens. loadMapService forgets
    // a script that failed, so a later tap can load it anew.
    return logFailure('Loading the map service', error);
  }
  // A slow service leaves the attendee free to go elsewhere, or to tap again.
  if (!card.shown.peek() || card.stack.top !== tappedOn) return;
  // The title is the Name, or the Text if that is empty, with its markup removed. For a map the
  // Url field holds the postal address to look up.
  card.stack.push(() => <MapPage title={plainText(Name || Text || '')} address={Url ?? ''} />);
}

function MapPage({ title, address }: { title: string; address: string }) {
  const map = useRef<HTMLDivElement>(null);
  // The map needs a real element, which exists only after the page has rendered. A changed address
  // draws a new map into the same div.
  useEffect(() => {
    if (map.current) drawMap(map.current, address);
  }, [address]);
  return (
    <Page title={title}>
      <div id="mapPanel" class="mapPanel">
        <div ref={map} id="contactmap" />
      </div>
    </Page>
  );
}

function DocumentPage({ title, address }: { title: string; address: string }) {
  // Only ever set to false, at the frame's first load event, so the spinner doesn't return if the
  // frame loads something else later.
  const [isLoading, setLoading] = useState(true);
  return (
    <Page title={title}>
      <div class="documentView">
        {isLoading && <Icon css="fas fa-circle-notch fa-spin documentView__loading" />}
        <iframe src={`${viewerAddress(address)}&embedded=true`} title={title} onLoad={() => setLoading(false)} />
      </div>
    </Page>
  );
}
