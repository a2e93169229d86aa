/*
 * Shows how two attendees stand about a meeting and offers what can be done next. The status on
 * the connection picks one of three views: a form to propose a time, a pending request with its
 * answers, or a confirmed meeting that can be joined or cancelled. The views keep no copy of the
 * status, so a new connection record is enough to switch them. The buttons pass the connection on
 * to the functions that accept or end a meeting, and are disabled while the connection with that
 * person is being changed.
 */
import type { ComponentChildren } from 'preact';
import { useState } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { getMyContactId } from '../../../core/attendee';
import type { MeetingHubConnection, MeetingHubContact } from '../../../data/records/meetings';
import { isBeingChanged } from '../../../subjects/meetingHub/MeetingHubHelper';
import { JoinButton } from '../../../subjects/meetings/JoinButton';
import { Icon } from '../../../ui/Icon';
import { acceptMeeting, endMeeting } from './agree';
import { getDateDisplay, getFormValues, getTimeDisplay, NOTHING_CHOSEN } from './meetingTimes';
import { ProposalForm } from './ProposalForm';
import './MeetingRequest.css';

interface Props {
  connection: MeetingHubConnection;
  /**
   * The one of the pair who isn't the attendee. Their id is also what the buttons use to find out
   * whether a change is under way.
   */
  other: MeetingHubContact;
}

/** The meeting of two attendees, as one of them sees it, and what they can do about it. */
export function MeetingRequest({ connection, other }: Props) {
  return (
    <div id="inlineMeetingHubMeetingRequest" class="meetingRequest">
      <State connection={connection} other={other} />
    </div>
  );
}

/**
 * Both kinds of request share a view; who made it matters only for the answers below it.
 */
function State(props: Props) {
  switch (props.connection.scheduledMeetingStatus) {
    case 'FromContactRequesting':
    case 'ToContactRequesting':
      return <PendingRequest {...props} />;
    case 'Accepted':
      return <ConfirmedMeeting {...props} />;
    // Takes in a cancelled meeting, a connection that never had one, and any status not named
    // above.
    default:
      return <NoMeeting {...props} />;
  }
}

function NoMeeting({ connection, other }: Props) {
  // A cancelled meeting still has its date on the connection, which is shown struck through. The
  // form below starts empty all the same and doesn't take over the old time.
  const isCancelled = connection.scheduledMeetingStatus === 'Cancelled';
  return (
    <>
      {isCancelled ? (
        <p>
          {getMessage('PreviousMeetingCancelled', 'Previous Meeting Cancelled')}
          <del class="meetingRequest__cancelled">{getDateDisplay(connection, 'dddd, MMMM D, YYYY')}</del>
        </p>
      ) : (
        <p>
          {getMessage(
            'YouDoNotCurrentlyHaveAMeetingScheduledWith',
            'You do not currently have a meeting scheduled with',
          )}{' '}
          <bdi>{other.FirstName}</bdi>
        </p>
      )}
      <h3 class="sectionTitle">{getMessage('MeetingRequestDetails', 'Meeting Request Details')}</h3>
      <ProposalForm connection={connection} values={NOTHING_CHOSEN} />
    </>
  );
}

/**
 * The sentence reads the same for both sides. The difference between asking and being asked shows
 * only in the buttons.
 */
function PendingRequest({ connection, other }: Props) {
  return (
    <>
      <h3 class="sectionTitle">{getMessage('MeetingRequestDetails', 'Meeting Request Details')}</h3>
      <p>
        {getMessage('YouHaveAPendingMeetingRequestWith', 'You have a pending meeting request with')}{' '}
        <bdi>{other.FirstName}</bdi>
      </p>
      <Times
        connection={connection}
        date={getMessage('DateRequested', 'Date Requested')}
        time={getMessage('TimeRequested', 'Time Requested')}
      />
      <Answers connection={connection} other={other} />
    </>
  );
}

/**
 * Cancelling goes through the same function as withdrawing and declining; the last argument tells
 * it which of them is meant.
 */
function ConfirmedMeeting({ connection, other }: Props) {
  return (
    <>
      <h3 class="sectionTitle">{getMessage('ConfirmedMeetingDetails', 'Confirmed Meeting Details')}</h3>
      <Times connection={connection} date={getMessage('Date', 'Date ')} time={getMessage('Time', 'Time ')} />
      <JoinButton connectionId={connection.connectionId} />
      <Bar label={getMessage('CancelMeeting', 'Cancel Meeting')}>
        <No
          label={getMessage('CancelMeeting', 'Cancel Meeting')}
          contactId={other.Id}
          onTap={() => endMeeting(connection, other, 'cancel')}
        />
      </Bar>
    </>
  );
}

/**
 * Request and confirmation differ in their labels only, the times come from the same connection.
 */
function Times({
  connection,
  date,
  time,
}: {
  connection: MeetingHubConnection;
  date: string | null;
  time: string | null;
}) {
  return (
    <dl class="meetingRequest__times">
      <dt>{date}</dt>
      <dd>{getDateDisplay(connection)}</dd>
      <dt>{time}</dt>
      <dd>{getTimeDisplay(connection)}</dd>
    </dl>
  );
}

/** A request of the other one is accepted or declined, one's own can be withdrawn. */
export function Answers({ connection, other }: Props) {
  // The status names the side that asked, so it has to be matched with the attendee's own side. If
  // the attendee is the `fromContactId` and the status is 'ToContactRequesting', the expected
  // value is 'FromContactRequesting', the two differ, and the request is the other one's.
  const isMine =
    connection.scheduledMeetingStatus ===
    (connection.fromContactId === getMyContactId() ? 'FromContactRequesting' : 'ToContactRequesting');
  if (isMine) {
    const label = getMessage('CancelMeetingRequest', 'Cancel Meeting Request');
    return (
      <Bar label={label}>
        <No label={label} contactId={other.Id} onTap={() => endMeeting(connection, other, 'withdraw')} />
      </Bar>
    );
  }
  // Whatever isn't the attendee's own request ends up here, without a check that there is one at
  // all. A caller therefore has to draw this for pending requests only.
  const label = getMessage('AcceptMeeting', 'Accept Meeting');
  return (
    <Bar label={label}>
      <button
        type="button"
        class="meetingRequest__yes"
        aria-label={label}
        disabled={isBeingChanged(other.Id)}
        onClick={() => acceptMeeting(connection)}
      >
        <Icon css="fas fa-check" />
      </button>
      <No
        label={getMessage('Decline', 'Decline')}
        contactId={other.Id}
        onTap={() => endMeeting(connection, other, 'decline')}
      />
    </Bar>
  );
}

const Bar = ({ label, children }: { label: string; children: ComponentChildren }) => (
  <div class="meetingRequest__bar">
    <span>{label}</span>
    {children}
  </div>
);

/**
 * Serves cancelling, withdrawing and declining alike. It puts no question of its own and calls
 * `onTap` at once.
 */
const No = ({ label, contactId, onTap }: { label: string; contactId: string; onTap(): unknown }) => (
  <button
    type="button"
    class="meetingRequest__no"
    aria-label={label}
    disabled={isBeingChanged(contactId)}
    onClick={onTap}
  >
    <Icon css="fas fa-times" />
  </button>
);

/** Another time than the one that was proposed. */
export function Alternate({ connection }: { connection: MeetingHubConnection }) {
  // Closing removes the form instead of hiding it, so state that the form itself holds is gone
  // when it opens again.
  const [isOpen, setOpen] = useState(false);
  // Worked out on the first render only. A connection record that is replaced while the form is
  // open doesn't change the values it was given; a fresh mount is needed for that.
  const [values] = useState(() => getFormValues(connection));
  return (
    <>
      <button type="button" class="nicButtonMinor" aria-expanded={isOpen} onClick={() => setOpen(!isOpen)}>
        {getMessage('Alternate', 'Alternate')}
      </button>
      {isOpen && <ProposalForm connection={connection} values={values} />}
    </>
  );
}
