import { useEffect, useRef } from 'preact/hooks';
import { isNative } from '../../../core/app';
import { openWindow } from '../../../core/device/documents';
import { logFailure } from '../../../core/log';
import type { Card } from '../../../navigation/cards/Card';
import { Markup, plainText } from '../../../ui/Markup';
import { Page } from '../../../ui/pages/Pages';
import { renderTimeline } from './widget';
import './SocialFeedCard.css';

/** The posts that the organiser embeds from a social network. The script that comes with them never runs. */
export function SocialFeedCard({ card }: { card: Card }) {
  const { Heading, Settings } = card.component;
  const [posts = ''] = (Settings ?? '').split('<script>');
  const feed = useRef<HTMLDivElement>(null);
  const isShown = card.shown.value;

  // Phones have the network's own page, which is always up to date.
  useEffect(() => {
    if (!isShown || !feed.current || !Settings) return;
    const link = isNative() && firstLink(Settings);
    if (link) openWindow(link);
    if (!isNative()) renderTimeline(feed.current).catch((error) => logFailure('Drawing the feed', error));
  }, [isShown, Settings]);

  return (
    <Page title={plainText(Heading)}>
      <div ref={feed}>
        <Markup class="socialFeed" html={posts} />
      </div>
    </Page>
  );
}

const firstLink = (markup: string) =>
  new DOMParser().parseFromString(markup, 'text/html').querySelector('[href]')?.getAttribute('href');
