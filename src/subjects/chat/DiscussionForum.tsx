import { getMessage } from '../../core/app';
import type { Agenda } from '../../data/records/agenda';
import { ChatContainer, useChat } from './ChatContainer';

/** The chat of a session: the same on its page and in its breakout rooms. */
export function DiscussionForum({ item }: { item: Pick<Agenda, 'AgendaItemId' | 'DiscussionForumConfiguration'> }) {
  const itemId = item.AgendaItemId ?? '';
  const { TableStorageUri, SasToken } = item.DiscussionForumConfiguration ?? {};
  const access = SasToken ? { tableStorageUri: TableStorageUri, sasToken: SasToken } : undefined;
  const chat = useChat({ chatRoomName: `forum_${itemId}`, itemId, access });
  return <ChatContainer chat={chat} title={getMessage('DiscussionForum', 'Discussion Forum')} />;
}
