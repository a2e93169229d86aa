/*
 * Fills a card with a placeholder: the component's own icon and heading, and a text that asks the
 * attendee to look in again.
 */
import { getMessage } from '../../core/app';
import * as IconHelper from '../../core/theme/IconHelper';
import { Icon } from '../../ui/Icon';
import { plainText } from '../../ui/Markup';
import { Page } from '../../ui/pages/Pages';
import type { Card } from './Card';
import './UpcomingCard.css';

/** Stands for a component whose screens this version does not have yet. */
export function UpcomingCard({ card }: { card: Card }) {
  // Reduced to plain text because the `h2` takes it as a string, in which tags would be shown as
  // characters.
  const heading = plainText(card.component.Heading);
  return (
    <Page title={heading}>
      <div class="upcomingCard">
        <span class="upcomingCard__icon">
          <Icon css={IconHelper.getIconCss(card.component.Icon)} />
        </span>
        <h2>{heading}</h2>
        <p>{getMessage('ComingSoon', 'We are still setting this up. Please look in again soon.')}</p>
      </div>
    </Page>
  );
}
