/*
 * Draws one or two buttons that change the connection with a person, depending on how the two
 * stand: request, withdraw, accept, decline or remove. The current connection is turned into
 * choices, each with its question and its action, and a click runs the action only after a yes.
 * The standing at render time is kept as a string and compared again while the question is open,
 * so that an answer isn't applied to a connection that has changed meanwhile.
 */
import { getMessage } from '../../../../core/app';
import * as MessageBox from '../../../../core/MessageBox';
import { instantOf } from '../../../../core/time/wallClock';
import type { MeetingHubConnection } from '../../../../data/records/meetings';
import { isAccepted, isAsked, isBeingChanged } from '../../../../subjects/meetingHub/MeetingHubHelper';
import { hasMeetingAhead } from '../../../../subjects/meetings/scheduledMeetings';
import { Icon } from '../../../../ui/Icon';
import { isolate } from '../../../../ui/Markup';
import { getDateDisplay, getTimeDisplay } from '../../scheduled/meetingTimes';
import type { PersonModel } from '../PersonModel';
import { acceptConnection, connect, disconnect } from './connecting';

interface Choice {
  icon: string;
  title: string;
  question: string;
  /** What it does is seldom wanted: "No" is the emphasised answer. */
  isRemoval?: boolean;
  act(): unknown;
}

/** Asks for a connection, answers a request, or ends what there is. Each asks first, as long as it can be done. */
export function ConnectButtons({ person }: { person: PersonModel }) {
  const asked = standingOf(person);
  return (
    <div class="connectButtons">
      {choicesFor(person).map((choice) => (
        <button
          key={choice.icon}
          type="button"
          class="connectButton"
          aria-label={choice.title}
          title={choice.title}
          disabled={isBeingChanged(person.contactId)}
          onClick={async () => {
            const { title, question, isRemoval, act } = choice;
            // Reads the signal again at each call, while `asked` stays as it was when these
            // buttons were drawn. If the other one withdraws the request in between, the two
            // strings differ.
            const isOpen = () => standingOf(person) === asked;
            if (await MessageBox.confirm(title, question, { reversed: isRemoval, while: isOpen })) act();
          }}
        >
          <Icon css={`${choice.icon} unstyledIcon`} />
        </button>
      ))}
    </div>
  );
}

/** The record itself is replaced whenever the list is read. */
function standingOf({ connection: { value: connection } }: PersonModel) {
  // Without a connection these are all undefined, which `join` turns into empty texts, so "nothing
  // yet" can be compared like any other standing.
  const { connectionId, connectionStatus, scheduledMeetingStatus, scheduledMeetingDateTime } = connection ?? {};
  // A string compares by content, where the records themselves would differ after each reading of
  // the list. The meeting's status and time belong to it because the question about a removal
  // quotes them.
  return [connectionId, connectionStatus, scheduledMeetingStatus, instantOf(scheduledMeetingDateTime)].join();
}

/** A removal takes it along. */
function meetingIn(connection: MeetingHubConnection) {
  if (!hasMeetingAhead(connection)) return '';
  const text = getMessage('RemovalCancelsMeeting', 'Removing the connection also cancels your meeting on {0}.');
  // As a function, the replacement is inserted literally; in a plain string, `$` sequences would
  // have a special meaning.
  return text.replace('{0}', () => `${getDateDisplay(connection)}, ${getTimeDisplay(connection)}`);
}

function choicesFor({ contactId, connection: { value: connection }, name: plainName }: PersonModel): Choice[] {
  const name = isolate(plainName);
  const wish = `${getMessage('ConnectionConfirmationText', 'Would you like to connect with')} ${name}?`;
  if (!connection) {
    const title = getMessage('RequestConnection', 'Request Connection');
    return [{ icon: 'fas fa-user-plus', title, question: wish, act: () => connect(contactId) }];
  }
  // One action for three cases: removing an accepted connection, withdrawing an own request and
  // declining somebody else's.
  const end = () => disconnect(connection);
  if (isAccepted(connection)) {
    const known = `${getMessage('YouAreConnectedTo') ?? ''} ${name}.`;
    // The middle part is empty when no meeting is ahead. Filtering before joining keeps a double
    // space out of the question.
    const question = [known, meetingIn(connection), getMessage('RemoveConnectionConfirmationText')];
    const title = getMessage('Connected', 'Connected');
    return [
      { icon: 'fas fa-user-check', title, question: question.filter(Boolean).join(' '), isRemoval: true, act: end },
    ];
  }
  // Neither accepted nor asked by the other one: the attendee's own request is waiting.
  if (!isAsked(connection)) {
    const text = getMessage(
      'WithdrawRequestConfirmationText',
      'Would you like to withdraw your connection request with',
    );
    const title = getMessage('WithdrawRequest', 'Withdraw Request');
    return [{ icon: 'fas fa-user-times', title, question: `${text} ${name}?`, act: end }];
  }
  const refusal = getMessage(
    'DeclineRequestConfirmationText',
    'Are you sure you want to decline the connection request from',
  );
  // Both stay on offer until one is confirmed. Their icons must differ, as the buttons are keyed
  // by them.
  return [
    {
      icon: 'fas fa-user-check',
      title: getMessage('AcceptRequest', 'Accept Request'),
      question: wish,
      act: () => acceptConnection(connection),
    },
    {
      icon: 'fas fa-times',
      title: getMessage('DeclineRequest', 'Decline Request'),
      question: `${refusal} ${name}?`,
      act: end,
    },
  ];
}
