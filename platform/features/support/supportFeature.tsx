/*
 * Connects the support desk to the platform. It builds one `HelpDesk` on the states of chat, rooms
 * and phones, gives attendees their storage tokens, supplies the first visitors, and adds the
 * desk's page. A pressed button reaches the desk through `buttonsOf`.
 */
import type { Feature } from '../../Feature';
import { READ } from '../../storage/sharedAccess';
import { chatFeature } from '../chat/chatFeature';
import { press } from '../host/Desk';
import { portalIdOf } from '../people/presence';
import { phonesFeature } from '../phones/phonesFeature';
import { roomsFeature } from '../rooms/roomsFeature';
import { demoVisitors } from './demoVisitors';
import { HelpDesk, TABLES } from './HelpDesk';
import { DESK_PAGE, SupportDeskPage } from './SupportDeskPage';

export const supportFeature: Feature<HelpDesk> = (event) => {
  const { tokens } = event;
  const desk = new HelpDesk(event, {
    chats: event.stateOf(chatFeature),
    rooms: event.stateOf(roomsFeature),
    phones: event.stateOf(phonesFeature),
  });
  // A ticket holds a telephone number, and the key to a room.
  const ticketToken = tokens.rows(TABLES.tickets);
  // A position depends on those ahead, so attendees may read the portal's whole queue. The second
  // token is bound to a contact's own row.
  const [queueToken, placeToken] = [tokens.partitions(TABLES.queue, READ), tokens.rows(TABLES.queue)];
  return {
    state: desk,
    attendeeStorage: {
      LiveSupportTicketSasToken: (contactId: string) => ticketToken(portalIdOf(event), contactId),
      LiveSupportContactQueueSasToken: () => queueToken(portalIdOf(event)),
      LiveSupportContactQueueWriteSasToken: (contactId: string) => placeToken(portalIdOf(event), contactId),
    },
    rows: demoVisitors(event),
    section: async () => (
      <section>
        <h2>Support desk</h2>
        <p>Answer those who ask for live support, let them wait, and talk with them by video.</p>
        <a href={`/organiser/${DESK_PAGE}`}>Sit down at the desk</a>
      </section>
    ),
    pages: { support: async () => <SupportDeskPage visitors={await desk.visitors()} /> },
    forms: { supportDesk: (form) => press(form, buttonsOf(desk, form)) },
  };
};

function buttonsOf(desk: HelpDesk, form: URLSearchParams) {
  const [contactId, text] = [form.get('contactId') ?? '', form.get('text')?.trim()];
  // The keys must equal the `what` of the buttons on the desk's page. They hold functions, so that
  // building the object runs none of them.
  return {
    take: () => desk.take(contactId),
    putBack: () => desk.putBack(contactId),
    // An answer of nothing but spaces is trimmed to an empty text and isn't sent.
    answer: () => text && desk.answer(contactId, text),
    openCall: () => desk.openCall(contactId),
    endCall: () => desk.endCall(contactId),
    close: () => desk.close(contactId),
    vanish: () => desk.vanish(),
  };
}
