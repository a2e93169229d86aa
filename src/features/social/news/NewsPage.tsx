/*
 * Draws one article from the item it is handed, without loading or storing anything, and leaves
 * the HTML body to Markup.
 */
import { getMessage } from '../../../core/app';
import { getFancyFormattedDateString } from '../../../core/time/EventDates';
import type { NewsItem } from '../../../data/records/social';
import { Markup } from '../../../ui/Markup';
import { Page } from '../../../ui/pages/Pages';
import './NewsPage.css';

/** One article. */
export function NewsPage({ item: { HeadLine, Image, PostedDateTime, HtmlBody } }: { item: NewsItem }) {
  // Without an Image the picture is left out; without a HeadLine its alt text is empty, which
  // marks it as decorative.
  return (
    <Page title={getMessage('Details') ?? ''}>
      <article class="newsInfo">
        {Image && <img class="newsInfo__picture" src={Image} alt={HeadLine ?? ''} />}
        <p class="greyFont font14">Posted {getFancyFormattedDateString(PostedDateTime)}</p>
        <h2>{HeadLine}</h2>
        <Markup class="infoContent" html={HtmlBody} />
      </article>
    </Page>
  );
}
