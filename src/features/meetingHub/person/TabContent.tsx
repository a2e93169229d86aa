/*
 * Draws the content of whichever tab is selected for one person, or a locked notice in its place.
 * Details are open to everybody, notes and meeting requests need an accepted connection, and call,
 * chat and messages hang on `mayCall`.
 */
import { isAccepted } from '../../../subjects/meetingHub/MeetingHubHelper';
import { MeetingNotes } from '../../../subjects/notes/MeetingNotes';
import { MeetingRequest } from '../scheduled/MeetingRequest';
import { InfoTab } from './info/InfoTab';
import { Locked, LockedFeature, lockedMeetingText, lockedNotesText } from './Locked';
import type { PersonModel } from './PersonModel';
import { CallTab } from './talk/CallTab';
import { ChatTab, MessagesTab } from './talk/chats';

export function TabContent({ person }: { person: PersonModel }) {
  const { tab, mayCall, pairId } = person;
  const connection = person.connection.value;
  const isConnected = isAccepted(connection);
  if (tab === 'details') return <InfoTab person={person} />;
  if (tab === 'notes') {
    if (!isConnected) return <Locked>{lockedNotesText(person.name)}</Locked>;
    return <MeetingNotes kind="contact" id={pairId} />;
  }
  if (tab === 'requestMeeting') {
    if (!connection || !isConnected) return <Locked>{lockedMeetingText(person.name)}</Locked>;
    return <MeetingRequest connection={connection} other={person.contact} />;
  }
  // What gets this far is call, chat or messages. Placed higher, the check would also lock the
  // details, and would hide the notices that notes and meetings have of their own.
  if (!mayCall) return <LockedFeature person={person} />;
  if (tab === 'call') return <CallTab person={person} />;
  return tab === 'chat' ? <ChatTab person={person} /> : <MessagesTab person={person} />;
}
