import { useEffect } from 'preact/hooks';
import { isNative } from '../../../core/app';
import { openWindow } from '../../../core/device/documents';
import type { Card } from '../../../navigation/cards/Card';
import { Markup, plainText } from '../../../ui/Markup';
import { Page } from '../../../ui/pages/Pages';
import './SocialFeedCard.css';

/** The posts that the organiser embeds from a social network. The script that comes with them never runs. */
export function SocialFeedCard({ card }: { card: Card }) {
  const { Heading, Settings } = card.component;
  const [posts = ''] = (Settings ?? '').split(/<script\b/i);
  const isShown = card.shown.value;

  // Phones have the network's own page, which is always up to date.
  useEffect(() => {
    const link = isShown && isNative() ? firstLink(Settings ?? '') : null;
    if (link) openWindow(link);
  }, [isShown, Settings]);

  return (
    <Page title={plainText(Heading)}>
      <Markup class="socialFeed" html={posts} />
    </Page>
  );
}

const firstLink = (markup: string) =>
  new DOMParser().parseFromString(markup, 'text/html').querySelector('[href]')?.getAttribute('href');
