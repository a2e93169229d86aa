/*
 * Connects the chats to the event: attendees ask for a token per chat, their messages are relayed
 * after a check of the sender, and the organiser's form writes through Chats. mayOpenChat() guards
 * both the token call and the private hub groups, so the two follow one rule.
 */
import type { Feature } from '../../Feature';
import { PORTAL_HUB } from '../../hub/Hub';
import { Refusal } from '../../webServer';
import { programmeOf } from '../programme/programmeOf';
import { ChatSection } from './ChatSection';
import { CHAT_TABLE, Chats, forumOf, mayOpenChat, relayChatMessage } from './Chats';
import { forumLines } from './forumLines';

export const chatFeature: Feature<Chats> = (event) => {
  const { content, hub, tokens } = event;
  const chats = new Chats(event);
  const sessions = programmeOf(content).filter(({ AgendaType }) => AgendaType === 'Session');
  const tokenFor = tokens.shared(CHAT_TABLE, 'lines');
  // The programme is public, so it holds no token: those who are signed in ask for one.
  const DiscussionForumConfiguration = { TableStorageUri: tokens.tableUri };
  // Changes the session objects in place, so the setting shows up wherever the same objects are
  // used.
  for (const session of sessions) Object.assign(session, { DiscussionForumConfiguration });

  return {
    state: chats,
    rest: {
      'GET Component/GetChatConfiguration'({ account, parameters }) {
        // A missing groupId becomes an empty string, which matches no open chat and contains no
        // contact id, so it ends in the 403 below.
        const chatId = parameters.get('groupId') ?? '';
        if (!mayOpenChat(chatId, account.details.Id)) throw new Refusal(403, 'This chat belongs to others.');
        const sasToken = tokenFor(account.details.Id, chatId);
        // One token serves for both reading and writing, under the two names in the answer.
        return { tableStorageUri: tokens.tableUri, sasToken, writeSasToken: sasToken };
      },
    },
    hubs: { [PORTAL_HUB]: { addChatMessage: (call) => relayChatMessage(hub, call) } },
    privateGroups: { LiveSupportChat: mayOpenChat, ExhibitorAttendeeChat: mayOpenChat },
    attendeeStorage: {
      LiveSupportChatSasToken: (contactId: string) => tokenFor(contactId, `LiveSupportChat${contactId}`),
    },
    rows: forumLines(sessions).map(({ session, ...line }) => chats.rowOf(forumOf(session), line)),
    section: () => <ChatSection content={content} />,
    forms: { writeInChat: (form) => chats.write(form.get('chat') ?? '', { text: form.get('text') ?? '' }) },
  };
};
