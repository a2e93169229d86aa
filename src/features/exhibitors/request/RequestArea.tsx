/*
 * Draws the foot of a stand's page from the signal `visit.request`: buttons to ask for a call or a
 * chat, the place in the queue while a request is under way, or nothing once the staff have
 * accepted. It keeps no state of its own. Taps go to `visit.ask` and `visit.leave`, and what these
 * change in the signal draws the area anew.
 */
import { getMessage } from '../../../core/app';
import { QuenvoEnabled } from '../../../core/event';
import { isPresenceKnown } from '../../../subjects/presence/StayOnlineHelper';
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
  const { status } = visit.request.value;
  if (status === 'accepted') return null;
  if (status === 'asking' || status === 'waiting-for-approval') return <Waiting visit={visit} isStaffed={isStaffed} />;
  const isRefused = status === 'refused';
  // A refusal is told even with nobody at the stand, but then without buttons. "closed", "over"
  // and "other" come this far too and get the buttons, since `requestAfter` lets a new request
  // begin from each of them.
  if (!isStaffed && !isRefused) return null;
  return (
    <div id="buttons" class="requestArea">
      {isRefused && <Remark text={getMessage('RequestWasClosed', 'The stand has closed your request.')} />}
      {isStaffed && <Requests visit={visit} />}
    </div>
  );
}

const Remark = ({ text }: { text: string }) => (
  <p class="requestArea__remark" role="status">
    {text}
  </p>
);

function Requests({ visit }: Pick<Props, 'visit'>) {
  // A call depends on the event's setting; a chat is offered regardless.
  return (
    <>
      {QuenvoEnabled() && (
        <QueueBar
          itemId="exhibitorRequestLiveMeetingButton"
          text={getMessage('RequestLiveMeeting', 'Request Live Meeting')}
          icon="fas fa-phone"
          colour="green"
          onTap={() => visit.ask('video')}
        />
      )}
      <QueueBar
        itemId="exhibitorRequestLiveChatButton"
        text={getMessage('RequestLiveChat', 'Request Live Chat')}
        icon="fas fa-comments"
        colour="green"
        onTap={() => visit.ask('chat')}
      />
    </>
  );
}

function Waiting({ visit, isStaffed }: Props) {
  // While "asking", the position is still 0, so the text speaks of processing and not of a place.
  // Cancelling works in both states.
  const { status, position } = visit.request.value;
  const isAsking = status === 'asking';
  return (
    <div id="buttons" class="requestArea">
      {!isStaffed && isPresenceKnown('exhibitors') && (
        <Remark text={getMessage('NobodyAtTheStand', 'Nobody is at the stand right now. You keep your place.')} />
      )}
      <PositionBar
        name="exhibitorMeeting"
        text={
          isAsking ? getMessage('Processing', 'Processing') : getMessage('PositionInTheQueue', 'Position in the Queue')
        }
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
