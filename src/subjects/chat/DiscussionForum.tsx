import { getMessage } from '../../core/app';
import type { Agenda } from '../../data/records/agenda';
import { ChatContainer, useChat } from './ChatContainer';
import type { ChatSettings } from './ChatSettings';

/** The chat of an audience. */
export function DiscussionForum({ chat: settings }: { chat: ChatSettings }) {
  const chat = useChat(settings);
  return <ChatContainer chat={chat} title={getMessage('DiscussionForum', 'Discussion Forum')} />;
}

/** A session's is the same on its page and in its breakout rooms. */
export function forumOf(item: Pick<Agenda, 'AgendaItemId' | 'DiscussionForumConfiguration'>): ChatSettings {
  const itemId = item.AgendaItemId ?? '';
  const { TableStorageUri, SasToken } = item.DiscussionForumConfiguration ?? {};
  const access = SasToken ? { tableStorageUri: TableStorageUri, sasToken: SasToken } : undefined;
  return { chatRoomName: `forum_${itemId}`, itemId, access };
}
