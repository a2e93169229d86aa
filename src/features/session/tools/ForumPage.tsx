/*
 * Frames the discussion forum of a session in a titled page; forumOf derives the chat from the
 * item.
 */
import { DiscussionForum, forumOf } from '../../../subjects/chat/DiscussionForum';
import { Page } from '../../../ui/pages/Pages';
import type { ToolPageProps } from '../SessionContext';

export const ForumPage = ({ item, title }: ToolPageProps) => (
  <Page title={title}>
    <DiscussionForum chat={forumOf(item)} />
  </Page>
);
