/*
 * Shows the page on which an attendee waits after joining a presentation, and ties the visit to
 * it. Creating the page starts the visit and leaving the page ends it; the other way round, a
 * visit that ends takes the page off the stack. The visit's signals feed the presentation's
 * details and the status line, so both follow changes while the attendee waits.
 */
import { useComputed } from '@preact/signals';
import { useEffect, useState } from 'preact/hooks';
import { getMessage } from '../../../../core/app';
import { carryOut } from '../../../../core/waiting/duties';
import type { Card } from '../../../../navigation/cards/Card';
import { QueueBar } from '../../../../subjects/queues/QueueBar';
import { Icon } from '../../../../ui/Icon';
import { Page, usePageEntry } from '../../../../ui/pages/Pages';
import { hasBegun, type ListedPresentation } from '../ListedPresentation';
import { PresentationInfo } from '../list/PresentationInfo';
import { Visit } from './Visit';
import './WaitingPage.css';

interface Props {
  joined: ListedPresentation;
  card: Card;
}

/** Stands under the room, too: the attendee is in the presentation for as long as this page is there. */
export function WaitingPage({ joined, card }: Props) {
  const { stack } = card;
  const page = usePageEntry();
  // The initialiser runs once, so drawing the page again doesn't join again. Going back is tied to
  // this page being on top, since otherwise it would take away another page.
  const [visit] = useState(() => new Visit(joined, () => stack.top === page && stack.back()));
  // As soon as the page is left, not once it has slid away.
  useEffect(() => carryOut({ while: () => !page?.leaving.value, run: () => () => visit.end() }), [visit]);

  return (
    <Page title={getMessage('LivePresentation', 'Live Presentation')}>
      <div class="waitingPage">
        <div class="waitingPage__scroller page__middle noticeFloor">
          <PresentationInfo item={visit.presentation.value} card={card} />
        </div>
        <Status visit={visit} />
        <QueueBar
          itemId="livePresentationLeaveButton"
          text={getMessage('Leave', 'Leave')}
          icon="fas fa-times"
          colour="red"
          onTap={() => visit.end()}
        />
      </div>
    </Page>
  );
}

function Status({ visit: { presentation, isExpected } }: { visit: Visit }) {
  // Connecting can come back in the middle of the wait: isExpected is false again while the visit
  // re-enters after the attendee has left on another device.
  const text = useComputed(() => {
    if (!isExpected.value) return getMessage('Connecting', 'Connecting');
    return hasBegun(presentation.value)
      ? getMessage('WaitingForPresenter', 'Waiting for Presenter')
      : getMessage('StartingSoon', 'Starting Soon');
  });
  return (
    <p id="livePresentationStartingSoonContainer" role="status">
      <span id="livePresentationStartingSoonTextPanel">{text.value}</span>
      <Icon css="fas fa-circle-notch fa-spin unstyledIcon" />
    </p>
  );
}
