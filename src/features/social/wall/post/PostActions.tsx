/*
 * Draws the buttons at the end of a post: saving its media, liking it and opening its comments.
 * The counts and the liked state come from the reactions object, which also carries out a like.
 * Both counts go through one component, which is a button or a plain label depending on whether it
 * is given something to do.
 */
import { getMessage, isNative } from '../../../../core/app';
import { saveImage, saveVideo } from '../../../../data/cache/FileHelper';
import { Icon } from '../../../../ui/Icon';
import type { PostReactions } from '../PostReactions';
import type { Post } from '../storage/rows';
import { isOwn, namesMe } from '../storage/SocialWallHelper';

interface Props {
  post: Post;
  reactions: PostReactions;
  /** Without it the comments are only counted. */
  onComments?(): void;
}

export function PostActions({ post, reactions, onComments }: Props) {
  const isLiked = reactions.isLiked.value;
  const hasMedia = Boolean(post.addresses.photo || post.addresses.video);
  return (
    <>
      {hasMedia && maySave(post) && (
        <button type="button" class="wallButton" aria-label={saveLabel()} onClick={() => saveMedia(post)}>
          <Icon css="fas fa-cloud-download-alt" />
        </button>
      )}
      <LikeCount count={reactions.likes.value} isLiked={isLiked} onTap={() => reactions.likePost()} />
      <CommentCount count={reactions.comments.value} onTap={onComments} />
    </>
  );
}

interface CountProps {
  count: number;
  onTap?(): void;
}

export function LikeCount({ count, isLiked, onTap }: CountProps & { isLiked: boolean }) {
  const icon = `${isLiked ? 'fas' : 'far'} fa-thumbs-up`;
  // The thumb is filled when liked, and the pressed state tells the same to a screen reader.
  return <Count count={count} icon={icon} label={getMessage('Like', 'Like')} isPressed={isLiked} onTap={onTap} />;
}

export const CommentCount = (props: CountProps) => (
  <Count {...props} icon="far fa-comment" label={getMessage('Comments', 'Comments')} />
);

function Count(props: CountProps & { icon: string; label: string; isPressed?: boolean }) {
  const { count, icon, label, isPressed, onTap } = props;
  // The label replaces the content for a screen reader, so the number has to be in it, as in
  // "Comments, 3".
  const name = `${label}, ${count}`;
  const content = [<Icon key="icon" css={icon} />, count];
  // Without a handler there is nothing to press, so a span takes the button's place, and its role
  // lets the label be read.
  return onTap ? (
    <button type="button" class="wallButton" aria-label={name} aria-pressed={isPressed} onClick={onTap}>
      {content}
    </button>
  ) : (
    <span class="wallButton" role="img" aria-label={name}>
      {content}
    </span>
  );
}

/** A phone keeps the pictures of the attendee's own posts, and of those that tag them. */
export const maySave = (post: Post) => isNative() && (isOwn(post) || namesMe(post.Content));
export const saveLabel = () => getMessage('Save', 'Save');

/**
 * One after the other: the video is begun when the photo's saving has ended. An empty address is
 * passed over.
 */
async function saveMedia({ addresses: { photo, video } }: Post) {
  if (photo) await saveImage(photo);
  if (video) await saveVideo(video);
}
