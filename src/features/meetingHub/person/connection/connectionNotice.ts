/*
 * Tells the attendee that somebody asks for a connection or has accepted one. The incoming news
 * only decides the kind of notice; what it shows is worked out from the connection as it is looked
 * up by its id at that moment. A request carries two answers, of which one accepts and the other
 * only explains where to answer later. An acceptance has no answers and is taken back by a timer.
 */
import { getMessage } from '../../../../core/app';
import { dnd } from '../../../../core/attendee';
import { getMeetingHub } from '../../../../core/event';
import type { ConnectionNews } from '../../../../core/hub/hubEvents';
import * as MessageBox from '../../../../core/MessageBox';
import type { MeetingHubConnection, MeetingHubContact } from '../../../../data/records/meetings';
import { findContact } from '../../../../subjects/contacts/contacts';
import {
  getConnectionByConnectionId,
  getOtherContactId,
  isAccepted,
  isAsked,
} from '../../../../subjects/meetingHub/MeetingHubHelper';
import { nameOf } from '../../../../subjects/people/appearance';
import { type PersonNotice, showPersonNotice, takeBackNotice } from '../../../../subjects/personNotices/PersonNotice';
import { isolate } from '../../../../ui/Markup';
import { unfocusLiveChat } from '../../unfocusLiveChat';
import { acceptConnection } from './connecting';

/** There is nothing to answer. */
const ACCEPTED_SHOWN_MS = 5000;

/** Somebody asks for a connection, or has accepted one. */
export async function showConnectionMessage(type: ConnectionNews, { connectionId, ...pair }: MeetingHubConnection) {
  if (dnd() || (type !== 'ConnectionRequested' && type !== 'ConnectionAccepted')) return;
  const person = await findContact(getOtherContactId(pair));
  // The lookup is awaited first, so somebody who can't be found causes neither a notice nor a
  // change of focus.
  if (!person) return;
  unfocusLiveChat();
  // The timer below takes the notice back by this same id, so both have to use the one value.
  const id = `connection_${connectionId}`;
  const isRequest = type === 'ConnectionRequested';
  showPersonNotice(id, () => {
    // Looked up anew instead of using the record that came with the news. A request that has been
    // withdrawn or answered elsewhere thus gives null, not buttons for something that is over.
    const connection = getConnectionByConnectionId(connectionId);
    if (isRequest) return connection && isAsked(connection) ? requestOf(connection, person) : null;
    return isAccepted(connection) ? acceptanceOf(person) : null;
  });
  // A request gets no timer, since it waits for an answer.
  if (!isRequest) setTimeout(takeBackNotice, ACCEPTED_SHOWN_MS, id);
}

const requestOf = (connection: MeetingHubConnection, person: MeetingHubContact): PersonNotice => ({
  title: getMessage('ConnectionRequested', 'Connection Requested'),
  headerIconClass: 'fas fa-user-plus',
  person,
  answers: [
    { text: getMessage('Later', 'Later'), look: 'minor', onTap: () => tellWhereToAnswer(person) },
    { text: getMessage('Accept', 'Accept'), look: 'major', onTap: () => acceptConnection(connection) },
  ],
});

const acceptanceOf = (person: MeetingHubContact): PersonNotice => ({
  title: getMessage('ConnectionAccepted', 'Connection Accepted'),
  headerIconClass: 'fas fa-user-plus',
  person,
});

/**
 * Leaves the connection untouched: the request stays pending and can still be answered from the
 * person's page.
 */
function tellWhereToAnswer(person: MeetingHubContact) {
  const text = getMessage(
    'ConnectionRequestLaterMessage',
    'You can review and accept or decline the Connection Request from {0} in the Meeting Hub at any time',
  );
  MessageBox.alert(
    getMessage('ConnectionRequest', 'Connection Request'),
    text.replace('{0}', () => isolate(nameOf(person))),
    { component: getMeetingHub() },
  );
}
