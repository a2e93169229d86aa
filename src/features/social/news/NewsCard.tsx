/*
 * Supplies what is particular to news and leaves the rest to shared code. `NEWS` configures a
 * PublishedModel, ListCard draws that model with `NewsRow`, and a tap makes the model push
 * `NewsPage`.
 */
import { getFancyFormattedDateString } from '../../../core/time/EventDates';
import type { NewsItem } from '../../../data/records/social';
import { NewsItems } from '../../../data/stores/stores';
import type { Card } from '../../../navigation/cards/Card';
import { useModel } from '../../../navigation/cards/useModel';
import { ListCard } from '../../../subjects/lists/ListCard';
import { Icon } from '../../../ui/Icon';
import { type PublishedKind, PublishedModel } from '../published/PublishedModel';
import { NewsPage } from './NewsPage';
import './NewsCard.css';

const NEWS: PublishedKind<NewsItem> = {
  entry: NewsItems,
  personal: 'News',
  // Component 'news' gives 'newsCount-news', so two news cards count apart. Another key would lose
  // the counts already remembered on devices.
  countKey: (componentId) => `newsCount-${componentId}`,
  page: NewsPage,
};

/** The organiser's articles. */
export function NewsCard({ card }: { card: Card }) {
  const model = useModel(card, () => new PublishedModel(card, NEWS));
  return <ListCard model={model} row={NewsRow} class="newsItems" />;
}

/**
 * The headline looks like an h3 but is announced as level 2.
 */
function NewsRow({ item: { HeadLine, Image, PostedDateTime } }: { item: NewsItem }) {
  return (
    <div class="newsRow">
      {Image && <img class="newsRow__picture" src={Image} alt={HeadLine ?? ''} />}
      <div class="newsRow__text">
        <p class="greyFont font14">Posted {getFancyFormattedDateString(PostedDateTime)}</p>
        <h3 aria-level={2}>{HeadLine}</h3>
      </div>
      <Icon css="fas fa-angle-right rightArrow" />
    </div>
  );
}
