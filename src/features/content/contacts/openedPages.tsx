import { useState } from 'preact/hooks';
import { readAddress, viewerAddress } from '../../../core/device/documents';
import type { Contact } from '../../../data/records/content';
import type { Card } from '../../../navigation/cards/Card';
import { ImagePage } from '../../../subjects/documents/ImagePage';
import { Icon } from '../../../ui/Icon';
import { plainText } from '../../../ui/Markup';
import { Page } from '../../../ui/pages/Pages';
import './openedPages.css';

/** What a row opens inside the card. */

export function showPicture({ DisplayLabel, CdnUri }: Contact, card: Card) {
  card.stack.push(() => <ImagePage title={DisplayLabel ?? ''} imageSrc={CdnUri ?? ''} />);
}

export function showDocument({ Name, Text, Url }: Contact, card: Card) {
  const address = readAddress(Url ?? '');
  if (address) card.stack.push(() => <DocumentPage title={plainText(Name || Text || '')} address={address} />);
}

function DocumentPage({ title, address }: { title: string; address: string }) {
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
