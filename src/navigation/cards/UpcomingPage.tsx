import { getMessage } from '../../core/app';
import { Page } from '../../ui/Pages';
import './UpcomingCard.css';

/** Makes the page that stands for one whose feature this version does not have yet. */
export const upcomingPage = (getTitle: () => string | null) => () => (
  <Page title={getTitle() ?? ''}>
    <div class="upcomingCard">
      <p>{getMessage('ComingSoon', 'We are still setting this up. Please look in again soon.')}</p>
    </div>
  </Page>
);
