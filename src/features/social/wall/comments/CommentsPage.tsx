/*
 * Shows a post in full, with its photo or video, above its comments and the field for a new one.
 * The page creates a CommentsModel together with its editor, and the parts below read the model's
 * signals themselves, so a new comment or a lock redraws only the part concerned. Sending runs
 * from the form through the page to the model, whose answer decides whether the list is scrolled
 * into view. Tapping the photo opens it on a page of its own.
 */
import { useEffect, useRef, useState } from 'preact/hooks';
import { getMessage } from '../../../../core/app';
import { getFancyFormattedDateString } from '../../../../core/time/EventDates';
import { saveImage } from '../../../../data/cache/FileHelper';
import type { Card } from '../../../../navigation/cards/Card';
import { ImagePage } from '../../../../subjects/documents/ImagePage';
import { Icon } from '../../../../ui/Icon';
import { plainText } from '../../../../ui/Markup';
import { Page } from '../../../../ui/pages/Pages';
import { Editor, type ReadAttendees } from '../editor/Editor';
import { EditorView } from '../editor/EditorView';
import { LoadingLine } from '../LoadingLine';
import type { PostReactions } from '../PostReactions';
import { Avatar, OwnMenuButton } from '../post/Author';
import type { ColouredPost } from '../post/ColourRotation';
import { Player } from '../post/Player';
import { maySave, PostActions, saveLabel } from '../post/PostActions';
import { PhotoPreview } from '../post/PostMedia';
import { PostText } from '../post/PostText';
import { PostView } from '../post/PostView';
import { signed } from '../post/signed';
import type { Post } from '../storage/rows';
import { isOwn } from '../storage/SocialWallHelper';
import type { WallStorage } from '../storage/WallStorage';
import { CommentsModel } from './CommentsModel';
import './CommentsPage.css';

interface Props {
  card: Card;
  wall: WallStorage;
  /**
   * Goes to the editor when the page is created; a function passed in later isn't taken up.
   */
  attendees: ReadAttendees;
  /**
   * May be a newer version at each rendering, which the view shows. The model keeps the one it was
   * created with and needs its key above all.
   */
  post: ColouredPost;
  reactions: PostReactions;
}

/** One post with its comments. The field stays at the bottom edge, just above a phone's keyboard. */
export function CommentsPage({ card, wall, attendees, post, reactions }: Props) {
  // Created once, on the first rendering. If it were made anew whenever `post` changes, the words
  // in the field and the comments would be lost, and every rendering would start another reading.
  const [model] = useState(() => new CommentsModel(wall, post, reactions, new Editor(attendees)));
  // The inner function is the clean-up: nothing runs when the page appears, and the model is
  // disposed when the page goes.
  useEffect(() => () => model.dispose(), [model]);
  const list = useRef<HTMLDivElement>(null);
  const { video, poster } = post.addresses;

  async function send() {
    // New comments stand on top, so the start of the list is brought into view. After a refused,
    // failed or moderated comment the page stays where it is. The element may be gone by the time
    // the answer comes, hence the `?.`.
    if (await model.send()) list.current?.scrollIntoView({ block: 'start', behavior: 'smooth' });
  }

  return (
    <Page title={plainText(card.component.Heading)} mayLeave={() => model.mayLeave()}>
      <div class="socialWallComment">
        <LoadingLine isLoading={model.isLoading} />
        <div class="socialWallComment__scroller noticeFloor">
          <PostView post={post} actions={<PostActions post={post} reactions={reactions} />}>
            <PhotoPreview post={post} onTap={() => card.stack.push(() => <PhotoPage post={post} />)} />
            {video && <Player id="postVideo" address={video} poster={poster} place={card} />}
          </PostView>
          <div ref={list} class="socialWallComments">
            <Comments model={model} />
          </div>
        </div>
        <CommentForm model={model} onSend={send} />
      </div>
    </Page>
  );
}

function Comments({ model }: { model: CommentsModel }) {
  // The names and photos come from `signed`, while `RowKey` still identifies the comment for its
  // key and its deletion.
  const comments = model.comments.value.map(signed);
  if (comments.length === 0) {
    const text = model.isRead.value ? 'No comments' : getMessage('UnableToLoadComments');
    // While a reading runs, an empty list says nothing, so 'No comments' can't flash up before the
    // first answer. Afterwards `isRead` tells an empty list from one that couldn't be read.
    return model.isLoading.value ? null : <p class="list__empty">{text}</p>;
  }
  return (
    <>
      {comments.map((comment) => (
        <article key={comment.RowKey} class="wallComment">
          <Avatar of={comment} />
          <div class="wallComment__words">
            <h2 class="defaultColor">
              <bdi>{comment.ContactName}</bdi>
            </h2>
            <PostText content={comment.Comment} />
            <time dateTime={comment.date}>{comment.date && getFancyFormattedDateString(comment.date)}</time>
          </div>
          {isOwn(comment) && <OwnMenuButton onClick={() => model.onOwnCommentTap(comment)} />}
        </article>
      ))}
    </>
  );
}

function CommentForm({ model, onSend }: { model: CommentsModel; onSend(): void }) {
  // Locks the field and the button together, so the words can't change under a sending. It is also
  // true while the model is locked for a comment that is being stored without this page.
  const isSending = model.isSending.value;
  return (
    <div class="socialWallCommentContainer">
      <EditorView
        editor={model.editor}
        class="socialWallNewCommentContent"
        placeholder={getMessage('AddComment') ?? ''}
        isLocked={isSending}
      />
      <button type="button" class="nicButtonMajor" disabled={isSending} onClick={onSend}>
        {getMessage('PostCaps')}
      </button>
    </div>
  );
}

function PhotoPage({ post }: { post: Post }) {
  const { photo } = post.addresses;
  // If `maySave` refuses, this is no button but a false value, and the page shows the photo alone.
  const save = maySave(post) && (
    <button type="button" aria-label={saveLabel()} onClick={() => saveImage(photo)}>
      <Icon css="fas fa-download" />
    </button>
  );
  return <ImagePage title={getMessage('Photo', 'Photo')} imageSrc={photo} buttons={save} />;
}
