/*
 * Shows the dealings of one attendee, played by the organiser, with each other account of the
 * event: presence, connection, meeting, call and written lines. The page only reads: hub,
 * connections and played hold the state, and the buttons offered follow from what they say while
 * rendering. Every button sits in a PlayedForm, which sends the same action with the pair it
 * concerns, so the Do word alone tells one deed from another.
 */
import type { ComponentChildren } from 'preact';
import type { MeetingHubConnection } from '../../../../src/data/records/meetings';
import { EventCalendar } from '../../../event/EventCalendar';
import type { RunningEvent } from '../../../RunningEvent';
import { Desk, DeskForm, Do } from '../../host/Desk';
import { DropIn } from '../../rooms/ushers';
import type { Connections } from '../Connections';
import type { PlayedAttendees, PlayedCall } from './PlayedAttendees';

interface Props {
  event: RunningEvent;
  connections: Connections;
  played: PlayedAttendees;
  /** Whom the organiser plays. */
  as: string;
}

const pageStyle = `
  .desk section + section, .desk form + form { margin-top: 0; }
  .desk [data-live] { display: grid; gap: .75rem; margin-bottom: .75rem; }
  .desk p { margin: 0; }
`;

/** One attendee's side of all that happens with those who use the app. */
export function PlayedPage(props: Props) {
  const { event, played, as } = props;
  // Partners come from the accounts, not from the longer list of attendees, and the played person
  // is left out so that nobody deals with themselves.
  const partners = event.content.accounts.map(({ details }) => details.Id).filter((id) => id !== as);
  return (
    <Desk title={played.nameOf(as)}>
      <style dangerouslySetInnerHTML={{ __html: pageStyle }} />
      {partners.map((withId) => (
        <Partner key={withId} {...props} withId={withId} />
      ))}
    </Desk>
  );
}

function Partner({ event, connections, played, as, withId }: Props & { withId: string }) {
  // Presence is read off the hub: the partner counts as here while at least one member is in the
  // group named after their contact id.
  const isHere = event.hub.members(`meetingHubCall_${withId}`).length > 0;
  // The pair is spread into each part below, and from there into its form, so all buttons of this
  // section act for the same two people in the same direction.
  const form = { as, withId };
  const call = played.callBetween(as, withId);
  return (
    <section>
      <h2>{played.nameOf(withId)}</h2>
      <div id={`with_${withId}`} data-live>
        <p>{isHere ? 'Has the app open' : 'Doesn’t have the app open'}</p>
        <Connection {...form} connection={connections.between(as, withId)} />
        <Meeting {...form} connection={connections.between(as, withId)} name={played.nameOf(as)} />
        <Call {...form} call={call} name={played.nameOf(as)} />
        {played.saidBetween(as, withId).map(({ from, text, isLive }, index) => (
          <p key={index} style="overflow-wrap: anywhere">
            <strong>{played.nameOf(from)}:</strong> {text} {isLive && <small>in the live chat</small>}
          </p>
        ))}
      </div>
      <PlayedForm {...form}>
        <input name="text" placeholder="Message" aria-label={`Message to ${played.nameOf(withId)}`} required />
        <Do what="write">Write</Do>
        <Do what="chatLine" isMinor>
          Say in the live chat
        </Do>
      </PlayedForm>
    </section>
  );
}

type Pair = { as: string; withId: string };

const PlayedForm = ({ as, withId, children }: Pair & { children: ComponentChildren }) => (
  <DeskForm action="actAsAttendee" fields={{ page: `attendee/${as}`, as, withId }}>
    {children}
  </DeskForm>
);

function Connection({ connection, ...pair }: Pair & { connection: MeetingHubConnection | undefined }) {
  // Only the one to whom a pending request is addressed can accept it. If A has asked B, B's page
  // offers the acceptance, while A's page says "Has been asked".
  const isAsked = connection?.connectionStatus === 'Pending' && connection.toContactId === pair.as;
  // One "disconnect" button serves three cases, and only its label differs: Remove, Decline the
  // connection or Withdraw.
  const [state, end] = stateOf(connection, isAsked);
  return (
    <PlayedForm {...pair}>
      <span>{state}</span>
      {!connection && <Do what="connect">Ask for a connection</Do>}
      {isAsked && <Do what="acceptConnection">Accept the connection</Do>}
      {connection && (
        <Do what="disconnect" isMinor>
          {end}
        </Do>
      )}
    </PlayedForm>
  );
}

/**
 * Gives the sentence to show and the label of the button that ends this state. The label is empty
 * without a connection, where that button isn't rendered.
 */
function stateOf(connection: MeetingHubConnection | undefined, isAsked: boolean): [string, string] {
  if (!connection) return ['Not connected', ''];
  if (connection.connectionStatus === 'Accepted') return ['Connected', 'Remove'];
  return isAsked ? ['Asks for a connection', 'Decline the connection'] : ['Has been asked', 'Withdraw'];
}

/**
 * The span starts and ends at the same moment, since only its start is used. StartTime has no
 * colon, so "0930" is cut after two digits and becomes "09:30".
 */
function atEvent(moment: number) {
  const { DateString, StartTime } = new EventCalendar(moment).span(moment, moment);
  return `${DateString}, ${StartTime.slice(0, 2)}:${StartTime.slice(2)}`;
}

/** What the two can agree on once they are connected. */
function Meeting({ connection, name, ...pair }: Pair & { connection: MeetingHubConnection | undefined; name: string }) {
  // Meetings hang on an accepted connection, so a pending or absent one shows nothing here,
  // whatever meeting status it carries.
  if (connection?.connectionStatus !== 'Accepted') return null;
  const { connectionId, scheduledMeetingDateTime: start, scheduledMeetingStatus: status } = connection;
  // The status names a side of the connection, not a person, and the one who asked for the
  // connection needn't be the one who proposes the meeting. If the partner once asked for the
  // connection, a proposal by the played attendee reads "ToContactRequesting".
  const mine = connection.fromContactId === pair.as ? 'FromContactRequesting' : 'ToContactRequesting';
  const when = start ? atEvent(Date.parse(start)) : '';
  if (status === 'Accepted') {
    return (
      <PlayedForm {...pair}>
        <mark>Meeting agreed: {when}</mark>
        <Do what="joinMeeting">Join</Do>
        <DropIn roomName={connectionId} as={name}>
          Enter the room
        </DropIn>
        <Do what="cancelMeeting" isMinor>
          Cancel the meeting
        </Do>
      </PlayedForm>
    );
  }
  // Whoever proposed can only withdraw. This has to be ruled out before the code below, which
  // takes any remaining request for the partner's.
  if (status === mine) {
    return (
      <PlayedForm {...pair}>
        <span>Has proposed {when}</span>
        <Do what="cancelMeeting" isMinor>
          Withdraw
        </Do>
      </PlayedForm>
    );
  }
  // The played attendee's own proposal has returned above, so either value now means that the
  // partner asks. With another status or none, just the two ways to propose remain.
  const isAsked = status === 'FromContactRequesting' || status === 'ToContactRequesting';
  return (
    <PlayedForm {...pair}>
      {isAsked && <mark>Would like to meet: {when}</mark>}
      {isAsked && <Do what="acceptMeeting">Accept</Do>}
      {isAsked && <Do what="declineMeeting">Decline</Do>}
      <Do what="meetNow">Propose to meet now</Do>
      <Do what="meetLater">Propose to meet in an hour</Do>
    </PlayedForm>
  );
}

function Call({ call, name, ...pair }: Pair & { call: PlayedCall | undefined; name: string }) {
  const kind = call?.isChat ? 'live chat' : 'call';
  // Without a call this is false, but the value is first used after that case has returned.
  const isIncoming = call?.toContactId === pair.as;
  if (!call) {
    return (
      <PlayedForm {...pair}>
        <Do what="video">Video call</Do>
        <Do what="voice">Voice call</Do>
        <Do what="chat">Live chat</Do>
      </PlayedForm>
    );
  }
  // A call that waits for an answer gives each side its own buttons: the one called accepts or
  // declines, the caller cancels.
  if (!call.isAccepted) {
    return (
      <PlayedForm {...pair}>
        <mark>{isIncoming ? `Asks for a ${kind}` : 'Ringing'}</mark>
        {isIncoming && <Do what="accept">Accept</Do>}
        {isIncoming && <Do what="decline">Decline</Do>}
        {!isIncoming && (
          <Do what="cancel" isMinor>
            Cancel
          </Do>
        )}
      </PlayedForm>
    );
  }
  // Accepted calls look alike from both sides. A live chat has no room to enter, since its lines
  // are written with the form of the section.
  return (
    <PlayedForm {...pair}>
      <mark>{`In a ${kind}`}</mark>
      {!call.isChat && (
        <DropIn roomName={call.roomId} as={name}>
          Enter the room
        </DropIn>
      )}
      <Do what="hangUp" isMinor>
        Hang up
      </Do>
    </PlayedForm>
  );
}
