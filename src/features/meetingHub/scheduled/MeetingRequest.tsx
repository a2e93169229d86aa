import type { ComponentChildren } from 'preact';
import { useState } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { getMyContactId } from '../../../core/attendee';
import type { MeetingHubConnection, MeetingHubContact } from '../../../data/records/meetings';
import { Icon } from '../../../ui/Icon';
import { acceptMeeting, endMeeting, requestScheduledMeeting } from './agree';
import { getDateDisplay, getFormValues, getTimeDisplay, NOTHING_CHOSEN, type Proposal } from './meetingTimes';
import { ProposalForm } from './ProposalForm';
import './MeetingRequest.css';

interface Props {
  connection: MeetingHubConnection;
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

function State(props: Props) {
  switch (props.connection.scheduledMeetingStatus) {
    case 'FromContactRequesting':
    case 'ToContactRequesting':
      return <PendingRequest {...props} />;
    case 'Accepted':
      return <ConfirmedMeeting {...props} />;
    default:
      return <NoMeeting {...props} />;
  }
}

function NoMeeting({ connection, other }: Props) {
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
      <ProposalForm values={NOTHING_CHOSEN} onRequest={(proposal) => requestScheduledMeeting(connection, proposal)} />
    </>
  );
}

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

function ConfirmedMeeting({ connection, other }: Props) {
  return (
    <>
      <h3 class="sectionTitle">{getMessage('ConfirmedMeetingDetails', 'Confirmed Meeting Details')}</h3>
      <Times connection={connection} date={getMessage('Date', 'Date ')} time={getMessage('Time', 'Time ')} />
      <Bar label={getMessage('CancelMeeting', 'Cancel Meeting')}>
        <No
          label={getMessage('CancelMeeting', 'Cancel Meeting')}
          onTap={() => endMeeting(connection, other, 'cancel')}
        />
      </Bar>
    </>
  );
}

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

interface AnswersProps extends Props {
  onAnswered?(): void;
}

/** A request of the other one is accepted or declined, one's own can be withdrawn. */
export function Answers({ connection, other, onAnswered }: AnswersProps) {
  const isMine =
    connection.scheduledMeetingStatus ===
    (connection.fromContactId === getMyContactId() ? 'FromContactRequesting' : 'ToContactRequesting');
  const then = async (saving: Promise<unknown>) => (await saving) && onAnswered?.();
  if (isMine) {
    const label = getMessage('CancelMeetingRequest', 'Cancel Meeting Request');
    return (
      <Bar label={label}>
        <No label={label} onTap={() => then(endMeeting(connection, other, 'withdraw'))} />
      </Bar>
    );
  }
  const label = getMessage('AcceptMeeting', 'Accept Meeting');
  return (
    <Bar label={label}>
      <button
        type="button"
        class="meetingRequest__yes"
        aria-label={label}
        onClick={() => then(acceptMeeting(connection))}
      >
        <Icon css="fas fa-check" />
      </button>
      <No label={getMessage('Decline', 'Decline')} onTap={() => then(endMeeting(connection, other, 'decline'))} />
    </Bar>
  );
}

const Bar = ({ label, children }: { label: string; children: ComponentChildren }) => (
  <div class="meetingRequest__bar">
    <span>{label}</span>
    {children}
  </div>
);

const No = ({ label, onTap }: { label: string; onTap(): void }) => (
  <button type="button" class="meetingRequest__no" aria-label={label} onClick={onTap}>
    <Icon css="fas fa-times" />
  </button>
);

/** Another time than the one that was proposed. */
export function Alternate({ connection, onAnswered }: { connection: MeetingHubConnection; onAnswered(): void }) {
  const [isOpen, setOpen] = useState(false);
  const [values] = useState(() => getFormValues(connection));
  const request = async (proposal: Proposal) => (await requestScheduledMeeting(connection, proposal)) && onAnswered();
  return (
    <>
      <button type="button" class="nicButtonMinor" aria-expanded={isOpen} onClick={() => setOpen(!isOpen)}>
        {getMessage('Alternate', 'Alternate')}
      </button>
      {isOpen && <ProposalForm values={values} onRequest={request} />}
    </>
  );
}
