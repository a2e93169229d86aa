import type { ComponentChildren } from 'preact';
import { getMessage } from '../../../../core/app';
import { timeSince } from '../../../../core/time/EventDates';
import { Icon } from '../../../../ui/Icon';
import { Author } from './Author';
import type { ColouredPost } from './ColourRotation';
import { PostText } from './PostText';
import { signed } from './signed';
import './PostView.css';

interface Props {
  post: ColouredPost;
  /** Beside the author. */
  menu?: ComponentChildren;
  /** Its photo and its video. */
  children: ComponentChildren;
  /** At the end of the last line. */
  actions: ComponentChildren;
}

/** A post in its colours: on the wall, above its comments and on the leaderboard. */
export function PostView({ post: row, menu, children, actions }: Props) {
  const post = signed(row);
  return (
    <article class="wallPost" style={{ ...post.RowColor }}>
      {post.PostType === 'SocialMedia' && (
        <p class="wallPost__retweet">
          <Icon css="fab fa-twitter" /> {getMessage('Retweet')}
        </p>
      )}
      <Author of={post}>{menu}</Author>
      <PostText content={post.Content} />
      {children}
      <footer class="wallPost__actions">
        <Age date={post.date} />
        {actions}
      </footer>
    </article>
  );
}

/** A component of its own, so that a tick of the clock draws nothing else. */
function Age({ date }: { date: string }) {
  return <time dateTime={date}>{date && timeSince(date)}</time>;
}
