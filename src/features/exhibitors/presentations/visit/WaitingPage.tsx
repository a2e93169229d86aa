import { useComputed } from '@preact/signals';
import { useEffect, useState } from 'preact/hooks';
import { getMessage } from '../../../../core/app';
import { secondsUntil } from '../../../../core/time/now';
import { instantOf } from '../../../../core/time/wallClock';
import type { Card } from '../../../../navigation/cards/Card';
import { QueueBar } from '../../../../subjects/queues/QueueBar';
import { Icon } from '../../../../ui/Icon';
import { Page, usePageEntry } from '../../../../ui/pages/Pages';
import type { ListedPresentation } from '../ListedPresentation';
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
  const [visit] = useState(() => new Visit(joined, () => stack.top === page && stack.back()));
  useEffect(() => () => visit.end(), [visit]);

  function mayLeave() {
    visit.end();
    return true;
  }

  return (
    <Page title={getMessage('LivePresentation', 'Live Presentation')} mayLeave={mayLeave}>
      <div class="waitingPage">
        <div class="waitingPage__scroller">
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
  const text = useComputed(() => {
    if (!isExpected.value) return getMessage('Connecting', 'Connecting');
    const hasBegun = secondsUntil(instantOf(presentation.value.StartDateTimeUtc)) < 0;
    return hasBegun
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
