import { getMessage } from '../../../core/app';
import { QuenvoEnabled } from '../../../core/event';
import { PositionBar, QueueBar } from '../../../subjects/queues/QueueBar';
import type { StandVisit } from './StandVisit';
import './RequestArea.css';

interface Props {
  visit: StandVisit;
  /** Somebody of the staff can be reached. */
  isStaffed: boolean;
}

/** At the foot of an exhibitor's page: the way to its staff. */
export function RequestArea({ visit, isStaffed }: Props) {
  const { status, position } = visit.request.value;
  if (status === 'accepted') return null;
  if (status === 'waiting-for-approval') return <Waiting visit={visit} position={position} isStaffed={isStaffed} />;
  if (!isStaffed && status !== 'asking') return null;
  const bar = { colour: 'green', disabled: status === 'asking' } as const;
  return (
    <div id="buttons" class="requestArea">
      {QuenvoEnabled() && (
        <QueueBar
          {...bar}
          itemId="exhibitorRequestLiveMeetingButton"
          text={getMessage('RequestLiveMeeting', 'Request Live Meeting')}
          icon="fas fa-phone"
          onTap={() => visit.ask('video')}
        />
      )}
      <QueueBar
        {...bar}
        itemId="exhibitorRequestLiveChatButton"
        text={getMessage('RequestLiveChat', 'Request Live Chat')}
        icon="fas fa-comments"
        onTap={() => visit.ask('chat')}
      />
    </div>
  );
}

function Waiting({ visit, position, isStaffed }: Props & { position: number }) {
  return (
    <div id="buttons" class="requestArea">
      {!isStaffed && (
        <p class="requestArea__remark" role="status">
          {getMessage('NobodyAtTheStand', 'Nobody is at the stand right now. You keep your place.')}
        </p>
      )}
      <PositionBar
        name="exhibitorMeeting"
        text={getMessage('PositionInTheQueue', 'Position in the Queue')}
        position={position}
      />
      <QueueBar
        itemId="cancelExhibitorMeetingRequestLabel"
        text={getMessage('CancelRequest', 'Cancel Request')}
        icon="fas fa-times"
        colour="red"
        onTap={visit.leave}
      />
    </div>
  );
}
