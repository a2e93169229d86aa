/*
 * Shows one alert in full: its headline and sender above, its message and formatted date below.
 * All of it comes from the item passed in, and nothing is loaded here.
 */
import { getMessage } from '../../../core/app';
import { getFancyFormattedDateString } from '../../../core/time/EventDates';
import type { Alert } from '../../../data/records/social';
import { Icon } from '../../../ui/Icon';
import { Markup } from '../../../ui/Markup';
import { Page } from '../../../ui/pages/Pages';
import './AlertPage.css';

/** One notice, as something that its sender says. */
export function AlertPage({ item: { HeadLine, Message, From, Posted } }: { item: Alert }) {
  // Message is drawn as markup, while HeadLine and From are plain text, in which any tags would
  // appear as typed characters.
  return (
    <Page title={getMessage('Details') ?? ''}>
      <article class="alertInfo">
        <header class="alertInfo__header">
          <span class="alertInfo__sign">
            <Icon css="fas fa-exclamation-triangle" />
          </span>
          <h2>{HeadLine}</h2>
          <p>Posted by {From}</p>
        </header>
        <div class="alertInfo__body">
          <Markup class="alertInfo__bubble infoContent" html={Message} />
          <p class="alertInfo__date greyFont font14">{getFancyFormattedDateString(Posted)}</p>
        </div>
      </article>
    </Page>
  );
}
