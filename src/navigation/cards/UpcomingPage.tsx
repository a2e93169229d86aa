import { getMessage } from '../../core/app';
import { Page } from '../../ui/pages/Pages';
import './UpcomingCard.css';

export const comingSoonText = () =>
  getMessage('ComingSoon', 'We are still setting this up. Please look in again soon.');

/** Makes the page that stands for one whose feature this version does not have yet. */
export const upcomingPage = (getTitle: () => string | null) => () => (
  <Page title={getTitle() ?? ''}>
    <div class="upcomingCard">
      <p>{comingSoonText()}</p>
    </div>
  </Page>
);
